/*
 * Checks how scripts on paper show up beside ticked attempts in results, register, extra time and
 * retakes. Each test starts its own backend, fills its world directly, sends requests as one of
 * the demo people, and then looks at both the reply and the world. The clock is a variable of the
 * test, so time passes only when a test changes it.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { DEMO_MOBILES, personByContact } from '../accounts/people';
import { type Backend, startBackend } from '../backend';
import { HOUR, MINUTE } from '../labels';
import { asker } from '../testing';
import { addPages, addScript, addWrittenExam, addWrittenPart } from '../written/add_written';
import { timesOf } from '../written/scripts';
import { addExam, type Exam } from './exams';

let backend: Backend;
let now: number;
beforeEach(async () => {
  backend = await startBackend();
  // Cut to the full minute, so that the moments the tests work out from it are whole minutes too.
  now = Math.floor(Date.now() / MINUTE) * MINUTE;
  // Reads the variable at each call, so a later change to now moves the backend's clock as well.
  backend.world.now = () => now;
});
afterEach(() => backend.stop());

/** Only what the tests carry on with. */
interface Reply {
  items: { id: number; name: string; user_id: number }[];
}
const as = (who: keyof typeof DEMO_MOBILES) =>
  asker<Reply>(backend, personByContact(backend.world, DEMO_MOBILES[who])!.id);

const scriptOf = (exam: Exam, student: number) =>
  backend.world.scripts.find(({ examId, personId }) => examId === exam.id && personId === student)!;

/** How many minutes these students still write. */
const minutesLeft = (exam: Exam, ...students: number[]) => {
  // Fails when the exam has no written part. The minutes go below 0 once a script's time is over.
  const part = backend.world.writtenParts.find(({ examId }) => examId === exam.id)!;
  return students.map((id) => (timesOf(exam, part, scriptOf(exam, id)).endsAt - now) / MINUTE);
};

test('who sat a written exam is among its results, in its register and in its count', async () => {
  const { world } = backend;
  const exam = addWrittenExam(world, { endsAt: now + HOUR });
  // Begun 50 minutes ago and handed in 5 minutes ago, which gives the 45 minutes expected as
  // duration label.
  const startedAt = now - 50 * MINUTE;
  const submitted = { startedAt, status: 'SUBMITTED', submittedAt: now - 5 * MINUTE } as const;
  addScript(world, exam, 1, submitted);
  addScript(world, exam, 2, { ...submitted, status: 'PUBLISHED', awardedMarks: 62.5 });
  // Never handed in by the student, but the time is long over and there is a page, so it is
  // expected as handed in automatically.
  addScript(world, exam, 6, { startedAt: now - 2 * HOUR, pages: 1 });
  // Still writing: student 7 belongs in the register but not among the results, hence 4 started
  // against 3 participants.
  addScript(world, exam, 7, { startedAt });
  const admin = as('administrator');
  // Two scripts have no marks yet, so the average rests on 62.5 alone. They stand below the marked
  // one, and 62.5 percent is rounded up to 63.
  expect(await admin(`GET /admin/exams/${exam.id}/attempts`)).toMatchObject({
    participants: 3,
    top_score: 62.5,
    avg_score: 62.5,
    auto_submitted_count: 1,
    cancelled_count: 0,
    items: [
      { position: 1, user_id: 2, attempt_id: null, score: 62.5, total_marks: 100, percent: 63 },
      { position: 2, user_id: 1, attempt_id: null, score: '—', duration_label: '৪৫ মিনিট' },
      { position: 3, user_id: 6, auto_submitted: true },
    ],
  });
  const register = await admin(`GET /admin/exams/${exam.id}/sessions`);
  expect(register).toMatchObject({
    started: 4,
    submitted: 3,
    auto_submitted: 1,
    never_submitted: 1,
    restorable: 0,
    superseded: 0,
  });
  // The register runs backwards through scripts 1, 2, 6 and 7, which puts student 7 at index 0 and
  // student 2 at index 2.
  expect(register.items[0]).toMatchObject({ user_id: 7, submitted: false, attempt_id: null });
  expect(register.items[2]).toMatchObject({ user_id: 2, submitted: true, attempt_id: null });
  const exams = await admin('GET /admin/exams?written=1');
  expect(Object.values(exams)).toContainEqual(
    expect.objectContaining({ id: exam.id, attempts_count: 3 }),
  );
});

