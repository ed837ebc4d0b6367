import type { Tree } from './imports';

/** What a press of the kit runs. */
const PRESS = /\bon(?:Press|LongPress|Remove|Choose)=\{/g;

/** A page's promise ends when it closes, and who leaves a picker may never be heard of again. */
const UNAWAITED = /(?:^|\.)(?:push|replace|replaceAll|pick\w*|shoot\w*)$/;

/** Presses whose work the kit can't see, as in `onPress={() => void save()}`: pressed twice it is done twice. */
export function lostPromises(tree: Tree): string[] {
  const faults = [...tree].flatMap(([file, code]) =>
    [...code.matchAll(PRESS)].flatMap(({ 0: name, index }) => {
      const start = index + name.length;
      return [...handlerAt(code, start).matchAll(/\bvoid\s+([\w.?!]+)/g)]
        .filter(([, called]) => !UNAWAITED.test(called!))
        .map(({ 1: called, index: at }) => {
          const line = code.slice(0, start + at).split('\n').length;
          return `${file}:${line}: A void press counts twice: let it answer the promise of ${called}.`;
        });
    }),
  );
  return [...new Set(faults)];
}

/** Up to the brace that closes it. */
function handlerAt(code: string, start: number): string {
  let depth = 1;
  let end = start;
  for (; depth > 0 && end < code.length; end++) {
    if (code[end] === '{') depth += 1;
    if (code[end] === '}') depth -= 1;
  }
  return code.slice(start, end);
}
