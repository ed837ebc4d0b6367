/*
 * Plays out the checking of written scripts over HTTP, with teachers, an administrator and
 * students each asking under their own account. The tests set up an exam with `examWith`, send the
 * requests of several people in turn, and compare what each of them gets to see; the last test
 * uses the demo records instead. The world is also touched directly, to prepare what no request
 * sets up and to read what a reply doesn't show. Requests build on each other: a script taken,
 * marked or given back by one call decides the answer to the next, so their order within a test
 * matters.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { DEMO_MOBILES, personByContact } from '../accounts/people';
import { type Backend, startBackend } from '../backend';
import { MINUTE } from '../labels';
import { asker } from '../testing';
import { addScript, addWrittenExam } from '../written/add_written';
import { addChecking } from './checkings';

let backend: Backend;
let now: number;
beforeEach(async () => {
  backend = await startBackend();
  now = Date.now();
  // The server reads its time through this closure, so a test lets time pass for it by adding to
  // `now`, without waiting.
  backend.world.now = () => now;
});
afterEach(() => backend.stop());

/** Only what the tests carry on with. */
interface Reply {
  script: ScriptRecord | null;
  answer: { id: number; question: { order: number }; submission_id: number } | null;
  submission: { id: number };
  pages: { id: number; annotations: unknown; ink_by: number[] }[];
  scripts: Record<string, unknown>[];
  marks: { awarded_marks: number };
  published: boolean;
}
interface ScriptRecord extends Pick<Reply, 'submission' | 'pages'> {
  part?: object;
  manual_total: number | null;
  answers: { id: number; mine: boolean }[];
}

/**
 * This and `as` read `backend` when they are called, not when they are defined, because every test
 * has another one. The person must be among the demo records, or the lookup fails here.
 */
const idOf = (who: keyof typeof DEMO_MOBILES) =>
  personByContact(backend.world, DEMO_MOBILES[who])!.id;
const as = (who: keyof typeof DEMO_MOBILES) => asker<Reply>(backend, idOf(who));

/**
 * The type of these settings is not exported by its module, so it is read off the function's third
 * parameter.
 */
type Own = Parameters<typeof addChecking>[2];

/** An exam of its own, with scripts of the two demo students. */
function examWith(checking: Own, part: Parameters<typeof addWrittenExam>[2] = {}) {
  const { world } = backend;
  const exam = addWrittenExam(world, {}, part);
  addChecking(world, exam, checking);
  const scripts = ['student', 'second student'] as const;
  // The second student hands in a millisecond after the first. That fixes the order of the queue,
  // and the tests rely on `first` being offered before `second`.
  const [first, second] = scripts.map((who, index) =>
    addScript(world, exam, idOf(who), { pages: 2, status: 'SUBMITTED', submittedAt: now + index }),
  );
  return { exam, first: first!, second: second! };
}

test('no script is with two teachers, and what is given back goes to the other', async () => {
  const { exam, first, second } = examWith({});
  const [ask, other] = [as('teacher'), as('second teacher')];
  const next = `GET /checker/next-script?event_id=${exam.id}`;
  expect((await ask(next)).script?.submission.id).toBe(first.id);
  expect((await other(next)).script?.submission.id).toBe(second.id);
  // Asking again doesn't move on to another script: a teacher gets back the one already taken
  // until it is marked or given back.
  expect((await ask(next)).script?.submission.id, 'still the own one').toBe(first.id);
  const claim = await other(`GET /checker/submissions/${first.id}?claim=1`);
  expect(claim).toMatchObject({ status: 409, message: expect.stringContaining('শাহানা') });
  // The total itself would be accepted, so the 409 below comes from the script being with somebody
  // else. Ink is held back in the same way.
  const total = { total: 50, seconds: 3, next: true };
  const marks = `POST /checker/submissions/${first.id}/marks`;
  expect((await other(marks, total)).status).toBe(409);
  const [page] = backend.world.scriptPages.filter(({ scriptId }) => scriptId === first.id);
  const ink = `PUT /checker/pages/${page!.id}/annotations`;
  expect((await other(ink, { strokes: [] })).status).toBe(409);

  // Skipping a script that is with another teacher doesn't free it. As the own one is left out by
  // `skip`, nothing remains for this teacher, and the reply is null.
  await other(`POST /checker/submissions/${first.id}/skip`);
  expect((await other(`${next}&skip=${second.id}`)).script, 'not the other’s to give').toBeNull();
  await ask(`POST /checker/submissions/${first.id}/skip`);
  expect((await other(`${next}&skip=${second.id}`)).script?.submission.id).toBe(first.id);

  // A script doesn't stay taken for good: after 31 minutes without a request from its holder it is
  // offered to others again.
  now += 31 * MINUTE;
  expect((await ask(next)).script?.submission.id, 'its teacher is gone').toBe(first.id);
});

