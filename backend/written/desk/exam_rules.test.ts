/*
 * The rules of written exams are tried from outside here: each test starts a backend of its own,
 * puts exams and scripts straight into its world, then sends requests as a student, teacher or
 * administrator. Expectations look at the replies and also at the script objects returned by
 * handIn, which are the world's own records and change as marks come in. Time stands still unless
 * a test moves `now`. Within a test the order of requests matters, as later figures build on
 * earlier marks and assignments.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { localIso } from '../../../src/util/dates';
import { DEMO_MOBILES, personByContact, startSession } from '../../accounts/people';
import { type Backend, startBackend } from '../../backend';
import { addChecking } from '../../checking/checkings';
import { teacherOf } from '../../checking/teachers';
import { DEMO_COURSES } from '../../courses/demo_courses';
import type { Exam } from '../../exams/exams';
import { HOUR, MINUTE } from '../../labels';
import { asker } from '../../testing';
import { addScript, addWrittenExam } from '../add_written';

let backend: Backend;
let now: number;
beforeEach(async () => {
  backend = await startBackend();
  // Deadlines are told to the minute, so a start with stray seconds would make the comparisons in
  // whole minutes fail.
  now = Math.floor(Date.now() / MINUTE) * MINUTE;
  // The backend asks this function each time, so adding to `now` moves its clock in the middle of
  // a test.
  backend.world.now = () => now;
});
afterEach(() => backend.stop());

type Who = keyof typeof DEMO_MOBILES;

/** Only what the tests carry on with. */
interface Reply {
  event: { upload_deadline: string; grace_mins: number };
  /**
   * Null when no script is there for the teacher who asks.
   */
  script: { submission: { id: number }; part?: { part: string } } | null;
  script_assign: { people: { name: string; scripts: number }[]; source: string };
  merit: { rank: number | null; published: boolean };
  moved: number;
  /**
   * A result says whether it is published; the publish request says how many scripts it has just
   * published.
   */
  published: boolean | number;
  items: { title: string }[];
}

const idOf = (who: Who) => personByContact(backend.world, DEMO_MOBILES[who])!.id;
const as = (who: Who) => asker<Reply>(backend, idOf(who));

/** Scripts of the two demo students and of `more` classmates wait. */
function handIn(exam: Exam, more = 0) {
  const others = backend.world.people.filter(({ isChecker, isAdmin }) => !isChecker && !isAdmin);
  // The set keeps the order of insertion, so the two demo students come first, and it drops them
  // where they turn up again among the others. With `more` at 3, five scripts are handed in.
  const ids = new Set([idOf('student'), idOf('second student'), ...others.map(({ id }) => id)]);
  return [...ids]
    .slice(0, 2 + more)
    .map((id, at) =>
      addScript(backend.world, exam, id, { pages: 1, status: 'SUBMITTED', submittedAt: now + at }),
    );
}

/**
 * Without a part the total stands for the whole script; a test with parts names the one it marks.
 */
const give = (who: Who, script: { id: number }, total: number, part = 'all') =>
  as(who)(`POST /checker/submissions/${script.id}/marks`, { total, part, seconds: 1, next: false });

