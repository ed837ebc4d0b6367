/*
 * Checks the line, the missed pages and the sum that summarizeInk draws from a script's ink. The
 * reader is teacher 7; of the others only 8 has a name on record.
 */
import { expect, test } from 'vitest';
import { inkOf, type SignedInk } from '../../ink/model/page_ink';
import { summarizeInk } from './ink_summary';

const stroke = { c: '#E53935', w: 0.01, p: [0.1, 0.1, 0.2, 0.2] };
/**
 * Without ids the page has ink that is nobody's: it counts as seen, but adds no name to the line.
 */
const by = (...ids: number[]) => inkOf({ annotations: { strokes: [stroke] }, ink_by: ids });
const mark = (text: string, author?: number) =>
  inkOf({ annotations: { texts: [{ k: 'm', s: text, x: 0.1, y: 0.1, a: author }] } });
const blank = inkOf({ annotations: null });

test.each([
  {
    pages: [by(7), by(7, 9), by(7), blank, blank],
    line: '৩/৫ পাতা দেখা · আপনি ৩, আরেকজন শিক্ষক ১ · বাকি: পাতা ৪, ৫',
    missed: [4, 5],
  },
  {
    pages: [by(8), by(7), by(8)],
    line: '৩/৩ পাতা দেখা · মাহবুব ২, আপনি ১',
    missed: [],
  },
  {
    pages: [...Array<SignedInk>(8).fill(blank), by()],
    line: '১/৯ পাতা দেখা · বাকি: পাতা ১, ২, ৩, ৪, ৫, ৬ …',
    missed: [1, 2, 3, 4, 5, 6, 7, 8],
  },
  { pages: [blank, blank], line: null, missed: [] },
  { pages: [], line: null, missed: [] },
])('ink reads $line', ({ pages, ...read }) => {
  expect(summarizeInk(pages, { inkers: { 8: 'মাহবুব' } }, 7)).toMatchObject(read);
});

test('of a part only one’s own marks count, and those that are nobody’s', () => {
  // 7.5 + 2.5 + 10 gives 20; of a part the 10 by teacher 8 drops out, which leaves 10.
  const pages = [mark('৭½', 7), mark('2,5'), mark('10', 8)];
  expect(summarizeInk(pages, {}, 7).sum).toBe(20);
  expect(summarizeInk(pages, { part: {} }, 7).sum).toBe(10);
});
