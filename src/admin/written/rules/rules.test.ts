/*
 * Checks how the set-up record is turned into rules, teachers and names, above all where parts of
 * it are missing. Plain maps go straight into the reading functions, so no screen or backend is
 * involved.
 */
import { expect, test } from 'vitest';
import { nameIn, partWho, readReceivers, readRules, withStored } from './rules';

test('a record that says little still has its rules, and offers no choice that it doesn’t name', () => {
  // Only the fields listed here are compared; durationMins, hasOwnClock and overLabel are not
  // covered.
  expect(readRules({ event: {} })).toMatchObject({
    mode: 'WRITTEN',
    graceMins: null,
    maxPages: 40,
    ownClock: null,
    deadline: null,
    publishesAtOnce: true,
    publishWhen: null,
  });
  expect(readReceivers({}).source).toBe('none');
});

// A choice needs the key in the event, the mode WRITTEN and at least one minute. Null in the first
// row still counts as on, since only false turns it off; the third row fails by its duration, the
// fourth by its mode.
test.each([
  [{ written_personal_clock: null, duration_mins: 60 }, true],
  [{ written_personal_clock: false, duration_mins: 60 }, false],
  [{ written_personal_clock: true, duration_mins: 0 }, null],
  [{ written_personal_clock: true, duration_mins: 60, mode: 'MIXED' }, null],
])('the choice of an own clock: %o', (event, choice) => {
  expect(readRules({ event }).ownClock).toBe(choice);
});

test('a stored number stands among those that are offered, and a teacher without a name has a number', () => {
  expect(withStored([5, 10, 30], 25)).toEqual([5, 10, 25, 30]);
  // 10 is offered already, so the set keeps it once.
  expect(withStored([5, 10, 30], 10)).toEqual([5, 10, 30]);
  const record = { checkers: [{ id: 7, name: 'রহিম' }, { id: 8 }] };
  // 8 is listed without a name and 9 isn't listed at all; both fall back to the id.
  expect([7, 8, 9].map((id) => nameIn(record, id))).toEqual(['রহিম', '#8', '#9']);
});

test('a part whose teacher has left is told to have none, unless exam or course have others', () => {
  const record = { checkers: [{ id: 7, name: 'রহিম' }], script_assign: { source: 'exam' } };
  expect(partWho(record, [7])).toBe('রহিম');
  // The source 'exam' alone doesn't help: only the lists of ids are counted.
  expect(partWho(record, [])).toBe('কোনো শিক্ষক নেই');
  // Either list is enough by itself, as their lengths are added.
  for (const ids of ['exam_checker_ids', 'course_checker_ids']) {
    expect(partWho({ script_assign: { [ids]: [7] } }, [])).toContain('ভাগ করে');
  }
});