test('a fixed deadline takes the place of the minutes, unless each student has a clock', async () => {
  const endsAt = now + 2 * HOUR;
  const admin = as('administrator');
  // Measured from the end of the exam, so the result is the time left for uploading.
  const deadlineOf = async ({ id }: Exam) =>
    Date.parse((await as('student')(`GET /written/${id}?peek=1`)).event.upload_deadline) - endsAt;
  const exam = (graceMins: number | null, personalClock: boolean) =>
    addWrittenExam(backend.world, { endsAt }, { graceMins, personalClock });
  // Two exams have 15 minutes, one of them with a clock for each student; the third names no
  // minutes and gets 30.
  const [shared, own, old] = [exam(15, false), exam(15, true), exam(null, false)];
  const minutes = async () =>
    (await Promise.all([shared, own, old].map(deadlineOf))).map((ms) => ms / MINUTE);
  expect(await minutes()).toEqual([15, 15, 30]);

  // One hour after the end, so it shows as 60 minutes wherever it applies. The exam with personal
  // clocks stays at 15.
  const deadline = { upload_deadline: localIso(new Date(endsAt + HOUR)) };
  for (const { id } of [shared, own, old]) await admin(`PUT /admin/written/${id}`, deadline);
  expect(await minutes()).toEqual([60, 15, 60]);
  const { event } = await as('student')(`GET /written/${shared.id}?peek=1`);
  expect(event.grace_mins).toBe(60);
  // A change that doesn't mention the deadline must leave it alone. The reply gives it in another
  // form than was sent, cut to the minute and with a space for the T.
  const told = await admin(`PUT /admin/written/${shared.id}`, { mode: 'WRITTEN' });
  expect(told.event.upload_deadline).toBe(deadline.upload_deadline.slice(0, 16).replace('T', ' '));
  // The page may send back all it was told, so the told form has to be read as the same moment.
  await admin(`PUT /admin/written/${shared.id}`, told.event);
  expect(await minutes(), 'as it was told it goes back').toEqual([60, 15, 60]);
  // Null takes the fixed deadline away, and the 15 minutes set at the start count again. They were
  // kept all the while. The third exam was not touched and stays at 60.
  await admin(`PUT /admin/written/${shared.id}`, { upload_deadline: null });
  expect(await minutes()).toEqual([15, 15, 60]);
});

test('an exam without minutes of its own is written until its end', async () => {
  const endsAt = now + HOUR;
  // A duration of 0 must not be taken as time that is over at once; the writing ends with the exam
  // itself.
  const { id } = addWrittenExam(backend.world, { endsAt, durationMins: 0 });
  const { event } = await as('student')(`POST /written/${id}/start`);
  expect(event).toMatchObject({ personal_clock: false, ends_at: new Date(endsAt).toISOString() });
});

test('results come when everybody’s time is over, and the merit list when all is checked', async () => {
  const exam = addWrittenExam(backend.world, { endsAt: now + HOUR }, { graceMins: 10 });
  addChecking(backend.world, exam);
  const rules = (body: object) => as('administrator')(`PUT /admin/written/${exam.id}`, body);
  // Under this rule a mark that is given stays hidden while anybody may still write or upload.
  await rules({ written_publish_when: 'OVER' });
  const [first, second] = handIn(exam);
  await give('teacher', first!, 62);
  const result = () => as('student')(`GET /written/${exam.id}/result`);
  expect((await result()).published).toBe(false);

  // The exam runs 60 minutes and uploads 10 more, so 71 is the first whole minute after
  // everybody's time.
  now += 71 * MINUTE;
  // The student's own mark is out, but there is no rank yet: the second script could still come in
  // above it.
  expect(await result()).toMatchObject({ published: true, merit: { rank: null } });
  const places = () => as('student')(`GET /exam-events/${exam.id}/leaderboard`);
  expect(await places(), 'one still waits').toMatchObject({
    status: 403,
    message: expect.stringContaining('সব খাতা দেখা শেষ হলে'),
  });
  const { items } = await as('student')('GET /notifications');
  expect(items[0]).toMatchObject({ title: 'খাতা দেখা হয়েছে' });
  await give('teacher', second!, 70);
  // The last mark, 70, completes the list and puts the 62 in second place.
  expect((await result()).merit.rank).toBe(2);
  expect(await places()).toMatchObject({ 0: { score: 70 }, 1: { score: 62 } });
});

