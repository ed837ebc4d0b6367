import { bn } from '../../util/digits';
import { asInt, asList, asMap, type JsonMap } from '../../util/parse';
import { InkStroke } from './ink_stroke';
import { InkText } from './ink_text';

/**
 * All ink of a page. The lists are replaced at every change and never changed in place, so that a
 * picture, an undo step and a save can hold them as they were.
 */
export interface PageInk {
  readonly strokes: readonly InkStroke[];
  readonly texts: readonly InkText[];
}

function readAll<T>(list: unknown, read: (value: unknown) => T | null): T[] {
  return asList(list)
    .map(read)
    .filter((item) => item !== null);
}

export const strokesFromJson = (annotations: unknown): InkStroke[] =>
  readAll(asMap(annotations).strokes, InkStroke.fromJson);

export const textsFromJson = (annotations: unknown): InkText[] =>
  readAll(asMap(annotations).texts, InkText.fromJson);

/** The ink of a page, with the ids of those who have drawn there. */
export interface SignedInk extends PageInk {
  readonly by: readonly number[];
}

/** A page's ink as its record came with it. */
export const inkOf = ({ annotations, ink_by }: JsonMap): SignedInk => ({
  strokes: strokesFromJson(annotations),
  texts: textsFromJson(annotations),
  by: asList(ink_by)
    .map(asInt)
    .filter((id) => id !== null),
});

export const hasInk = ({ strokes, texts }: PageInk): boolean =>
  strokes.length > 0 || texts.length > 0;

/** Ink without an author may be anybody's who was there before. */
export function signed({ strokes, texts }: PageInk, before: readonly number[]): SignedInk {
  const authors = [...strokes, ...texts].map(({ author }) => author);
  const known = authors.includes(null) ? [...authors, ...before] : authors;
  const by = [...new Set(known)].filter((id) => id !== null).sort((a, b) => a - b);
  return { strokes, texts, by };
}

/** The photo's width by its height. */
export function pageAspect({ width, height }: JsonMap): number {
  const isKnown =
    typeof width === 'number' && typeof height === 'number' && width > 0 && height > 0;
  return isKnown ? width / height : 0.75;
}

/** `index` counts from 0. */
export const pageLabel = (index: number, count: number): string =>
  `পাতা ${bn(index + 1)} / ${bn(count)}`;
