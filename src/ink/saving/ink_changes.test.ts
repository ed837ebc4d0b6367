/*
 * Checks that what was changed on one copy of a page can be laid over whatever the page has become
 * elsewhere. Pages are written as short strings, which `ink` turns into strokes and labels and
 * `read` turns back, so a whole merge fits in one row. The later tests join several changes, as
 * happens when drawing goes on while a save is out.
 */
import { expect, test } from 'vitest';
import { InkStroke } from '../model/ink_stroke';
import { InkText } from '../model/ink_text';
import type { PageInk } from '../model/page_ink';
import {
  bothChanges,
  changesAfter,
  changesBetween,
  changesFromJson,
  changesToJson,
  withChanges,
} from './ink_changes';

/** A page as one reads it: a letter is a stroke, a digit a mark label; each has its own place. */
function ink(page: string, author: number | null = null): PageInk {
  // The letter is coded in its place: 'a' is 97 / 200 = 0.485, and `read` rounds 0.485 * 200 back
  // to 97. Equal letters give equal ink, which is how a row asks for doubled strokes.
  const strokes = [...page.replace(/\d/g, '')].map(
    (letter) =>
      new InkStroke({
        color: '#1C1C1C',
        width: 0.01,
        points: [{ x: letter.charCodeAt(0) / 200, y: 0.5 }],
        author,
      }),
  );
  const texts = [...page.replace(/\D/g, '')].map(
    (text) =>
      new InkText({
        ...{ kind: 'm', text, at: { x: Number(text) / 10, y: 0.5 } },
        ...{ height: 0.05, color: '#D81B27', author },
      }),
  );
  return { strokes, texts };
}

/**
 * Strokes come before labels, each in page order, so the expected strings also fix that added ink
 * goes behind what was there.
 */
const read = ({ strokes, texts }: PageInk) =>
  [
    ...strokes.map(({ points }) => String.fromCharCode(Math.round(points[0]!.x * 200))),
    ...texts.map(({ text }) => text),
  ].join('');

test.each([
  // loaded, left here, there by now, what it is to be
  ['ab', 'abc', 'abx', 'abxc', 'both have drawn'],
  ['ab', 'a', 'abx', 'ax', 'one has erased, the other drawn'],
  ['ab', 'abc', 'b', 'bc', 'the other has erased'],
  ['ab', 'abc', 'abc', 'abc', 'it had arrived, only its answer was lost'],
  ['ab', 'a', 'a', 'a', 'the same, of something erased'],
  ['a5', 'a7', 'a52', 'a27', 'a label was changed'],
  ['a', 'aa', 'ax', 'axa', 'twice the same stamp on one spot'],
  ['a', 'aa', 'aax', 'aax', 'the same, and it had arrived'],
  ['ab', 'ab', 'x', 'x', 'nothing was done here'],
])('of %s became %s here and %s there: %s, for %s', (loaded, here, there, merged) => {
  // For 'a5' to 'a7' the changes are no copy of 5 and one of 7. Over 'a52' the 5 goes, the 2 stays
  // untouched and the 7 is added: 'a27'.
  const changes = changesBetween(ink(loaded), ink(here));
  // The ink there bears an author and the ink here none; they must still count as the same piece.
  expect(read(withChanges(ink(there, 7), changes))).toBe(merged);
  // A change says how many copies there are to be, not how many to add, so a save may be repeated
  // when its answer was lost.
  const again = withChanges(withChanges(ink(there), changes), changes);
  expect(read(again), 'once more').toBe(merged);
  const restarted = changesFromJson(JSON.parse(JSON.stringify(changesToJson(changes))));
  expect(read(withChanges(ink(there), restarted)), 'after a restart').toBe(merged);
});

test('what was drawn, perhaps sent, and taken back is gone', () => {
  const drawn = changesBetween(ink('a'), ink('ab'));
  // The erased 'b' stays in the joined changes with an empty list of copies. Were its entry
  // dropped, a 'b' that had reached the backend would survive.
  const undone = bothChanges(drawn, changesBetween(ink('ab'), ink('a')));
  expect(read(withChanges(ink('abx'), undone))).toBe('ax');
  const redone = bothChanges(undone, changesBetween(ink('a'), ink('ab')));
  expect(read(withChanges(ink('ax'), redone))).toBe('axb');
});

test('only what has not been touched since it went out is done with', () => {
  const sent = changesBetween(ink('a'), ink('abc'));
  // Now 'b' has no copies and 'd' has one, while 'c' still holds the very list that was sent.
  // `changesAfter` compares lists by identity, so only 'c' is done with, and 'abc' becomes 'acd'.
  const now = bothChanges(sent, changesBetween(ink('abc'), ink('acd')));
  expect(read(withChanges(ink('abc'), changesAfter(now, sent)))).toBe('acd');
  expect(changesAfter(sent, sent).size).toBe(0);
});