test('without a rule nobody sees marks, until they are published or the rule comes', async () => {
  const exam = addWrittenExam(backend.world);
  // With this off, a script that is fully marked stops at CHECKED and waits for the administrator.
  addChecking(backend.world, exam, { publishesAtOnce: false });
  const [first, second] = handIn(exam);
  const admin = as('administrator');
  const path = `/admin/written/${exam.id}`;
  await give('teacher', first!, 62);
  expect(first!.status).toBe('CHECKED');
  expect((await admin(`POST ${path}/publish`, {})).published).toBe(1);
  // The second call finds nothing left to publish, so repeating the request does no harm.
  expect((await admin(`POST ${path}/publish`, {})).published).toBe(0);
  expect(first!.status).toBe('PUBLISHED');
  await give('teacher', second!, 70);
  // The rule also has to reach back: the second script was marked before it came, and no further
  // mark will set it off.
  await admin(`PUT ${path}`, { written_auto_publish: true });
  expect(second!.status).toBe('PUBLISHED');
  expect((await admin(`GET ${path}`)).merit.published, 'others still write').toBe(false);
  // Published by hand, the merit list doesn't wait for those who still write.
  await admin(`POST ${path}/merit-publish`);
  expect((await admin(`GET ${path}`)).merit.published).toBe(true);
});

test('parts that are switched on later reach every script without marks, and then stand', async () => {
  const exam = addWrittenExam(backend.world);
  addChecking(backend.world, exam);
  // Three scripts are handed in, though only two are named; the third stays unmarked and shows up
  // in the counts below.
  const [whole, halved] = handIn(exam, 1);
  const next = `GET /checker/next-script?event_id=${exam.id}`;
  await as('teacher')(next);
  // This script is marked whole before the parts exist, so it must keep its 62 and stay out of
  // them.
  await give('teacher', whole!, 62);
  const parts = (marks: number, enabled = true) =>
    as('administrator')(`PUT /admin/written/${exam.id}/parts`, {
      enabled,
      ...(enabled && { general_marks: marks }),
      general: [idOf('teacher')],
      subjective: [idOf('second teacher')],
    });
  // The whole paper is worth 100, which would leave nothing for the other part.
  expect((await parts(100)).status).toBe(422);
  await parts(40);
  expect((await as('teacher')(next)).script).toMatchObject({ part: { part: 'general' } });
  await give('teacher', halved!, 30, 'general');
  // The total is 2, not 3, because the script marked whole has no parts. Of the general parts one
  // is done and one waits for the teacher; none of the subjective ones is done.
  expect(await as('administrator')(`GET /admin/written/${exam.id}`)).toMatchObject({
    parts: {
      parts: [
        { total: 2, done: 1, people: [{ pending: 1 }] },
        { total: 2, done: 0 },
      ],
    },
  });
  // One mark in a part is enough to fix the worth: neither 50 instead of 40 nor switching off is
  // possible now.
  expect([(await parts(50)).status, (await parts(0, false)).status]).toEqual([409, 409]);
  expect((await parts(40)).status, 'their teachers may still change').toBe(200);
  // 41 would be too much for the general part but fits the remaining 60. Together with the 30 it
  // makes 71.
  await give('second teacher', halved!, 41, 'subjective');
  expect([whole!.awardedMarks, halved!.awardedMarks]).toEqual([62, 71]);
});

test('nobody is told that no teacher gets the scripts where one part has a teacher', async () => {
  // Only the general part ever gets a teacher here; the subjective one is left empty on purpose.
  const source = async (courseId: number | null, ...general: Who[]) => {
    const exam = addWrittenExam(backend.world, { courseId });
    const parts = { enabled: true, general_marks: 40, general: general.map(idOf), subjective: [] };
    const path = `PUT /admin/written/${exam.id}/parts`;
    return (await as('administrator')(path, parts)).script_assign.source;
  };
  expect(await source(null)).toBe('none');
  // Without a course one chosen part is enough to name the exam as the source. In a course with
  // teachers both parts would have to be chosen.
  expect(await source(null, 'teacher')).toBe('exam');
  expect(await source(DEMO_COURSES.free, 'teacher'), 'its teachers take the other part').toBe(
    'course',
  );
});