test('who only looks at a script shuts nobody out of it', async () => {
  const { exam, first } = examWith({
    generalMarks: 40,
    partCheckerIds: { general: [idOf('teacher')], subjective: [idOf('second teacher')] },
  });
  const [ask, other, admin] = [as('teacher'), as('second teacher'), as('administrator')];
  const open = `GET /checker/submissions/${first.id}?claim=1`;
  const marks = `POST /checker/submissions/${first.id}/marks`;
  const given = { seconds: 1, next: false, round: 1 };
  await ask(marks, { ...given, part: 'general', total: 30 });
  // The general part has its mark already, so this opening is a mere look, even with claim=1. The
  // subjective examiner must still get in afterwards.
  expect(await ask(open)).toMatchObject({ status: 200, manual_total: 30 });
  const stats = `GET /checker/events/${exam.id}/stats`;
  // Both scripts still lack their subjective mark. Neither the finished general part nor the look
  // at it lowers the count.
  expect(await other(stats)).toMatchObject({ scripts_pending: 2 });
  expect((await other(open)).status).toBe(200);
  // The subjective examiner has work left on this script, so that opening did take it, and the
  // same look that went through before is refused.
  expect((await ask(open)).status, 'now it is taken').toBe(409);
  await other(marks, { ...given, part: 'subjective', total: 50 });

  // An administrator looks, the second examiner comes, and so does the administrator's ink before that.
  expect((await admin(open)).status).toBe(200);
  const page = backend.world.scriptPages.find(({ scriptId }) => scriptId === first.id)!;
  const ink = { strokes: [{ p: [0, 0, 1, 1], a: idOf('administrator') }] };
  expect((await admin(`PUT /checker/pages/${page.id}/annotations`, ink)).status).toBe(200);
  const second = { round: 2, checkers: { general: idOf('second teacher') } };
  // Sends only the general part out for a second look, to a teacher who had the subjective part in
  // the first round.
  await admin(`POST /admin/written/submissions/${first.id}/parts`, second);
  expect((await ask(open)).status, 'the first examiner').toBe(200);
  expect(await other(open)).toMatchObject({ status: 200, part: { part: 'general', round: 2 } });
});

test('a total is out at once, with the ink that arrives after it', async () => {
  const { exam, first, second } = examWith({});
  const ask = as('teacher');
  const next = await ask(`GET /checker/next-script?event_id=${exam.id}`);
  const marks = `POST /checker/submissions/${first.id}/marks`;
  // Above the full marks, below zero, text instead of a number, and no total at all: each is
  // refused, and the script stays with the teacher, so the valid total afterwards goes through.
  for (const total of [101, -1, '50', null]) {
    expect((await ask(marks, { total, seconds: 1, next: true })).status).toBe(422);
  }
  // Half marks are allowed. With `next` set, the reply to the mark already brings the following
  // script, which saves a request.
  const reply = await ask(marks, { total: 62.5, seconds: 90, next: true });
  expect(reply.script?.submission.id).toBe(second.id);

  // This page belongs to the script just marked, not to the one that came with the reply. It is
  // published by now, and its ink must still reach the student.
  const page = next.script!.pages[0]!.id;
  const strokes = [{ c: '#E53935', p: [0, 0, 1, 1] }];
  const texts = [{ k: 'm', s: '১৮', a: idOf('teacher') }];
  await ask(`PUT /checker/pages/${page}/annotations`, { strokes, texts });
  // The second save doesn't mention texts, and they stay. A kind of ink that is absent from the
  // request is kept; an empty list would be needed to erase it.
  await ask(`PUT /checker/pages/${page}/annotations`, { strokes });
  const result = await as('student')(`GET /written/${exam.id}/result`);
  expect(result).toMatchObject({ published: true, marks: { awarded_marks: 62.5 } });
  expect(result.pages[0]).toMatchObject({
    annotations: { v: 1, strokes, texts },
    ink_by: [idOf('teacher')],
  });
  expect((await as('student')(`GET /checker/submissions/${first.id}`)).status).toBe(403);
});

