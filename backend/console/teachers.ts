/*
 * Lets administrators appoint, block and dismiss teachers, and choose the courses and exams whose
 * scripts they check. Blocking, dismissing and choosing each change the stored record first and
 * then have the work shared out anew, so the order of those steps matters. The list of teachers
 * stores no figures: it derives them from pieces, holds and scripts whenever it is asked for.
 */
import { endSessions, isBlocked, type Person } from '../accounts/people';
import { checkersOf } from '../checking/checkings';
import { type Desk, deskOf, isOpenPiece } from '../checking/pieces';
import { handedIn } from '../checking/queue';
import { shareAllAnew, shareAnew } from '../checking/refit';
import { dismissTeacher, giveBackAll, mayCheck, teacherOf } from '../checking/teachers';
import { DAY, momentLabel } from '../labels';
import { add, drop, recordById } from '../records';
import { refuse } from '../refusal';
import { adminFamily, body, text } from '../request';
import type { World } from '../world';
import { isOpen, pagesOf } from '../written/scripts';
import { writtenPartOf } from '../written/written_parts';
import { activeLabel, lookup, openAccount, openedAccount } from './accounts';

/** Who checks scripts, and which. */
export const teacherDesk = adminFamily();

const teachersOf = (world: World) => world.people.filter(({ isChecker }) => isChecker);

/** Every written exam that is out, the latest first. */
const desksOf = (world: World): Desk[] =>
  world.exams
    .flatMap((exam) => {
      // A draft, or an exam with no written part, yields an empty list, which `flatMap` drops.
      const part = exam.isDraft ? undefined : writtenPartOf(world, exam);
      return part ? deskOf(world, exam, part) : [];
    })
    .sort((a, b) => b.exam.startsAt - a.exam.startsAt);

teacherDesk.get('/teachers', (c) => {
  const { world } = c.var;
  // Gathered once and handed to every reply and to the summary, as building the desks goes through
  // all exams.
  const desks = desksOf(world);
  const teachers = teachersOf(world).map((person) => teacherReply(world, person, desks));
  // `pending` adds up what each teacher has in hand, so a script that two of them share counts
  // twice there, while `unassigned` goes through the scripts themselves.
  return c.json({
    teachers,
    summary: {
      active: teachers.filter(({ blocked }) => !blocked).length,
      pending: teachers.reduce((sum, { pending }) => sum + pending, 0),
      unassigned: untouched(world, desks),
    },
    courses: world.courses.map(({ id, title }) => ({ id, title })),
    written_exams: desks.map(({ exam, checking }) => ({
      id: exam.id,
      title: exam.title,
      course_title: world.courses.find(({ id }) => id === exam.courseId)?.title ?? null,
      when: momentLabel(exam.startsAt),
      teachers: checkersOf(world, checking).length,
    })),
  });
});

/** Scripts on which no teacher has put a line or a number yet. */
const untouched = (world: World, desks: Desk[]): number =>
  desks
    .flatMap((desk) => handedIn(world, desk))
    .filter((script) => script.awardedMarks === null && script.status !== 'RETURNED')
    .filter((script) => pagesOf(world, script).every(({ inkBy }) => inkBy.length === 0))
    .filter(({ id }) => world.pieces.every((piece) => piece.scriptId !== id || isOpenPiece(piece)))
    .length;

function teacherReply(world: World, person: Person, desks: Desk[]) {
  // This block concerns checking alone and is sent as `blocked`; a block on the whole account is
  // sent separately as `account_blocked`.
  const { block, courseIds, rate } = teacherOf(world, person);
  // Earnings follow from `checked`: 12 checked scripts at a rate of 5 make 60. A script with a
  // piece still in hand adds nothing yet.
  const work = workOf(world, person);
  return {
    id: person.id,
    name: person.name,
    mobile: person.mobile || null,
    email: person.email,
    blocked: block !== null,
    blocked_reason: block?.reason ?? null,
    account_blocked: isBlocked(person),
    is_admin: person.isAdmin,
    courses: world.courses
      .filter(({ id }) => courseIds.includes(id))
      .map(({ id, title }) => ({ id, title })),
    exams: examsOf(desks, person),
    ...work,
    checker_rate: rate,
    earned: rate * work.checked,
    last_seen_label: person.lastSeenAt && activeLabel(world, person.lastSeenAt),
  };
}

/** The exams for which this very teacher has been chosen. */
const examsOf = (desks: Desk[], person: Person) =>
  desks
    .filter(({ checking }) => checking.checkerIds.includes(person.id))
    .map(({ exam: { id, title } }) => ({ id, title }));

