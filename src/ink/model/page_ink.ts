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

export const inkOf = (page: JsonMap): PageInk => ({
  strokes: strokesFromJson(page.annotations),
  texts: textsFromJson(page.annotations),
});

export function pageHasInk(page: JsonMap): boolean {
  const { strokes, texts } = asMap(page.annotations);
  return asList(strokes).length > 0 || asList(texts).length > 0;
}

/** Writes the ink into the page's own map, whose owner thus always holds what was drawn last. */
export function writeInk(page: JsonMap, { strokes, texts }: PageInk): void {
  const isEmpty = strokes.length === 0 && texts.length === 0;
  page.annotations = isEmpty
    ? null
    : {
        v: 1,
        strokes: strokes.map((stroke) => stroke.toJson()),
        ...(texts.length > 0 && { texts: texts.map((text) => text.toJson()) }),
      };
  const authors = [...strokes, ...texts].map(({ author }) => author);
  // Ink without an author may be anybody's who was here before.
  const before = authors.includes(null) ? asList(page.ink_by).map(asInt) : [];
  const known = [...authors, ...before].filter((id) => id !== null);
  page.ink_by = [...new Set(known)].sort((a, b) => a - b);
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
