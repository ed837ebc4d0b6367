import { expect, test } from 'vitest';
import type { JsonMap } from '../../util/parse';
import { InkStroke } from './ink_stroke';
import { InkText } from './ink_text';
import { inkMarksTotal, parseMarkText } from './mark_labels';
import { inkOf, pageAspect, pageHasInk, pageLabel, writeInk } from './page_ink';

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
  const page: JsonMap = { id: 1, ink_by: [9, 2] };
  const strokeJson = { c: '#00000A', w: 0.00123, p: [0.1235, 0.1234], a: 7 };
  const labelJson = { k: 'm', s: '৫', x: 0, y: 1, h: 0.05, c: '#D81B27', a: 3 };

  writeInk(page, { strokes: [stroke(7)], texts: [label('৫', 3)] });
  expect(page.annotations).toStrictEqual({ v: 1, strokes: [strokeJson], texts: [labelJson] });
  expect(page.ink_by).toEqual([3, 7]);
  expect(inkOf(page).strokes[0]?.toJson()).toEqual(strokeJson);
  expect(inkOf(page).texts[0]?.toJson()).toEqual(labelJson);

  writeInk(page, { strokes: [], texts: [label('৫', 1)] });
  expect(page.annotations).toMatchObject({ strokes: [] });
  writeInk(page, { strokes: [stroke(12)], texts: [] });
  expect(page.annotations).not.toHaveProperty('texts');
  expect(pageHasInk(page)).toBe(true);

  // Ink of nobody may be anybody's who was here before.
  writeInk(page, { strokes: [stroke(2), stroke()], texts: [] });
  expect(page.ink_by).toEqual([2, 12]);
  writeInk(page, { strokes: [], texts: [] });
  expect(page).toEqual({ id: 1, annotations: null, ink_by: [] });
  expect(pageHasInk(page)).toBe(false);
});

test('a stroke is read as far as it can be drawn', () => {
  const read = (value: unknown) => InkStroke.fromJson(value);
  expect(read({ p: [0.1, 0.2, 0.3] })).toMatchObject({
    points: [{ x: 0.1, y: 0.2 }],
    color: '#E53935',
    width: 0.005,
    highlight: false,
    author: null,
  });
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
    expect(inkOf({ annotations })).toEqual({ strokes: [], texts: [] });
    expect(pageHasInk({ annotations })).toBe(false);
  }
});

test('a page without a known size is three by four', () => {
  expect(pageAspect({ width: 1600, height: 1200 })).toBeCloseTo(4 / 3);
  for (const size of [{ width: 5 }, { width: 5, height: 0 }, { width: '4', height: 2 }]) {
    expect(pageAspect(size)).toBe(0.75);
  }
  expect(pageLabel(0, 12)).toBe('পাতা ১ / ১২');
});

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
  const pages: JsonMap[] = [{}, {}, {}];
  writeInk(pages[0]!, { strokes: [], texts: [label('৫', 4), label('৫', 4, 'n'), label('ভালো')] });
  writeInk(pages[1]!, { strokes: [], texts: [label('২.৫')] });
  expect(inkMarksTotal(pages, null)).toBe(7.5);
  expect(inkMarksTotal(pages, 4)).toBe(7.5);
  expect(inkMarksTotal(pages, 9)).toBe(2.5);
  expect(inkMarksTotal(pages.slice(2), null)).toBeNull();
});