function workOf(world: World, person: Person) {
  // Pieces of these scripts are left out of the figures altogether, neither in hand nor checked.
  const away = new Set(world.scripts.filter(isOpen).map(({ id }) => id));
  const own = world.pieces.filter(
    ({ checkerId, scriptId }) => checkerId === person.id && !away.has(scriptId),
  );
  const given = own.filter((piece) => !isOpenPiece(piece));
  const held = world.holds.filter(({ personId }) => personId === person.id);
  // A set of scripts, not pieces: two open pieces of script 7 and a hold on script 9 make 2.
  const inHand = new Set([...own.filter(isOpenPiece), ...held].map(({ scriptId }) => scriptId));
  // Counts scripts with no piece left in this teacher's hands. With pieces given on scripts 1, 1
  // and 2 and another still open on 2, only script 1 is checked, one is pending and two are
  // assigned. A piece without `markedAt` counts as 0, so -1 lets it in while the last day does
  // not.
  const checked = (since: number) =>
    new Set(
      given
        .filter(({ scriptId, markedAt }) => !inHand.has(scriptId) && (markedAt ?? 0) > since)
        .map(({ scriptId }) => scriptId),
    ).size;
  // The leading 0 keeps the result from being -Infinity when nothing has been given, and the label
  // then becomes null.
  const last = Math.max(0, ...given.map(({ markedAt }) => markedAt ?? 0));
  return {
    assigned: inHand.size + checked(-1),
    pending: inHand.size,
    checked: checked(-1),
    done_24h: checked(world.now() - DAY),
    last_checked_label: last > 0 ? activeLabel(world, last) : null,
  };
}

teacherDesk.post('/teachers/lookup', async (c) =>
  c.json(lookup(c.var.world, text((await body(c)).contact))),
);

teacherDesk.post('/teachers', async (c) => {
  const { world } = c.var;
  const sent = await body(c);
  // A `user_id` makes a teacher of an existing account; without one a new account is opened, which
  // needs a mobile number or an email.
  const created = sent.user_id === undefined;
  if (created && !sent.mobile && !sent.email) refuse(422, 'মোবাইল নম্বর বা ইমেইল দিন।');
  const person = created
    ? add(world.people, openedAccount(world, sent))
    : openAccount(world, sent.user_id);
  person.isChecker = true;
  const teacher = teacherOf(world, person);
  // Appointing somebody again lifts an earlier block on their checking.
  teacher.block = null;
  const courses = Array.isArray(sent.course_ids) ? sent.course_ids : [];
  // Adds to the courses and takes none away: 1 and 2 with "2" and "3" sent become 1, 2 and 3.
  // Converting to numbers first is what lets the set see "2" and 2 as the same.
  teacher.courseIds = [...new Set([...teacher.courseIds, ...courses.map(Number)])];
  const { name, mobile, email } = person;
  return c.json({ teacher: { name, mobile: mobile || null, email }, created });
});

/**
 * Searches among teachers only, so the id of an ordinary account is refused just like an unknown
 * one.
 */
const teacherAt = (world: World, id: string): Person =>
  recordById(teachersOf(world), id, 'ইনি আর শিক্ষক নন।');

teacherDesk.delete('/teachers/:id', (c) => {
  const { world } = c.var;
  const person = teacherAt(world, c.req.param('id'));
  // The person has to be looked up before this, since a dismissed teacher is no longer among those
  // `teacherAt` searches. Dismissing comes before sharing out, so that the work is divided without
  // them.
  dismissTeacher(world, person);
  shareAllAnew(world);
  leaveDesk(world, person);
  return c.json({});
});

teacherDesk.post('/teachers/:id/block', async (c) => {
  const { world } = c.var;
  const { blocked, reason } = await body(c);
  const person = teacherAt(world, c.req.param('id'));
  // Only a literal `true` blocks; anything else, even a missing field, lifts the block. An empty
  // reason is kept as null.
  teacherOf(world, person).block = blocked === true ? { reason: text(reason) || null } : null;
  shareAllAnew(world);
  // Asks whether they may check now instead of reading `blocked`, so somebody who may not check
  // for another reason loses held scripts here even when this block is lifted.
  if (!mayCheck(world, person)) {
    giveBackAll(world, person);
    leaveDesk(world, person);
  }
  return c.json({});
});

/** Signed in again, they have no teacher's panel. An administrator's own desk stays open. */
function leaveDesk(world: World, person: Person): void {
  if (!person.isAdmin) endSessions(world, person);
}

teacherDesk.post('/teachers/:id/courses', async (c) => {
  const { world } = c.var;
  const { course_id, remove } = await body(c);
  // `choose` changes this very array, so nothing has to be written back to the teacher.
  const { courseIds } = teacherOf(world, teacherAt(world, c.req.param('id')));
  const course = recordById(world.courses, course_id, 'কোর্সটি আর নেই।');
  choose(courseIds, course.id, remove === true);
  shareAllAnew(world, course.id);
  return c.json({});
});

teacherDesk.post('/teachers/:id/exams', async (c) => {
  const { world } = c.var;
  const { exam_id, remove } = await body(c);
  const person = teacherAt(world, c.req.param('id'));
  const desks = desksOf(world);
  // Only written exams that are out can be found, so a draft is answered with 404 too. The
  // comparison is strict: an id sent as text matches nothing.
  const desk = desks.find(({ exam }) => exam.id === exam_id) ?? refuse(404, 'পরীক্ষাটি আর নেই।');
  choose(desk.checking.checkerIds, person.id, remove === true);
  shareAnew(world, desk);
  // The desks were gathered before the change, but `checkerIds` was altered in place, so the reply
  // already shows the new choice.
  return c.json({ exams: examsOf(desks, person) });
});

/**
 * Dropping first keeps an id from being listed twice: choosing 3 in a list of 3 and 5 gives 5 and
 * 3. Removing an id that is not there changes nothing.
 */
function choose(chosen: number[], id: number, remove: boolean): void {
  drop(chosen, (one) => one === id);
  if (!remove) chosen.push(id);
}
