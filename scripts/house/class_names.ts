import type { Tree } from './imports';

interface Rule {
  file: string;
  line: number;
  /** The classes that its selector names, those around it included. */
  names: string[];
}

/**
 * Classes that look as the page opened before says, because two files style them. All styles of the
 * client meet in one document, so a class belongs to one file: the one that styles it by itself.
 * Others may style it only below or beside a class of their own.
 */
export function meetingClasses(tree: Tree): string[] {
  const rules = [...tree].flatMap(([file, text]) =>
    file.endsWith('.css') ? read(file, text) : [],
  );
  const homes = new Map<string, string>();
  const alone = rules.filter(({ names }) => names.length === 1);
  for (const { file, names } of [...alone, ...rules]) {
    for (const name of names) if (!homes.has(name)) homes.set(name, file);
  }
  const faults = rules
    .filter(({ file, names }) => !names.some((name) => homes.get(name) === file))
    .map(({ file, line, names: [name] }) => {
      const home = homes.get(name!);
      return `${file}:${line}: ${name} belongs to ${home}: choose another name, or put a class of this file into the selector.`;
    });
  return [...new Set(faults)];
}

/** The rules of a file whose selectors name classes; also the names of its animations. */
function read(file: string, css: string): Rule[] {
  const blank = (text: string) => text.replace(/[^\n]/g, ' ');
  const text = css.replace(/\/\*.*?\*\/|"[^"]*"|'[^']*'/gs, blank);
  const rules: Rule[] = [];
  const around: string[][] = [[]];
  for (const { 1: head, 2: end, index } of text.matchAll(/([^{};]*)([{};])/g)) {
    if (end === '}') around.pop();
    if (end !== '{') continue;
    const outer = around.at(-1)!;
    const line = text.slice(0, index + head!.search(/\S|$/)).split('\n').length;
    const selectors = head!.trim().startsWith('@')
      ? [/@keyframes \S+/.exec(head!) ?? []]
      : selectorsOf(head!).map((one) => one.match(/\.[a-z][\w-]*/gi) ?? []);
    const named = selectors.map((names) => [...new Set([...outer, ...names])]);
    for (const names of named) if (names.length > 0) rules.push({ file, line, names });
    around.push(named.flat());
  }
  return rules;
}

/** Only the commas outside of brackets part them. */
export function selectorsOf(head: string): string[] {
  let depth = 0;
  const parted = head.replace(/[(),]/g, (sign) => {
    if (sign === ',') return depth === 0 ? ';' : sign;
    depth += sign === '(' ? 1 : -1;
    return sign;
  });
  return parted.split(';');
}