test('who ticks and writes in one exam counts once', async () => {
  const { world } = backend;
  const exam = addExam(world);
  addWrittenPart(world, exam);
  const student = as('student');
  await student(`GET /exam-events/${exam.id}/questions`);
  // An empty sheet is enough to have taken part by ticking.
  await student(`POST /exam-events/${exam.id}/submit`, { answers: [] });
  // Student 1 now has a ticked paper and a script, student 2 a script only.
  for (const id of [1, 2]) addScript(world, exam, id, { status: 'SUBMITTED', submittedAt: now });
  const admin = as('administrator');
  // The total tells which paper a row comes from: 10 for the ticked questions, 100 for the script.
  expect(await admin(`GET /admin/exams/${exam.id}/attempts`)).toMatchObject({
    participants: 2,
    items: [
      { user_id: 1, attempt_id: expect.any(Number), total_marks: 10 },
      { user_id: 2, attempt_id: null, total_marks: 100 },
    ],
  });
  const register = await admin(`GET /admin/exams/${exam.id}/sessions`);
  expect(register).toMatchObject({ started: 2, submitted: 2, never_submitted: 0 });
  // The register keeps every sitting as a row of its own, so two people make three rows.
  expect(register.items).toHaveLength(3);
});

test.each([true, false])(
  'more time for one who writes reaches nobody else (own clock: %s)',
  async (personalClock) => {
    const { world } = backend;
    const exam = addWrittenExam(world, { endsAt: now + 20 * MINUTE }, { personalClock });
    for (const id of [1, 2]) addScript(world, exam, id, { startedAt: now - 10 * MINUTE });
    const admin = as('administrator');
    const path = `/admin/exams/${exam.id}/sessions`;
    const { items } = await admin(`GET ${path}`);
    const { id } = items.find(({ user_id }) => user_id === 1)!;
    // A deep copy, to show later that more time for a script leaves the stored attempts alone.
    const attempts = structuredClone(world.attempts);
    const more = () => admin(`POST ${path}/${id}/extend`, { minutes: 15 });
    // 20 minutes were left, and 15 more reach past the exam's end, so that end has to move too.
    expect(await more()).toMatchObject({ status: 200, window_moved: true });
    expect(minutesLeft(exam, 1, 2)).toEqual([35, 20]);
    expect(exam.endsAt).toBe(now + 35 * MINUTE);
    // The ends at 35 and 20 minutes are now 5 and 20 minutes past. Student 1 gets a full 15 from
    // now, while student 2 stays at -20 although the exam's end moves again.
    now += 40 * MINUTE;
    await more();
    expect(minutesLeft(exam, 1, 2), 'it runs again from now on').toEqual([15, -20]);
    expect(world.attempts).toEqual(attempts);
    addPages(world, scriptOf(exam, 1), 1);
    await as('student')(`POST /written/${exam.id}/submit`);
    // Once the script is handed in, the same request is refused, even though the renewed time
    // still runs.
    expect((await more()).status).toBe(409);
  },
);

test('more time for the whole exam reaches all who write, and their photos', async () => {
  const { world } = backend;
  const endsAt = now + 60 * MINUTE;
  const all = async (personalClock: boolean) => {
    const part = { personalClock, uploadDeadline: endsAt + 5 * MINUTE };
    // With a clock of their own, student 1 has 20 of 30 minutes left and 25 more make 45. With the
    // shared end it is 60 and 25, so 85.
    const exam = addWrittenExam(world, { endsAt, durationMins: 30 }, part);
    addScript(world, exam, 1, { startedAt: now - 10 * MINUTE });
    // Already handed in, so this one must not be counted among the extended.
    addScript(world, exam, 2, { status: 'SUBMITTED', submittedAt: now });
    const extended = await as('administrator')(`POST /admin/exams/${exam.id}/extend`, {
      minutes: 25,
    });
    expect(extended).toMatchObject({ sessions_extended: 1 });
    // The photos were due 5 minutes after the end, and the 25 minutes are added to that.
    expect(world.writtenParts.at(-1)!.uploadDeadline).toBe(endsAt + 30 * MINUTE);
    return exam;
  };
  expect(minutesLeft(await all(true), 1)).toEqual([45]);
  const shared = await all(false);
  expect(minutesLeft(shared, 1)).toEqual([85]);
  // Moved by hand, past the routes: if the extension had stored a fixed end on the script, it
  // would stay at 85 minutes instead of following to 90.
  shared.endsAt += 5 * MINUTE;
  expect(minutesLeft(shared, 1), 'the exam’s end is still theirs').toEqual([90]);
});

test('nobody is promised to write an exam on paper once more', async () => {
  const exam = addWrittenExam(backend.world);
  // Counted beforehand, because the refusal must come before any notice goes out.
  const before = backend.world.notices.length;
  const grant = { user_id: 1 };
  expect(await as('administrator')(`POST /admin/exams/${exam.id}/retakes`, grant)).toMatchObject({
    status: 409,
  });
  expect(backend.world.notices).toHaveLength(before);
});
