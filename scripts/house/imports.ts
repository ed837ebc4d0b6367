import { posix } from 'node:path';

/** The texts of files by their path, as in "src/kit/page.tsx". */
export type Tree = ReadonlyMap<string, string>;

/** One import, and the file that it leads to. */
export interface Arrow {
  from: string;
  line: number;
  to: string;
  /** "type" is gone once the client is built; "later" is loaded on use. */
  kind: 'now' | 'type' | 'later';
}

const NAMES = String.raw`(?:[\w$]+\s*,\s*)?(?:\{[^}]*\}|\*(?:\s+as\s+[\w$]+)?|[\w$]+)`;
/** The formatter starts each statement on a line of its own. */
const STATEMENT = new RegExp(
  String.raw`^(?:import|export)\s+(?:(type)\s+(?!from\b))?(?:${NAMES}\s*from\s*)?(['"])(\.[^'"]*)\2`,
  'gm',
);
const ON_USE = /(\btypeof\s+)?\bimport\(\s*(?:\/\*.*?\*\/\s*)?(['"`])(\.[^'"`]*)\2/g;

/** A file of the device layer may have a second form for Android, under the same name. */
const ENDINGS = ['', '.ts', '.tsx', '.android.ts', '/index.ts', '/index.tsx'];

/** Every relative import of a file. One that leads out of the tree keeps the path as it is written. */
export function importsOf(file: string, tree: Tree): Arrow[] {
  const text = tree.get(file) ?? '';
  const arrows: Arrow[] = [];
  const add = (match: RegExpExecArray, kind: Arrow['kind']) => {
    const line = text.slice(0, match.index).split('\n').length;
    const path = posix.join(file, '..', match[3]!.replace(/\?.*/, ''));
    const found = ENDINGS.map((ending) => path + ending).filter((one) => tree.has(one));
    for (const to of found.length > 0 ? found : [path]) arrows.push({ from: file, line, to, kind });
  };
  for (const match of text.matchAll(STATEMENT)) add(match, match[1] ? 'type' : 'now');
  for (const match of text.matchAll(ON_USE)) add(match, match[1] ? 'type' : 'later');
  return arrows;
}

/** Imports that close a circle, each with the files on it. */
export function circles(arrows: readonly Arrow[]): { closing: Arrow; files: string[] }[] {
  const found: { closing: Arrow; files: string[] }[] = [];
  const done = new Set<string>();
  const road: string[] = [];
  const follow = (file: string) => {
    road.push(file);
    for (const arrow of arrows) {
      if (arrow.from !== file || arrow.kind !== 'now') continue;
      const start = road.indexOf(arrow.to);
      if (start >= 0) found.push({ closing: arrow, files: road.slice(start) });
      else if (!done.has(arrow.to)) follow(arrow.to);
    }
    road.pop();
    done.add(file);
  };
  for (const { from } of arrows) if (!done.has(from)) follow(from);
  return found;
}
