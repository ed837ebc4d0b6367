/*
 * Checks which actions a script offers, who is proposed as second examiner, and when a teacher's
 * name is shown. listOf builds a raw reply and passes it through readScripts, so the functions
 * under test get a list in its real form, while the rows stay raw records. offered turns the
 * choices into a short text, which lets one table hold many cases.
 */
import { expect, test } from 'vitest';
import type { JsonMap } from '../../../util/parse';
import { choicesFor, partsToRecheck, readScripts, shownRow } from './script_choices';

const person = (id: number, more: JsonMap = {}) => ({ id, name: `T${id}`, ...more });
const TEACHERS = [person(1), person(2), person(3)];

/**
 * people and shared go inside script_assign, and the other fields are laid over the reply itself.
 * The checkers stay all three teachers even when a case shortens people, so the two lists can
 * differ.
 */
const listOf = ({ people = TEACHERS, shared = false, ...reply }: JsonMap = {}) =>
  readScripts({ script_assign: { people, shared }, checkers: TEACHERS, ...reply });

/**
 * A part counts as approved unless a case says otherwise; passing false makes it one that is still
 * being marked.
 */
const part = (part: string, round: number, checker_id: number, approved = true) => ({
  part,
  round,
  checker_id,
  approved,
  label: part,
});
const ALL = part('all', 1, 1);
const [GENERAL, SUBJECTIVE] = [part('general', 1, 1), part('subjective', 1, 2)];

/** What is offered, in a few words. */
function offered(list: ReturnType<typeof listOf>, row: JsonMap): string {
  // The order is fixed: recheck, cancel, the movable parts, then move. What isn't offered drops
  // out, so a script without choices gives an empty text.
  const { canRecheck, canCancel, movable, canMove } = choicesFor(list, { id: 1, ...row });
  return [
    canRecheck && 'recheck',
    canCancel && 'cancel',
    ...movable.map(({ part }) => part),
    canMove && 'move',
  ]
    .filter(Boolean)
    .join(' ');
}

const inParts = listOf({ part_mode: true });
/**
 * Still listed among the people but out of the pool, so with teacher 1 as the only other person
 * there is nobody to move a script to.
 */
const gone = person(2, { in_pool: false });

// The checked rows differ only in their marks: 0 is a mark and allows a recheck, a missing one
// doesn't. In the last row a second examination is still open for one part, and both recheck and
// cancel are offered.
test.each([
  ['a waiting script', listOf(), { status: 'READY', parts: [part('all', 1, 1, false)] }, 'move'],
  ['with its student', listOf(), { status: 'RETURNED' }, 'move'],
  ['shared', listOf({ shared: true }), { status: 'READY' }, ''],
  ['with one teacher left', listOf({ people: [person(1), gone] }), { status: 'READY' }, ''],
  ['checked', listOf(), { status: 'CHECKED', awarded_marks: 0, parts: [ALL] }, 'recheck'],
  ['checked without marks', listOf(), { status: 'CHECKED', parts: [ALL] }, ''],
  [
    'published, and looked at twice',
    listOf(),
    { status: 'PUBLISHED', awarded_marks: 5, parts: [ALL, part('all', 2, 2)] },
    '',
  ],
  [
    'half marked in parts',
    inParts,
    { status: 'CHECKING', parts: [GENERAL, part('subjective', 1, 2, false)] },
    'subjective',
  ],
  [
    'with a second examiner for one part',
    inParts,
    {
      status: 'CHECKING',
      awarded_marks: 60,
      parts: [GENERAL, SUBJECTIVE, part('general', 2, 3, false)],
    },
    'recheck cancel',
  ],
])('%s', (_, list, row, choices) => expect(offered(list, row)).toBe(choices));

test('the second examiner of last time is proposed, but nobody who has marked the part', () => {
  const list = listOf({ part_mode: true, recheck_last: { general: 1, subjective: 3 } });
  const row = { id: 1, parts: [GENERAL, SUBJECTIVE] };
  // Teacher 1 was the last second examiner for the general part but has marked this one first, so
  // nobody is proposed. Teacher 3 hasn't marked the subjective part and is proposed again.
  expect(partsToRecheck(list, row)).toMatchObject([
    { key: 'general', firstId: 1, startId: null },
    { key: 'subjective', firstId: 2, startId: 3 },
  ]);
  // Teacher 9 isn't among the teachers, so the last choice is not proposed.
  const left = listOf({ recheck_last: { all: 9 } });
  expect(partsToRecheck(left, { id: 1, parts: [ALL] })).toMatchObject([{ startId: null }]);
  // It was marked before the exam got two parts.
  expect(partsToRecheck(list, { id: 1, parts: [ALL] })).toMatchObject([{ key: 'all' }]);
});

test('nobody is named for a script that no teacher gets', () => {
  const row = { id: 1, assigned_name: 'T1' };
  // The row does carry a name, but the only person is out of the pool, so the name is dropped and
  // a dash stands in its place.
  expect(shownRow(listOf({ people: [gone] }), row)).toMatchObject({
    label: '—',
    assigned_name: null,
  });
  expect(shownRow(listOf(), row)).toMatchObject({ assigned_name: 'T1' });
});
