import { ascii } from './digits';
import { asText } from './parse';

/** Bengali letters that can be typed as one character or as a base letter with a dot below. */
const DOTTED: [string, string][] = [
  ['\u09AF\u09BC', '\u09DF'],
  ['\u09A1\u09BC', '\u09DC'],
  ['\u09A2\u09BC', '\u09DD'],
];

/** The form in which texts are compared when a list is searched. */
export function searchNorm(value: unknown): string {
  let text = ascii(asText(value).toLowerCase());
  for (const [two, one] of DOTTED) text = text.replaceAll(two, one);
  return text.trim();
}

/** Whether every word of the query occurs in some field. An empty query matches everything. */
export function searchMatch(query: string, fields: readonly unknown[]): boolean {
  const words = searchNorm(query).split(/\s+/).filter(Boolean);
  if (words.length === 0) return true;
  const texts = fields.map(searchNorm);
  return words.every((word) => texts.some((text) => text.includes(word)));
}
