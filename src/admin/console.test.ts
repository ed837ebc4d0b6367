/*
 * Tests moving through the console, its badges and its page search against the real GROUPS. The
 * numbers expected here are therefore tied to that table, and moving or adding pages can call for
 * new ones. Ways are built with walk and then unrolled with wayBack.
 */
import { expect, test } from 'vitest';
import { badgeOf, groupBadge } from './badges';
import { back, enter, go, pageIn } from './console_way';
import { findPages } from './find_pages';
import { GROUPS } from './pages';

const PAGES = GROUPS.flatMap(({ pages }) => pages);
/**
 * Enters with nothing saved, which is the first page, then goes to each number in turn; without
 * arguments it stays at the entrance.
 */
const walk = (...pages: number[]) =>
  pages.reduce((way, page) => go(way, GROUPS, page), enter(GROUPS, null));

/** The pages that the way back leads through, until it leaves the console. */
function wayBack(way: ReturnType<typeof enter>): number[] {
  // Each step back takes the last page off the way, so the recursion ends when back gives null.
  const before = back(way, GROUPS);
  return before ? [before.at, ...wayBack(before)] : [];
}

test('no two pages have the same number', () => {
  const numbers = PAGES.map(({ number }) => number);
  expect(numbers.filter((number, at) => numbers.indexOf(number) !== at)).toEqual([]);
});

test.each([
  [26, 26],
  [999, 0],
  [-1, 0],
  [null, 0],
])('left at %s, it opens at %s', (saved, at) => {
  expect(enter(GROUPS, saved).at).toBe(at);
});

test('back leads through the pages that were left, each once, and at last to the first', () => {
  expect(wayBack(walk(3, 5))).toEqual([3, 0]);
  // Going on to 8 moves 3 behind 5, so the pages left are 0, 5, 3 and the way back reads them from
  // the end.
  expect(wayBack(walk(3, 5, 3, 8))).toEqual([3, 5, 0]);
  // Going to the open page or to an unknown number changes nothing, so just the step from 0 to 3
  // counts.
  expect(wayBack(walk(3, 3, 99))).toEqual([0]);
  expect(wayBack(enter(GROUPS, 8))).toEqual([0]);
  const all = PAGES.map(({ number }) => number).filter((number) => number !== 0);
  // Of the pages left, the last 20 are kept. The final page is still open, hence the slice that
  // ends before it; the closing 0 is the fallback to the first page.
  expect(wayBack(walk(...all))).toEqual([...all.slice(-21, -1).reverse(), 0]);
});

test('a group opens where it was left', () => {
  const exams = GROUPS[2]!;
  expect(pageIn(walk(), exams)).toBe(2);
  expect(pageIn(walk(10, 5), exams)).toBe(10);
});

test('errors are counted at their page, and call nobody from the menu', () => {
  const alerts = { pending: 3, tickets: 2, newReports: 5, errors: 7 };
  // The second group adds 3 pending, 2 tickets and 5 reports to 10; the 7 errors stay out.
  expect(GROUPS.map((group) => groupBadge(group, alerts))).toEqual([0, 10, 0, 0, 0, 0, 0, 0]);
  expect(badgeOf(PAGES.find(({ number }) => number === 22)!, alerts)).toBe(7);
});

// The two escaped spellings of one word differ by a zero-width joiner and must find the same page.
test.each([
  ['bug', [22]],
  ['খাতা', [21, 22, 24]],
  [' SMS ', [12, 20]],
  ['টাকা', [4, 5, 7, 8, 15, 16]],
  ['র\u200d\u09cd\u09af\u09be\u0999\u09cd\u0995', [3]],
  ['র\u09cd\u09af\u09be\u0999\u09cd\u0995', [3]],
  ['আ\u09df', [0]],
  ['xyz', []],
])('"%s" finds the pages %j', (query, found) => {
  expect(findPages(GROUPS, query)?.map(({ number }) => number)).toEqual(found);
});

test('an empty query leaves them in their groups', () => {
  // Null stands for no search at all, unlike the empty list for a query that finds nothing.
  expect(findPages(GROUPS, '  ')).toBeNull();
});