test('a script that was begun question by question is marked so to its end', async () => {
  const exam = addWrittenExam(backend.world, {}, { questions: [{}, {}] });
  addChecking(backend.world, exam, { by: 'SCRIPT' });
  const [begun] = handIn(exam);
  const open = `GET /checker/submissions/${begun!.id}?claim=1`;
  const { answers } = (await as('teacher')(open)) as unknown as { answers: { id: number }[] };
  const mark = (at: number) =>
    as('teacher')(`POST /checker/answers/${answers[at]!.id}/mark`, { marks: 8 });
  // One of the two answers has its mark before the parts are switched on, so the script is half
  // done at that moment.
  await mark(0);
  await as('administrator')(`PUT /admin/written/${exam.id}/parts`, {
    enabled: true,
    general_marks: 5,
  });
  // It must neither turn to a single total nor be closed to its teacher, or the second answer
  // could not be marked. The two marks of 8 then add up to 16.
  expect(await as('teacher')(open)).toMatchObject({ total_mode: false, readonly: false });
  await mark(1);
  expect(begun).toMatchObject({ status: 'PUBLISHED', awardedMarks: 16 });
});

test('the teachers of the exam take the place of the course’s, and nobody’s scripts are left behind', async () => {
  const { world } = backend;
  const exam = addWrittenExam(world, { courseId: DEMO_COURSES.free });
  addChecking(world, exam, { checkerIds: [], isShared: false });
  // This leaves the course to the first teacher alone, so all five scripts start out with one
  // person.
  teacherOf(world, world.people.find(({ id }) => id === idOf('second teacher'))!).courseIds = [];
  const [first] = handIn(exam, 3);
  const admin = as('administrator');
  const path = `/admin/written/${exam.id}`;
  // Flattens the reply to the source followed by the number of scripts of each person listed.
  const shares = ({ script_assign: { source, people } }: Reply) => [
    source,
    ...people.map(({ scripts }) => scripts),
  ];
  expect(shares(await admin(`GET ${path}`))).toEqual(['course', 5]);
  await as('teacher')(`GET /checker/submissions/${first!.id}?claim=1`);

  // The one falls ill, the other takes over.
  const other = { checker_id: idOf('second teacher') };
  // A single figure after the source means that the first teacher is no longer listed: even the
  // script already opened has passed on.
  expect(shares(await admin(`POST ${path}/assign`, other))).toEqual(['exam', 5]);
  expect(await as('second teacher')(`GET /checker/submissions/${first!.id}?claim=1`)).toMatchObject(
    { status: 200 },
  );
  await as('second teacher')(`POST /checker/submissions/${first!.id}/skip`);

  await admin(`POST ${path}/assign`, { checker_id: idOf('teacher') });
  // Choosing a second teacher is followed by an explicit levelling: five scripts end as 2 and 3.
  // Asked again it moves none, since no more even division exists.
  const shared = await admin(`POST ${path}/redistribute`);
  expect([shared.moved, ...shares(shared)]).toEqual([2, 'exam', 2, 3]);
  expect((await admin(`POST ${path}/redistribute`)).moved).toBe(0);
});

test('a question that is deleted takes its teachers along, and the others get the scripts', async () => {
  const { world } = backend;
  const exam = addWrittenExam(
    world,
    { courseId: DEMO_COURSES.free },
    { questions: [{ prompt: 'ক', marks: 10 }, { prompt: 'খ' }] },
  );
  // The exam was added just before, so its part is the last one.
  const [kept, gone] = world.writtenParts.at(-1)!.questions;
  // The only teacher named for this exam is tied to the question that will go, which makes the
  // question the source at first.
  const questionCheckers = [{ questionId: gone!.id, checkerId: idOf('second teacher') }];
  addChecking(world, exam, { checkerIds: [], questionCheckers });
  handIn(exam);
  const admin = as('administrator');
  const path = `/admin/written/${exam.id}`;
  expect((await admin(`GET ${path}`)).script_assign.source).toBe('question');
  // Deleting is still allowed because no mark has been given in this exam.
  await admin(`DELETE /admin/written/questions/${gone!.id}`);
  expect(await admin(`GET ${path}`)).toMatchObject({
    questions: [{ id: kept!.id }],
    assignments: [],
    script_assign: { source: 'course' },
  });
  // A share left behind would show here as null: the teacher of the course would get no script.
  const next = await as('teacher')(`GET /checker/next-script?event_id=${exam.id}`);
  expect(next.script).not.toBeNull();
});

