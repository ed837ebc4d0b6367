/*
 * Checks the order in which the dashboard picks exams, and which courses become offers and how
 * they mix with other slides.
 */
import { expect, test } from 'vitest';
import { inTurns, offersOf } from './offers';
import { soonOf } from './soon';

test.each([
  ['what one may take goes before what has to be bought', [1, 2], [3], 2, true],
  ['what has to be bought goes before what is still to come', [1], [3], 1, false],
  ['without either the next one', [], [3], 3, false],
  ['nothing at all', [], [], undefined, false],
])('%s', (_, running, upcoming, first, isOpen) => {
  // Only exam 1 is locked. With 1 and 2 running, 2 therefore goes first although it stands second.
  const exams = (ids: number[]) => ids.map((id) => ({ id, unlocked: id !== 1, is_today: true }));
  const soon = soonOf({ running: exams(running), upcoming: exams(upcoming) }, {});
  expect([soon.first?.id, soon.isOpen]).toEqual([first, isOpen]);
  // Every exam here is today's, so all but the first remain; `Math.max` covers the row without
  // exams.
  expect(soon.today).toHaveLength(Math.max(0, running.length + upcoming.length - 1));
});

test('offers are courses on sale that are put forward or cost less; they take turns', () => {
  const course = (id: number, own: object) => ({ id, price: 100, ...own });
  // Course 1 has a blank badge, 3 is already unlocked, and 4 costs as much as before. The price in
  // Bengali digits counts as 120, above 100.
  const offers = offersOf([
    course(1, { badge: ' ' }),
    course(2, { badge: 'new' }),
    course(3, { badge: 'new', unlocked: true }),
    course(4, { compare_price: 100 }),
    course(5, { compare_price: '১২০' }),
  ]);
  expect(offers.map(({ id }) => id)).toEqual([2, 5]);
  expect(inTurns<unknown>(['a', 'b', 'c'], [1])).toEqual(['a', 1, 'b', 'c']);
  expect(inTurns([], [1, 2])).toEqual([1, 2]);
});