test('ink under another name stays, and who gave no mark draws on nothing that is finished', async () => {
  const { first } = examWith({});
  const [ask, other] = [as('teacher'), as('second teacher')];
  const page = backend.world.scriptPages.find(({ scriptId }) => scriptId === first.id)!;
  const ink = `PUT /checker/pages/${page.id}/annotations`;
  // The author's id in `a` decides whose ink a stroke is. One without it belongs to nobody in
  // particular.
  const by = (who: keyof typeof DEMO_MOBILES, x: number) => ({ p: [x, 0], a: idOf(who) });
  const [mine, theirs, nobodys] = [by('teacher', 1), by('second teacher', 2), { p: [3, 0] }];
  await ask(ink, { strokes: [mine, nobodys] });
  await other(ink, { strokes: [theirs, nobodys] });
  // A save replaces the sender's own strokes and the unsigned ones. The second list lacked `mine`,
  // which stays nevertheless, and the unsigned stroke that both have sent is there once.
  expect(page.annotations?.strokes).toEqual([mine, theirs, nobodys]);
  // A page that is older than what the other one has erased.
  await other(ink, { strokes: [] });
  await ask(ink, { strokes: [mine, theirs] });
  // The first teacher's copy still has the stroke that its author has erased. Strokes under
  // another name are not taken over from a request, so it doesn't come back.
  expect(page.annotations?.strokes).toEqual([mine]);

  const total = { total: 50, seconds: 3, next: false };
  await other(`POST /checker/submissions/${first.id}/marks`, total);
  // The total has finished the script. From now on the teacher who gave it may still change the
  // ink, and the other is refused, though ink of theirs is on the page.
  expect((await ask(ink, { strokes: [] })).status).toBe(403);
  expect((await other(ink, { strokes: [theirs] })).status).toBe(200);
  // Everybody is listed once, however often they have saved, in the order of their first save.
  expect(page.inkBy).toEqual([idOf('teacher'), idOf('second teacher')]);
});

test('two parts, and then a second examiner whose mark is the last word', async () => {
  const { exam, first } = examWith({
    generalMarks: 40,
    partCheckerIds: { general: [idOf('teacher')], subjective: [idOf('second teacher')] },
    secondCheckerId: idOf('administrator'),
  });
  const open = `GET /checker/submissions/${first.id}?claim=1`;
  const marks = `POST /checker/submissions/${first.id}/marks`;
  const given = { seconds: 1, next: false, round: 1 };
  const [ask, other, admin] = [as('teacher'), as('second teacher'), as('administrator')];
  // The maximum is that of the part, not of the paper: 40 for the general one, and what is left of
  // the paper's marks for the subjective one.
  expect(await ask(open)).toMatchObject({ part: { part: 'general', round: 1 }, total_max: 40 });
  expect((await ask(marks, { ...given, part: 'subjective', total: 50 })).status).toBe(403);
  await ask(marks, { ...given, part: 'general', total: 30 });
  expect(await ask(open), 'the own mark can still be changed').toMatchObject({ manual_total: 30 });
  await ask(`POST /checker/submissions/${first.id}/skip`);
  await other(marks, { ...given, part: 'subjective', total: 50 });
  // Both parts have their marks now, which hands the script on to the second examiner. The first
  // one can read it but no longer change the mark.
  expect(await ask(open)).toMatchObject({ readonly: true, total_mode: true });
  await ask(`POST /checker/submissions/${first.id}/skip`);
  const student = as('student');
  // Marks that are complete after the first round stay hidden from the student as long as a second
  // examiner has yet to look.
  expect((await student(`GET /written/${exam.id}/result`)).published).toBe(false);

  // The second examiner starts from the first mark: 30 is already filled in as the total, and
  // shown along with who gave it.
  expect(await admin(open)).toMatchObject({
    part: { part: 'general', round: 2, first_marks: 30, first_by: 'শাহানা পারভীন' },
    manual_total: 30,
  });
  // `round` stands after the spread, so 2 replaces the 1 in `given`. The second round's 28 and 50
  // make 78; the first round's 30 and 50 would have made 80.
  await admin(marks, { ...given, round: 2, part: 'general', total: 28 });
  await admin(marks, { ...given, round: 2, part: 'subjective', total: 50 });
  expect(await student(`GET /written/${exam.id}/result`)).toMatchObject({
    marks: { awarded_marks: 78 },
  });
});

