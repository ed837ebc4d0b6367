/*
 * Pins down what the ink model promises: the JSON that strokes and labels are saved as, what is
 * refused or replaced when it is read back, whose ids a page gets, and what written marks are
 * worth. The two helpers build fresh ink with awkward numbers for each test, so the tests share no
 * state.
 */
import { expect, test } from 'vitest';
import { InkStroke } from './ink_stroke';
import { InkText } from './ink_text';
import { inkMarksTotal, parseMarkText } from './mark_labels';
import { hasInk, inkOf, pageAspect, pageLabel, signed } from './page_ink';

/**
 * The coordinates lie just around a rounding step: with four places 0.12345 becomes 0.1235 and
 * 0.12344 becomes 0.1234.
 */
const stroke = (author: number | null = null) =>
  new InkStroke({
    color: '#00000A',
    width: 0.0012345,
    points: [{ x: 0.12345, y: 0.12344 }],
    author,
  });
const label = (text: string, author: number | null = null, kind: 'm' | 'n' = 'm') =>
  new InkText({ kind, text, at: { x: -0.00001, y: 1 }, height: 0.05, color: '#D81B27', author });

test('ink is written as every reader of a page expects it', () => {
  const strokeJson = { c: '#00000A', w: 0.00123, p: [0.1235, 0.1234], a: 7 };
  const labelJson = { k: 'm', s: '৫', x: 0, y: 1, h: 0.05, c: '#D81B27', a: 3 };
  // The strict comparison also refuses keys that are present but undefined, and tells -0 from the
  // 0 that x = -0.00001 must become.
  expect(stroke(7).toJson()).toStrictEqual(strokeJson);
  expect(label('৫', 3).toJson()).toStrictEqual(labelJson);
  const read = inkOf({
    annotations: { strokes: [strokeJson], texts: [labelJson] },
    ink_by: [9, 2],
  });
  expect(read.strokes[0]?.toJson()).toEqual(strokeJson);
  expect(read.texts[0]?.toJson()).toEqual(labelJson);
  // Reading keeps the recorded ids and their order, although the ink itself names 7 and 3; only
  // `signed` works them out anew.
  expect([hasInk(read), read.by]).toEqual([true, [9, 2]]);
});

test('ink of nobody may be anybody’s who was there before', () => {
  // `map` also passes an index, so `stroke` can be handed over directly only while the author is
  // its sole parameter.
  const by = (authors: (number | null)[], before: number[]) =>
    signed({ strokes: authors.map(stroke), texts: [] }, before).by;
  expect(by([7, 3], [9, 2])).toEqual([3, 7]);
  expect(by([2, null], [12])).toEqual([2, 12]);
  expect(by([], [12])).toEqual([]);
});

test('a stroke is read as far as it can be drawn', () => {
  const read = (value: unknown) => InkStroke.fromJson(value);
  // The third number has no partner, so it is dropped and the whole pair before it stays.
  expect(read({ p: [0.1, 0.2, 0.3] })).toMatchObject({
    points: [{ x: 0.1, y: 0.2 }],
    color: '#E53935',
    width: 0.005,
    highlight: false,
    author: null,
  });
  // One bad number spoils the whole stroke, even with a good pair behind it.
  for (const p of [[0.1], [0.1, 'a', 0.3, 0.4], 'p', undefined]) expect(read({ p })).toBeNull();
  for (const [w, width] of [
    [1, 0.05],
    [0, 0.0005],
    ['0.01', 0.005],
  ]) {
    expect(read({ w, p: [0, 0] })).toMatchObject({ width });
  }
  for (const c of ['#12345', '#12345G', 7]) expect(read({ c, p: [0, 0] })?.color).toBe('#E53935');
  expect(read({ c: 'd81b27', t: 'h', a: 4.7, p: [0, 0] })).toMatchObject({
    color: '#D81B27',
    highlight: true,
    author: 4,
  });
});

test('a label is read when it says something somewhere', () => {
  const fine = { k: 'n', s: 5, x: 2, y: -1, h: 0.5 };
  expect(InkText.fromJson(fine)).toMatchObject({ text: '5', height: 0.25, color: '#D81B27' });
  expect(InkText.fromJson({ ...fine, h: undefined })?.height).toBe(0.03);
  // Unlike the height, neither the kind, the text nor the place has a fallback: one fault refuses
  // the label.
  for (const fault of [
    { k: 'M' },
    { k: 'mark' },
    { s: '  ' },
    { s: null },
    { x: '1' },
    { y: null },
  ]) {
    expect(InkText.fromJson({ ...fine, ...fault })).toBeNull();
  }
});

test('annotations that are none hold no ink', () => {
  for (const annotations of [null, [], 'ink', 5, { strokes: {}, texts: [] }]) {
    expect(inkOf({ annotations })).toEqual({ strokes: [], texts: [], by: [] });
  }
});

test('a page without a known size is three by four', () => {
  expect(pageAspect({ width: 1600, height: 1200 })).toBeCloseTo(4 / 3);
  for (const size of [{ width: 5 }, { width: 5, height: 0 }, { width: '4', height: 2 }]) {
    expect(pageAspect(size)).toBe(0.75);
  }
  expect(pageLabel(0, 12)).toBe('পাতা ১ / ১২');
});

// `1e999` passes the pattern but becomes Infinity, while `0x10`, which Number would read as 16,
// fails the pattern. `-3½` is refused at -3, before the half is added.
test.each([
  ['৫', 5],
  [' ২,৫ ', 2.5],
  ['৭½', 7.5],
  ['½', 0.5],
  ['7 ½', 7.5],
  ['.5', 0.5],
  ['-2', null],
  ['-3½', null],
  ['1e999', null],
  ['1e999½', null],
  ['½½', null],
  ['0x10', null],
  ['ভালো', null],
  ['', null],
])('the mark %s is worth %s', (text, value) => expect(parseMarkText(text)).toBe(value));

test('the marks on the pages add up, for one teacher or for all', () => {
  const pages = [[label('৫', 4), label('৫', 4, 'n'), label('ভালো')], [label('২.৫')], []].map(
    (texts) => ({ strokes: [], texts }),
  );
  expect(inkMarksTotal(pages, null)).toBe(7.5);
  // Teacher 4 gets their own 5 and nobody's 2.5; the note with ৫ is no mark.
  expect(inkMarksTotal(pages, 4)).toBe(7.5);
  expect(inkMarksTotal(pages, 9)).toBe(2.5);
  expect(inkMarksTotal(pages.slice(2), null)).toBeNull();
});
