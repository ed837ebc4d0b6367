/*
 * Tests what an administrator can do with papers after something went wrong: restore, cancel,
 * extend and permit a retake. Each test sends requests as a student and as person 4, the
 * administrator, to a backend of its own, and checks the replies or the world behind them. Time
 * stands still unless a test sets `passed`, which is how a paper runs out of time without waiting.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { type Backend, startBackend } from '../backend';
import { MINUTE } from '../labels';
import { asker as askerOf } from '../testing';
import { addExam, type Exam } from './exams';

let backend: Backend;
let exam: Exam;
/** The time that has passed since the start, in minutes. */
let passed = 0;
beforeEach(async () => {
  backend = await startBackend();
  const { world } = backend;
  const start = world.now();
  passed = 0;
  // Replaced before the exam is added, so that its window and all later requests go by the same
  // clock.
  world.now = () => start + passed * MINUTE;
  exam = addExam(world);
});
afterEach(() => backend.stop());

/**
 * Refusals are read through this type too; their `status` is matched like any other field.
 */
type Reply = Record<string, unknown> & { items: Record<string, unknown>[]; session_id: number };
const asker = (personId: number) => askerOf<Reply>(backend, personId);

/** A student opens the paper and answers its first question. */
async function write(personId = 1) {
  const student = asker(personId);
  const path = `/exam-events/${exam.id}`;
  const { session_id } = await student(`GET ${path}/questions`);
  const { id, options } = backend.world.questions.find(({ id }) => id === exam.questionIds[0])!;
  const right = options.find(({ isCorrect }) => isCorrect)!.id;
  const answers = [{ question_id: id, chosen_option_id: right }];
  // Saves without handing in, so the attempt stays open until a test submits it or lets its time
  // run out.
  await student(`POST ${path}/autosave`, { answers, marked: [] });
  // The session's id is also the id of the attempt, which is why tests use it in both kinds of
  // path.
  return { id: session_id, path, student, answers };
}

it('makes a paper of what was saved, once, when the time ran out', async () => {
  const admin = asker(4);
  const { id } = await write();
  const restore = () => admin(`POST /admin/exams/${exam.id}/sessions/${id}/restore`, {});
  expect(await restore(), 'still writing').toMatchObject({ status: 409 });
  // One minute more than the ten that the default exam allows; its window is still open.
  passed = 11;
  const register = () => admin(`GET /admin/exams/${exam.id}/sessions`);
  expect(await register()).toMatchObject({
    never_submitted: 1,
    restorable: 1,
    items: [{ id, draft_count: 1, restorable: true, attempt_id: null }],
  });
  // Only the first of ten questions was answered, and rightly, hence 1 of 10.
  expect(await restore()).toMatchObject({ score: 1, total_marks: 10, ranking_finalized: false });
  // The paper now counts as handed in, so there is nothing left to restore.
  expect(await restore()).toMatchObject({ status: 409 });
  expect(await register()).toMatchObject({ submitted: 1, auto_submitted: 1, restorable: 0 });
});

it('gives back a paper that was taken away, and waives what it was taken for', async () => {
  const admin = asker(4);
  const { id, path, student } = await write();
  // Unlike leaving the screen, which is first warned about, a single screenshot cancels the paper
  // at once.
  await student(`POST ${path}/violation`, { kind: 'SCREENSHOT' });
  const results = () => admin(`GET /admin/exams/${exam.id}/attempts`);
  expect(await results()).toMatchObject({ cancelled_count: 1, items: [{ violations: 1 }] });
  // This time the paper was cancelled, not left unsubmitted; the same request undoes that, and its
  // note reaches the student as a notice.
  await admin(`POST /admin/exams/${exam.id}/sessions/${id}/restore`, { note: 'আমাদের ভুল' });
  expect(await results()).toMatchObject({
    cancelled_count: 0,
    items: [{ violations: 0, cancelled: false, score: 1 }],
  });
  expect(backend.world.notices.at(-1)).toMatchObject({ personId: 1, body: 'আমাদের ভুল' });
});

it('takes a paper for cancelled that was cancelled without a reason', async () => {
  const admin = asker(4);
  const { id, path, student, answers } = await write();
  await student(`POST ${path}/submit`, { answers });
  const cancel = `POST /admin/exams/${exam.id}/attempts/${id}/cancel`;
  // The empty reason is the point here: only null means not cancelled, so a check for a truthy
  // reason would miss this paper.
  await admin(cancel, { cancelled: true, reason: '' });
  expect(await student(`GET ${path}/analysis`)).toMatchObject({
    attempt: { cancelled: true, submit_reason_label: 'খাতা বাতিল হয়েছে' },
    stats: { my_rank: '—' },
  });
  expect(await student(`POST ${path}/autosave`, { answers })).toMatchObject({ saved: true });
  await admin(cancel, { cancelled: false });
  expect(await student(`GET ${path}/analysis`)).toMatchObject({ stats: { my_rank: 1 } });
});

it('gives time to one and to all, and moves the end of the exam where it must', async () => {
  const admin = asker(4);
  // Shorter than the ten minutes of the exam, so both papers end with the window, after 8 minutes.
  exam.endsAt = backend.world.now() + 8 * MINUTE;
  const [one, other] = [await write(1), await write(2)];
  const endOf = (id: number) =>
    (backend.world.attempts.find((attempt) => attempt.id === id)!.endsAt - backend.world.now()) /
    MINUTE;
  const own = `POST /admin/exams/${exam.id}/sessions/${one.id}/extend`;
  // Five more minutes take this paper to 13, past the window's end at 8, so the window has to move
  // along.
  expect(await admin(own, { minutes: 5 })).toMatchObject({ window_moved: true });
  expect([endOf(one.id), endOf(other.id)]).toEqual([13, 8]);
  expect(await admin(`POST /admin/exams/${exam.id}/extend`, { minutes: 10 })).toMatchObject({
    sessions_extended: 2,
  });
  // The extension for all adds to what each paper had: 13 becomes 23, and 8 becomes 18.
  expect([endOf(one.id), endOf(other.id)]).toEqual([23, 18]);
  expect(await admin(own, { minutes: 0 })).toMatchObject({ status: 422 });
  await one.student(`POST ${one.path}/submit`, { answers: [] });
  expect(await admin(own, { minutes: 5 }), 'handed in').toMatchObject({ status: 409 });
});

it('lets who has a permission begin anew once, also in place of a lost paper', async () => {
  const admin = asker(4);
  const first = await write();
  // The first paper runs out without being handed in, which makes it the lost one.
  passed = 11;
  const grant = () => admin(`POST /admin/exams/${exam.id}/retakes`, { user_id: 1 });
  await grant();
  // The permission is still unused, so a second one is refused.
  expect(await grant(), 'has one already').toMatchObject({ status: 409 });
  const second = await write();
  expect(second.id).not.toBe(first.id);
  await second.student(`POST ${second.path}/submit`, { answers: second.answers });
  // The register counts the student once, by the new paper; the old one stays listed but is
  // neither missing nor restorable.
  expect(await admin(`GET /admin/exams/${exam.id}/sessions`)).toMatchObject({
    started: 1,
    never_submitted: 0,
    superseded: 1,
    items: [{ id: second.id }, { id: first.id, superseded: true, restorable: false }],
  });
  // Handing in the second paper has used up the permission, so the questions stay closed.
  expect(await second.student(`GET ${second.path}/questions`)).toMatchObject({ status: 403 });
});
