/*
 * Tests how marking work passes between teachers: handing a script or part to another one, asking
 * for a second look, and cancelling it. Each test gets its own world from start and calls the
 * marking functions directly, without requests. The steps build on each other within a test, as
 * each mark settles the script and so changes what the next call may do.
 */
import { expect, test } from 'vitest';
import { makeWorld } from '../world';
import { addScript, addWrittenExam } from '../written/add_written';
import { writtenPartOf } from '../written/written_parts';
import { addChecking, checks } from './checkings';
import { holderOf, take } from './holds';
import { cancelRecheck, moveScript, recheck } from './moves';
import { deskOf, giveMark, isFor, type Piece, piecesOf } from './pieces';
import { markAnew, refit } from './refit';
import { teacherOf } from './teachers';

/** An exam with a script that was handed in, two of its teachers, and one whom it doesn't ask. */
function start(
  own: Parameters<typeof addChecking>[2],
  part?: Parameters<typeof addWrittenExam>[2],
) {
  const world = makeWorld();
  const by = world.people.find(({ isAdmin }) => isAdmin)!;
  const [ill, well] = world.people.filter(({ isChecker }) => isChecker);
  const guest = world.people.find(({ isChecker, isAdmin }) => !isChecker && !isAdmin)!;
  // Set after the two others were picked, so the guest is able to check but is not among the
  // exam's checkers.
  guest.isChecker = true;
  const exam = addWrittenExam(world, {}, part);
  const checking = addChecking(world, exam, { checkerIds: [ill!.id, well!.id], ...own });
  const desk = deskOf(world, exam, writtenPartOf(world, exam)!);
  const script = addScript(world, exam, 2, { pages: 1, status: 'SUBMITTED', submittedAt: 1 });
  // A function, not a list, because pieces are added, dropped and hidden as a test goes on. The
  // first call may also be what shares the script out.
  const pieces = () => piecesOf(world, desk, script);
  // The mark comes from the teacher the piece belongs to, or from the ill one where it is
  // nobody's.
  const mark = (piece: Piece | undefined, marks: number) =>
    giveMark(world, desk, piece!, world.people.find(({ id }) => id === piece!.checkerId) ?? ill!, {
      marks,
      seconds: 1,
    });
  return { world, by, ill: ill!, well: well!, guest, checking, desk, script, pieces, mark };
}

test('what an ill teacher has open and half marked goes on with another one', () => {
  const { world, by, ill, well, desk, script, pieces, mark } = start(
    { by: 'SCRIPT', isShared: false },
    { questions: [{}, {}] },
  );
  // Both questions belong to the same part, so they get one owner.
  expect(pieces().map(({ checkerId }) => checkerId)).toEqual([ill.id, ill.id]);
  take(world, script, ill);
  mark(pieces()[0], 7);
  moveScript(world, desk, script, { to: well, by });
  expect(holderOf(world, script), 'free at once').toBeUndefined();
  // The first answer stays with the ill teacher, who marked it; only the open one has moved.
  expect(pieces().map((piece) => isFor(world, desk, piece, well))).toEqual([false, true]);
  mark(pieces()[1], 8);
  // 7 from the first teacher and 8 from the second.
  expect(script).toMatchObject({ awardedMarks: 15, status: 'PUBLISHED' });
  expect(() => moveScript(world, desk, script, { to: ill, by })).toThrow();
});

test('a part goes to somebody else, who keeps it when others change, and while its student has it', () => {
  const { world, by, ill, well, guest, checking, desk, script, pieces, mark } = start({
    generalMarks: 40,
    isShared: true,
  });
  // Has to be set before anything shares the script out, which moveScript does below.
  checking.partCheckerIds = { general: [ill.id], subjective: [well.id] };
  expect(checks(world, checking, guest)).toBe(false);
  take(world, script, well);
  moveScript(world, desk, script, { part: 'general', to: guest, by });
  expect(holderOf(world, script), 'with their own part to do').toBe(well);
  expect(checks(world, checking, guest)).toBe(true);
  refit(world, desk);
  script.status = 'RETURNED';
  markAnew(world, desk, script);
  // The pieces are only hidden while the student has the script; the guest still has theirs when
  // it comes back.
  expect(pieces()).toEqual([]);
  script.status = 'SUBMITTED';
  expect(pieces()).toMatchObject([
    { part: 'general', checkerId: guest.id },
    { part: 'subjective', checkerId: null },
  ]);
  mark(pieces()[0], 30);
  expect(checks(world, checking, guest), 'late ink still arrives').toBe(true);
});

test('a result that is out stands until every second mark is there, or none is wanted', () => {
  const { world, by, ill, well, desk, script, pieces, mark } = start({ generalMarks: 40 });
  for (const piece of pieces()) mark(piece, 30);
  expect(script).toMatchObject({ awardedMarks: 60, status: 'PUBLISHED' });
  const both = new Map([['general', well] as const, ['subjective', ill] as const]);
  recheck(world, desk, script, { teachers: both, by });
  expect(() => recheck(world, desk, script, { teachers: both, by })).toThrow();
  // recheck adds the second-round pieces in the order of the map, so the last but one is the
  // general part. The old 60 stands because the subjective part is still open.
  mark(pieces().at(-2), 10);
  expect(script).toMatchObject({ awardedMarks: 60, status: 'PUBLISHED' });
  cancelRecheck(world, desk, script, by);
  // The second look's 10 for the general part replaces 30, and the subjective part keeps its first
  // 30.
  expect(script, 'what was looked at counts').toMatchObject({ awardedMarks: 40 });
  recheck(world, desk, script, { teachers: new Map([['subjective', ill]]), by });
  mark(pieces().at(-1), 35);
  // 10 from the earlier second look plus the new 35.
  expect(script).toMatchObject({ awardedMarks: 45, status: 'PUBLISHED' });
  // This script was shared out in two parts, so it has no first mark for the whole.
  expect(() => recheck(world, desk, script, { teachers: new Map([['all', ill]]), by })).toThrow();
});

test('one that is not out yet waits for the second look, also where that teacher can’t', () => {
  const { world, by, ill, well, guest, checking, desk, script, pieces, mark } = start({
    publishesAtOnce: false,
  });
  mark(pieces()[0], 50);
  expect(script.status).toBe('CHECKED');
  recheck(world, desk, script, { teachers: new Map([['all', well]]), by });
  expect(script.status).toBe('CHECKING');
  checking.checkerIds.push(guest.id);
  // The piece at index 1 is the second examiner's; the one before it is the first mark.
  const mayLook = () => [ill, well, guest].map((one) => isFor(world, desk, pieces()[1]!, one));
  expect(mayLook()).toEqual([false, true, false]);
  teacherOf(world, well).block = { reason: null };
  // The ill teacher gave the first mark and stays excluded; the guest, now one of the checkers,
  // may take over.
  expect(mayLook(), 'but nobody at their own marks').toEqual([false, false, true]);
  cancelRecheck(world, desk, script, by);
  expect(script).toMatchObject({ status: 'CHECKED', awardedMarks: 50 });
});
