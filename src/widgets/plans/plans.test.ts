/*
 * Checks the plan helpers that need no rendering: grouping, titles, description lines, seat tiers
 * and offer ends. Plain object literals stand for backend maps, often with fields left out, so the
 * fallbacks are tested too.
 */
import { describe, expect, it } from 'vitest';
import { featureLines } from './feature_lines';
import { bestTierSeats, discountOf } from './group_tiers';
import { offerEndsLabel } from './offer_end';
import { isOnSale, notInPlanGroup, planGroupsOf } from './plan_groups';
import { bundleIncludesLabel, planFamily, planKind, planName } from './plan_titles';

describe('packages and their members', () => {
  const includes = (...ids: number[]) => ids.map((id) => ({ id }));
  // Of these members 3 is owned and 8 is itself a package, so only 2 and 1 can become parts.
  const pack = { id: 9, is_bundle: true, includes: includes(2, 1, 3, 8) };
  const written = { id: 1, purchase_pending: true };
  const mcq = { id: 2, is_free: true };
  const owned = { id: 3, unlocked: true };
  const second = { id: 8, is_bundle: true, includes: includes(2) };
  const other = { id: 5 };

  it('groups what can still be bought apart, in the order of the package', () => {
    // `written` comes before `mcq` here but after it in the package, which shows whose order wins.
    const courses = [other, written, pack, mcq, owned, second];
    const groups = planGroupsOf(courses);
    expect(groups).toEqual([
      { bundle: pack, parts: [mcq, written] },
      { bundle: second, parts: [mcq] },
    ]);
    expect(courses.filter((course) => notInPlanGroup(course, groups))).toEqual([other, owned]);
    // `mcq` is missing because it is free, though it is part of a group; a pending purchase
    // doesn't take `written` off sale.
    expect(courses.filter(isOnSale)).toEqual([other, written, pack, second]);
  });

  it('makes no group of a package that is owned, or whose members are', () => {
    // Member 3 is owned and 99 is not in the list, so no parts remain.
    const lone = { id: 7, is_bundle: true, includes: includes(3, 99) };
    expect(planGroupsOf([{ ...pack, unlocked: true }, lone, mcq, owned, { id: 1 }])).toEqual([]);
    expect(isOnSale({ unlocked: 1, is_free: 'true' }), 'only true is a yes').toBe(true);
  });
});

// Only a dash with space on both sides splits. 'A — ' leaves an empty last piece, so the name
// falls back to the whole trimmed title.
it.each([
  ['Bank Job — MCQ', 'Bank Job', 'MCQ'],
  ['A-B', '', 'A-B'],
  ['A — B – C', 'A', 'C'],
  ['A — ', 'A', 'A —'],
  ['', '', ''],
])('reads the title “%s” as family and name', (title, family, name) => {
  expect([planFamily(title), planName(title)]).toEqual([family, name]);
});

it('tells what a package holds', () => {
  const label = (...titles: unknown[]) =>
    bundleIncludesLabel({ includes: titles.map((title) => ({ title })) });
  expect(label('X — প্রিলি', 'X — লিখিত', 'Y', '', null)).toBe('এতে আছে: প্রিলি + লিখিত + Y');
  expect(label(null)).toBe('কম্বাইন্ড প্যাকেজ');
  expect(bundleIncludesLabel({})).toBe('কম্বাইন্ড প্যাকেজ');
});

// A known `plan_part` beats the title, and 'BOTH' is not one. A title that names both parts, or
// has no family, gives 'course'.
it.each([
  [{ is_bundle: true, plan_part: 'MCQ' }, 'package'],
  [{ plan_part: 'WRITTEN', title: 'X — MCQ' }, 'WRITTEN'],
  [{ plan_part: 'BOTH', title: 'X — প্রিলি' }, 'MCQ'],
  [{ title: 'X — লিখিত' }, 'WRITTEN'],
  [{ title: 'X — MCQ ও লিখিত' }, 'course'],
  [{ title: 'MCQ' }, 'course'],
])('knows the kind of %j', (plan, kind) => {
  expect(planKind(plan)).toBe(kind);
});

it('lists the lines of a description without their marks', () => {
  // One mark is taken off each line, so the second bullet stays; a line of nothing but a mark is
  // dropped.
  expect(featureLines('✓ ক\n\n২. খ\n- • গ\r\n3.5 ঘণ্টা\n—')).toEqual(['ক', 'খ', '• গ', '5 ঘণ্টা']);
  expect(featureLines(null)).toEqual([]);
});

it('finds the tier that costs each member least', () => {
  const tiers = (...perHead: unknown[]) =>
    perHead.map((per_head, at) => ({ seats: at + 1, per_head }));
  // The 100 belongs to a single seat and doesn't count. Tiers 3 and 4 tie at 350, and the earlier
  // one is kept.
  expect(bestTierSeats(tiers(100, 400, 350, 350))).toBe(3);
  // Rounded, both would be 333 and the tier of 2 seats would win.
  expect(bestTierSeats(tiers(1, 333.4, 333.3)), 'unrounded').toBe(3);
  expect(bestTierSeats([{ per_head: 5 }])).toBe(0);
  // 12.5 rounds up to 13; a former price of 0 gives 0 instead of a division by zero.
  expect([discountOf(750, 1000), discountOf(875, 1000), discountOf(-1, 0)]).toEqual([25, 13, 0]);
});

it('says until when an offer lasts', () => {
  // Months count from 0, so this is 13 March, in local time like the labels.
  const now = new Date(2027, 2, 13, 18, 30).getTime();
  const label = (seconds: number) =>
    offerEndsLabel(new Date(now + seconds * 1000).toISOString(), now);
  expect([90, 20, -1, 5 * 3600 + 3599, 2 * 86_400].map(label)).toEqual([
    'অফার শেষ ১ মিনিট পর',
    'অফার শেষ ০ মিনিট পর',
    'অফার শেষ',
    'অফার শেষ ৫ ঘণ্টা পর',
    '১৫ মার্চ সন্ধ্যা ৬:৩০টা পর্যন্ত',
  ]);
  expect(offerEndsLabel(' 2027-03-15T18:30 ', now), 'no zone').toBe('১৫ মার্চ সন্ধ্যা ৬:৩০টা পর্যন্ত');
  expect(offerEndsLabel('soon')).toBe('');
});
