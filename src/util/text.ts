let segmenter: Intl.Segmenter | undefined;

/** Latin and Bengali, without the sign that joins letters. */
const PLAIN = /^[ -~।\u0980-\u09cc\u09dc-\u09fe]*$/;

/** What the reader sees as characters: a Bengali letter with its vowel sign is one. */
export function characters(text: string): string[] {
  // The first segmenter takes 15 ms even on a fast machine, and the home is full of short texts.
  if (PLAIN.test(text)) return text.match(/.\p{M}*/gu) ?? [];
  if (!Intl.Segmenter) return [...text];
  segmenter ??= new Intl.Segmenter('bn');
  return Array.from(segmenter.segment(text), (part) => part.segment);
}

export function textLength(text: string): number {
  return characters(text).length;
}

/** The first `max` characters. */
export function clipText(text: string, max: number): string {
  return text.length <= max ? text : characters(text).slice(0, max).join('');
}

/** What stands behind a text that was sent: typed meanwhile, it is the beginning of the next one. */
export const typedSince = (sent: string, now: string): string =>
  now.startsWith(sent) ? now.slice(sent.length) : now;

/** The beginning of a text: the whole characters that fit into `units` code units. */
export function cutText(text: string, units: number): string {
  if (text.length <= units) return text;
  let end = 0;
  // Only what follows a character shows that it has ended, so a little more than `units` is read.
  for (const character of characters(text.slice(0, units + 32))) {
    if (end + character.length > units) break;
    end += character.length;
  }
  return text.slice(0, end);
}