test('answers come one by one, by question, and what was passed over comes last', async () => {
  const { exam, first, second } = examWith({ by: 'ANSWER' }, { questions: [{}, {}] });
  const ask = as('teacher');
  // The exam was added last, so its written part is the last in the list. The second question is
  // asked for, to show that the queue keeps to the question and doesn't start with the first.
  const question = backend.world.writtenParts.at(-1)!.questions[1]!.id;
  const next = `GET /checker/next?event_id=${exam.id}&question_id=${question}`;
  const one = (await ask(next)).answer!;
  expect(one).toMatchObject({ submission_id: first.id, question: { order: 2 } });
  await ask(`POST /checker/answers/${one.id}/skip`);
  const other = (await ask(next)).answer!;
  expect(other.submission_id).toBe(second.id);
  const mark = { marks: 7.5, seconds: 4, next: true, question_id: question };
  // Nobody else has taken the skipped answer, so it comes round again once no fresh one of this
  // question is left.
  const last = (await ask(`POST /checker/answers/${other.id}/mark`, mark)).answer!;
  expect(last.id).toBe(one.id);
  const none = await ask(`POST /checker/answers/${last.id}/mark`, mark);
  // Two scripts with two questions make four answers. Both to the second question are checked, and
  // the two to the first still wait, but the queue of this question is empty.
  expect(none).toMatchObject({ answer: null, stats: { checked: 2, pending: 2, total: 4 } });
});

test('a whole script gets a mark for each own question, all or none', async () => {
  const { exam, first } = examWith({ by: 'SCRIPT', checkerIds: [] }, { questions: [{}, {}] });
  const [own, foreign] = backend.world.writtenParts.at(-1)!.questions;
  // The ids of the questions are known only after the exam has been added, so the teachers are
  // assigned here, before the first request asks whose answers these are.
  backend.world.checkings
    .at(-1)!
    .questionCheckers.push(
      { questionId: own!.id, checkerId: idOf('teacher') },
      { questionId: foreign!.id, checkerId: idOf('second teacher') },
    );
  const ask = as('teacher');
  const { answers } = (await ask(`GET /checker/next-script?event_id=${exam.id}`)).script!;
  expect(answers.map(({ mine }) => mine)).toEqual([true, false]);
  const send = (teacher: typeof ask, ...ids: number[]) =>
    teacher(`POST /checker/submissions/${first.id}/marks`, {
      items: ids.map((answer_id) => ({ answer_id, marks: 8, comment: '' })),
      seconds: 10,
      next: false,
    });
  const [mine, others] = answers.map(({ id }) => id) as [number, number];
  expect((await send(ask, mine, others)).status).toBe(403);
  // One answer of another teacher in the list refuses the whole request. The own answer, which
  // alone would have been fine, has no mark either.
  expect(backend.world.pieces.find(({ id }) => id === mine)?.marks).toBeNull();
  await send(ask, mine);
  // One of two answers is marked, so the script is under way. The other teacher's mark completes
  // it: 8 + 8 = 16, and it is published at once.
  expect(first.status).toBe('CHECKING');
  await send(as('second teacher'), others);
  expect(first).toMatchObject({ status: 'PUBLISHED', awardedMarks: 16 });
});

