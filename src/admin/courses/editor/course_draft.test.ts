/*
 * Follows a course from its stored record into the editor's draft and back into the body that is
 * sent, then checks the helpers for packages and sample prices. The draft helper fills in an empty
 * course and two known tracks, so a test names just what it is about.
 */
import { expect, test } from 'vitest';
import { courseBody, courseDraft, possibleMembers, sampleTiers } from './course_draft';

const tracks = [{ id: 3 }, { id: 5 }];
const draft = (course = {}, known = tracks) => courseDraft(course, known);

test('an untouched course goes back as it came, nulls included', () => {
  const stored = {
    title: 'বিসিএস',
    description: '',
    exam_track_id: 3,
    price: 1200,
    compare_price: null,
    badge: null,
    is_active: true,
    sort_order: -2,
    group_tiers: [{ seats: 2, price: 2100 }],
    group_offer_ends_at: '2026-03-05T20:00:00.000',
    bundle_of: [],
    plan_part: 'MCQ',
  };
  expect(courseBody(draft(stored))).toEqual(stored);
  // toEqual ignores the order of keys and those that are undefined, so the names are compared as a
  // list too.
  expect(Object.keys(courseBody(draft(stored)))).toEqual(Object.keys(stored));
  expect(courseBody(draft({ ...stored, is_active: 1, plan_part: 'x' }))).toEqual({
    ...stored,
    plan_part: null,
  });
});

test('a track stays unless its list says that it is gone', () => {
  const trackIn = (known: typeof tracks) =>
    courseBody(draft({ exam_track_id: 9 }, known)).exam_track_id;
  // An empty list says nothing about track 9, so it stays; a list with just 3 and 5 shows that it
  // is gone.
  expect(trackIn([])).toBe(9);
  expect(trackIn(tracks)).toBeNull();
});

test('prices are read in either digits, and a tier needs people and a price', () => {
  const typed = {
    ...draft(),
    price: '৫০০',
    tiers: [
      { key: 0, seats: '২', price: '৮০০' },
      { key: 1, seats: '', price: '5' },
      { key: 2, seats: '0', price: '5' },
      { key: 3, seats: '3', price: ' ' },
    ],
  };
  // One tier of four is left: an empty or zero seat count doesn't reach one, and a blank price is
  // no price.
  expect(courseBody(typed)).toMatchObject({
    price: 500,
    group_tiers: [{ seats: 2, price: 800 }],
  });
});

test('a package is no part of another one, and holds none', () => {
  const chosen = { ...draft({ plan_part: 'WRITTEN' }), bundle: [7, 4] };
  // The chosen members outweigh the stored WRITTEN, which is sent as null.
  expect(courseBody(chosen)).toMatchObject({ bundle_of: [7, 4], plan_part: null });
  const courses = [{ id: 1 }, { id: 2, bundle_of: [] }, { id: 3, bundle_of: [2] }];
  // Course 1 is the package itself and course 3 holds another course, which leaves course 2 with
  // its empty bundle.
  expect(possibleMembers(courses, 1)).toEqual([courses[1]]);
});

// The totals are for one, two and three seats: 999 times 1.6 is 1598.4, rounded to 1598, and twice
// 999 is 1998.
test.each([
  ['999', [999, 1598, 1998]],
  ['৫০০', [500, 800, 1000]],
  ['', null],
  ['0', null],
  ['1,500', null],
])('sample tiers for %j', (price, totals) => {
  expect(sampleTiers(price)?.map((tier) => Number(tier.price)) ?? null).toEqual(totals);
});
