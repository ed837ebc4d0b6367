import type { Tree } from './imports';

/** A constant that any text may be looked up in, and one that a reply's text is looked up in. */
const OPEN = /\bconst [A-Z][A-Z\d_]*: (?:Readonly<)?Record<string,|\b[A-Z][A-Z\d_]*\[\s*asText\(/g;

/**
 * Objects in which texts from outside are looked up. Every object also answers to "constructor" and
 * "__proto__", with what no page can draw.
 */
export function openTables(tree: Tree): string[] {
  return [...tree].flatMap(([file, code]) => {
    if (!/(?<!\.test)\.tsx?$/.test(file)) return [];
    return [...code.matchAll(OPEN)].map(({ index }) => {
      const line = code.slice(0, index).split('\n').length;
      return `${file}:${line}: "constructor" is found in every object: make this table a Map.`;
    });
  });
}