test('a returned script waits for its student, who hands it in again', async () => {
  const { exam, first, second } = examWith({});
  const ask = as('teacher');
  const back = `POST /checker/submissions/${first.id}/return`;
  // A reason of nothing but spaces counts as none; the student has to learn what is wrong.
  expect((await ask(back, { reason: ' ' })).status).toBe(422);
  await ask(back, { reason: 'ঝাপসা' });
  const next = `GET /checker/next-script?event_id=${exam.id}&skip=${second.id}`;
  expect((await ask(next)).script).toBeNull();
  // Leaving the queue is not enough: opening it by its id is refused too while the student has it.
  expect((await ask(`GET /checker/submissions/${first.id}?claim=1`)).status).toBe(409);
  const student = as('student');
  expect(await student(`GET /written/${exam.id}?peek=1`)).toMatchObject({
    submission: { returned_reason: 'ঝাপসা', can_upload: true },
  });
  // The bell says why, and leads there.
  const news = { body: `${exam.title}: ঝাপসা`, written_exam_id: exam.id };
  expect(await student('GET /notifications')).toMatchObject({
    items: expect.arrayContaining([expect.objectContaining(news)]),
  });
  await student(`POST /written/${exam.id}/submit`);
  // It comes back under the same id. `next` still leaves the second script out, so it can't be
  // offered by mistake.
  expect((await ask(next)).script?.submission.id).toBe(first.id);
});

test('scripts that are shared out are each one teacher’s', async () => {
  const { exam, first } = examWith({ isShared: false });
  const [ask, other] = [as('teacher'), as('second teacher')];
  const stats = `GET /checker/events/${exam.id}/stats`;
  // Two scripts between two teachers are one each, and what is pending counts only the asker's
  // own: 1, where a shared exam would give 2.
  expect(await ask(stats)).toMatchObject({ mine: { scripts: 1, pending: 1 }, scripts_pending: 1 });
  expect(await other(stats)).toMatchObject({ mine: { scripts: 1, pending: 1 } });
  const { scripts } = await ask(`GET /checker/events/${exam.id}/scripts`);
  // The list shows the whole exam, the other teacher's script included, unlike the counts above.
  expect(scripts.map(({ open }) => open)).toEqual([true, true]);
  expect(scripts[0]).toMatchObject({ id: first.id, assigned_name: expect.any(String) });
});

test('the demo teacher finds scripts of every kind', async () => {
  const ask = as('teacher');
  const { courses } = (await ask('GET /checker/courses')) as unknown as { courses: object[] };
  // The first row, without an id, stands for exams that belong to no course. The request below
  // asks for those with course_id=none.
  expect(courses).toEqual([
    expect.not.objectContaining({ id: expect.anything() }),
    expect.objectContaining({ id: expect.any(Number), exams: 2, scripts_pending: 10 }),
  ]);
  const queue = await ask('GET /checker/queue?course_id=none');
  const { events } = queue as unknown as { events: { event_id: number; title: string }[] };
  const kinds = await Promise.all(
    events.map(async ({ event_id }) => {
      const next = `GET /checker/next-script?event_id=${event_id}`;
      const { script } = await ask(next);
      // A script without a part is checked whole. Where nothing waits for this teacher the result
      // is null, which the checks below pass over.
      return script && (script.part ?? 'whole');
    }),
  );
  expect(kinds).toContainEqual(expect.objectContaining({ part: 'general', round: 1 }));
  // This one is left by `addSecondRound` in the demo records, where the other teacher gave the
  // first mark.
  expect(kinds).toContainEqual(expect.objectContaining({ part: 'all', round: 2 }));
  expect(await ask('GET /checker/me')).toMatchObject({ teacher: { name: 'শাহানা পারভীন' } });
  expect((await as('student')('GET /checker/me')).status).toBe(403);
});
