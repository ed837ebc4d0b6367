import { asList, asMap, asText, type JsonMap } from '../../util/parse';
import { InkStroke } from '../model/ink_stroke';
import { InkText } from '../model/ink_text';
import type { PageInk } from '../model/page_ink';

type Item = InkStroke | InkText;

const isStroke = (item: Item): item is InkStroke => 'points' in item;

/**
 * What was drawn and erased on a page: each piece of ink that was touched, with the copies of it that
 * the page is to have from then on, none of what was erased. Whatever else is on the page by now stays
 * as it is, and what has arrived already is not doubled.
 */
export type InkChanges = ReadonlyMap<string, readonly Item[]>;

export const NO_CHANGES: InkChanges = new Map();

const keys = new WeakMap<Item, string>();

/**
 * Ink has no ids: it is told apart by what it looks like. Its author says nothing, for in some ways of
 * marking ink names none.
 */
function keyOf(item: Item): string {
  const known = keys.get(item);
  if (known !== undefined) return known;
  const key = JSON.stringify({ ...item.toJson(), a: undefined });
  keys.set(item, key);
  return key;
}

function copiesOn({ strokes, texts }: PageInk): Map<string, Item[]> {
  const copies = new Map<string, Item[]>();
  for (const item of [...strokes, ...texts]) {
    const key = keyOf(item);
    copies.set(key, [...(copies.get(key) ?? []), item]);
  }
  return copies;
}

export function changesBetween(before: PageInk, after: PageInk): InkChanges {
  const [old, now] = [copiesOn(before), copiesOn(after)];
  const touched = [...new Set([...old.keys(), ...now.keys()])].filter(
    (key) => old.get(key)?.length !== now.get(key)?.length,
  );
  return new Map(touched.map((key) => [key, now.get(key) ?? []]));
}

/** Of what was touched in both, the later ones count. */
export const bothChanges = (earlier: InkChanges, later: InkChanges): InkChanges =>
  new Map([...earlier, ...later]);

/** What has not been touched again since `done` went out. */
export const changesAfter = (all: InkChanges, done: InkChanges): InkChanges =>
  new Map([...all].filter(([key, copies]) => done.get(key) !== copies));

/** A page's ink, whoever has drawn on it meanwhile, with these changes on it. */
export function withChanges(ink: PageInk, changes: InkChanges): PageInk {
  if (changes.size === 0) return ink;
  const missing = new Map([...changes].map(([key, copies]) => [key, [...copies]]));
  const stays = (item: Item) => {
    const copies = missing.get(keyOf(item));
    return copies === undefined || copies.pop() !== undefined;
  };
  const strokes = ink.strokes.filter(stays);
  const texts = ink.texts.filter(stays);
  const added = [...missing.values()].flat();
  return {
    strokes: [...strokes, ...added.filter(isStroke)],
    texts: [...texts, ...added.filter((item): item is InkText => !isStroke(item))],
  };
}

export const changesToJson = (changes: InkChanges): JsonMap[] =>
  [...changes].map(([key, copies]) => ({ key, copies: copies.map((item) => item.toJson()) }));

export const changesFromJson = (value: unknown): InkChanges =>
  new Map(
    asList(value).map((change) => {
      const { key, copies } = asMap(change);
      const items = asList(copies).map(
        (item) => InkStroke.fromJson(item) ?? InkText.fromJson(item),
      );
      return [asText(key), items.filter((item) => item !== null)];
    }),
  );