test('a course’s teachers are chosen once, and exams with their own are counted', async () => {
  const { world } = backend;
  const exam = addWrittenExam(world, { courseId: DEMO_COURSES.free });
  const admin = as('administrator');
  const path = `/admin/courses/${DEMO_COURSES.free}/checkers`;
  const second = { checker_id: idOf('second teacher') };
  // Counted beforehand, as other exams of the course may have teachers of their own already.
  const before = (await admin(`GET ${path}`)) as unknown as { exam_overrides: number };
  expect(await admin(`POST ${path}`, second)).toMatchObject({
    chosen: expect.arrayContaining([second.checker_id]),
  });
  handIn(exam);
  const next = `GET /checker/next-script?event_id=${exam.id}`;
  expect((await as('second teacher')(next)).script).not.toBeNull();
  // Once the exam has its own teacher, the course's teacher is turned away from it, though still
  // chosen for the course.
  await admin(`POST /admin/written/${exam.id}/assign`, { checker_id: idOf('teacher') });
  expect((await as('second teacher')(next)).status).toBe(403);
  // Leaving the course doesn't touch the exam's own choice, so the count is one higher than
  // before.
  expect(await admin(`POST ${path}`, { ...second, remove: true })).toMatchObject({
    chosen: expect.not.arrayContaining([second.checker_id]),
    exam_overrides: before.exam_overrides + 1,
  });
});

test('the mark sheet is Bengali for every spreadsheet, and no name is worked out', async () => {
  const { world } = backend;
  const exam = addWrittenExam(world);
  addChecking(world, exam);
  const [first] = handIn(exam);
  // The name begins like a formula and holds both quotes and a comma, so it needs the apostrophe
  // in front, doubled quotes inside and quotes around it.
  world.people.find(({ id }) => id === idOf('student'))!.name = '=HYPERLINK("https://x"),রাকিব';
  await give('teacher', first!, 62.5);
  const { token } = startSession(world, world.people.find(({ isAdmin }) => isAdmin)!);
  const sheet = await fetch(`${backend.url}/api/admin/written/${exam.id}/export`, {
    headers: { Authorization: `Bearer ${token}` },
  });
  const bytes = new Uint8Array(await sheet.arrayBuffer());
  // Checked on the raw bytes, because TextDecoder drops the byte order mark; the heading below is
  // therefore compared without it.
  expect([...bytes.subarray(0, 3)]).toEqual([0xef, 0xbb, 0xbf]);
  // Every row ends with a line break, the last one too, so an empty text follows the two scripts.
  const [head, best, open, end] = new TextDecoder().decode(bytes).split('\r\n');
  expect(head).toBe('ক্রম,নাম,আইডি,মোবাইল,খাতার অবস্থা,মোট নম্বর,পূর্ণমান,শিক্ষক');
  expect(best).toMatch(
    /^1,"'=HYPERLINK\(""https:\/\/x""\),রাকিব",\d+,\d{5}-\d{6},.*,62.5,100,শাহানা পারভীন$/,
  );
  // The script without marks comes last; its total and teacher stay empty instead of showing 0,
  // while the full marks are still given.
  expect(open).toMatch(/^2,.*,,100,$/);
  expect(end).toBe('');
});
