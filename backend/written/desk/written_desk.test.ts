/*
 * Tests the setup of written exams over the real routes, as administrator, teacher and student.
 * Each test has a backend of its own, puts exams and scripts straight into its world, and then
 * acts through requests. Together they follow the move from one total for the whole paper to
 * separate questions, and the rule that marks already given limit later changes.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { DEMO_MOBILES, personByContact, startSession } from '../../accounts/people';
import { type Backend, startBackend } from '../../backend';
import { addChecking } from '../../checking/checkings';
import { addExam, type Exam } from '../../exams/exams';
import { asker } from '../../testing';
import { addScript, addWrittenExam } from '../add_written';

let backend: Backend;
beforeEach(async () => {
  // A new world for each test, so the exams and marks of one can't reach the next.
  backend = await startBackend();
});
afterEach(() => backend.stop());

/** Only what the tests carry on with. */
interface Reply {
  event: { mode: string };
  questions: { id: number; order: number; prompt: string; marks: number; max_pages: number }[];
  paper: { id: number }[];
  exams: { id: number; total_marks: number }[];
  script: { total_mode: boolean; answers: { id: number }[] } | null;
  added: number;
  message: string;
}

/**
 * Reads `backend` when it is called, so it works only inside a test, after `beforeEach` has run.
 */
const idOf = (who: keyof typeof DEMO_MOBILES) =>
  personByContact(backend.world, DEMO_MOBILES[who])!.id;
const as = (who: keyof typeof DEMO_MOBILES) => asker<Reply>(backend, idOf(who));

/**
 * Sends a multipart form, as a browser would. No Content-Type is set, because `fetch` must add it
 * with the boundary it chose. The status is put beside the body so that refusals can be tested
 * too.
 */
async function sendFile(exam: Exam, name: string): Promise<Reply & { status: number }> {
  const admin = backend.world.people.find(({ id }) => id === idOf('administrator'))!;
  const form = new FormData();
  // The content is the same for every name: the route tells the type by the file's name alone.
  form.append('file', new File(['%PDF'], name));
  const reply = await fetch(`${backend.url}/api/admin/written/${exam.id}/paper`, {
    method: 'POST',
    headers: { Authorization: `Bearer ${startSession(backend.world, admin).token}` },
    body: form,
  });
  return { status: reply.status, ...((await reply.json()) as Reply) };
}

/** What a student finds in the list of written exams. */
const listed = async (exam: Exam) =>
  (await as('student')('GET /written')).exams.find(({ id }) => id === exam.id);

test('a PDF is enough: one total of 100, which goes when the questions are typed', async () => {
  const admin = as('administrator');
  const exam = addExam(backend.world, { parts: [] });
  const path = `/admin/written/${exam.id}`;
  // Refused before anything is stored: the next reply lists one paper file, not two.
  expect((await sendFile(exam, 'a.docx')).status).toBe(422);
  // The ending is in capitals on purpose; it has to count as a PDF all the same.
  const record = await sendFile(exam, 'প্রশ্ন.PDF');
  expect(record).toMatchObject({
    event: { mode: 'MCQ' },
    questions: [{ prompt: 'পুরো প্রশ্নপত্র', marks: 100 }],
    paper: [{ kind: 'pdf', name: 'প্রশ্ন.PDF' }],
  });
  // The second file finds a question already there, so the total isn't added again.
  await sendFile(exam, 'b.jpg');
  expect((await admin(`GET ${path}`)).questions).toHaveLength(1);

  // A paper and a question are not enough: students see the exam only once its mode includes
  // writing.
  expect(await listed(exam), 'switched off').toBeUndefined();
  await admin(`PUT ${path}`, { mode: 'WRITTEN' });
  expect(await listed(exam)).toMatchObject({ total_marks: 100 });

  // One line with its own marks, an empty one that must not count, one whose "(খ)" and 3.14 must
  // survive, and one that loses its "২)". Hence three questions, the first worth 12.5 and the
  // others the common 5.
  const text = '১। রচনা লিখুন [১২.৫]\n\n(খ) 3.14 কী?\n২) সারাংশ';
  const bulk = await admin(`POST ${path}/questions/bulk`, { text, marks: 5, max_pages: 2 });
  expect(bulk.added).toBe(3);
  expect(bulk.questions.map(({ prompt, marks }) => [prompt, marks])).toEqual([
    ['রচনা লিখুন', 12.5],
    ['(খ) 3.14 কী?', 5],
    ['সারাংশ', 5],
  ]);
  // Order 1 puts it before the three others. Marks and pages aren't sent, so it gets 0 and 4.
  await admin(`POST ${path}/questions`, { prompt: 'প্রথম', order: 1 });
  // Only the marks are sent; the two pages from the bulk request must still be there below.
  await admin(`PUT /admin/written/questions/${bulk.questions[2]!.id}`, { marks: 7 });
  expect((await admin(`GET ${path}`)).questions).toMatchObject([
    { order: 1, prompt: 'প্রথম', marks: 0, max_pages: 4 },
    { order: 2 },
    { order: 3 },
    { order: 4, prompt: 'সারাংশ', marks: 7, max_pages: 2 },
  ]);
  // 0 + 12.5 + 5 + 7: the total follows the questions, and the 100 of the whole paper is gone.
  expect(await listed(exam)).toMatchObject({ total_marks: 24.5 });
});

test('what was asked later is marked in every script without marks, and marks are never lost', async () => {
  const admin = as('administrator');
  const exam = addWrittenExam(backend.world);
  addChecking(backend.world, exam);
  const submitted = { pages: 1, status: 'SUBMITTED', submittedAt: 1 } as const;
  for (const who of ['student', 'second student'] as const) {
    addScript(backend.world, exam, idOf(who), submitted);
  }
  const next = () => as('teacher')(`GET /checker/next-script?event_id=${exam.id}`);
  // No question has been typed yet, so the teacher is asked for a single total.
  expect((await next()).script).toMatchObject({ total_mode: true });

  const path = `/admin/written/${exam.id}/questions`;
  await admin(`POST ${path}`, { prompt: 'ক', marks: 10 });
  await admin(`POST ${path}`, { prompt: 'খ', marks: 20 });
  // Asked again after the scripts were handed in: the questions added since then must show up as
  // answers to mark.
  const { script } = await next();
  expect(script).toMatchObject({ total_mode: false, answers: [{ mine: true }, { mine: true }] });

  const [first, second] = script!.answers;
  await as('teacher')(`POST /checker/answers/${first!.id}/mark`, { marks: 9 });
  await as('teacher')(`POST /checker/answers/${second!.id}/mark`, { marks: 20 });
  const { questions } = await admin(`GET /admin/written/${exam.id}`);
  const one = `/admin/written/questions/${questions[0]!.id}`;
  // The first answer has 9 marks, so its question can't be worth 8. Exactly 9 is still allowed, as
  // the last line of this test shows.
  expect(await admin(`PUT ${one}`, { marks: 8 })).toMatchObject({
    status: 409,
    message: expect.stringContaining('৯ নম্বর'),
  });
  // Deleting the question would take the 9 marks with it, so that is refused as well.
  expect((await admin(`DELETE ${one}`)).status).toBe(409);
  expect((await admin(`PUT ${one}`, { marks: 9 })).status).toBe(200);
});

test('a whole paper that has marks takes no other question, and no total below them', async () => {
  const admin = as('administrator');
  const exam = addWrittenExam(backend.world);
  addScript(backend.world, exam, idOf('student'), { status: 'PUBLISHED', awardedMarks: 62 });
  const { questions } = await admin(`GET /admin/written/${exam.id}`);
  // Sends the prompt of the whole paper unchanged, so that only the total differs between the
  // calls.
  const total = (marks: number) =>
    admin(`PUT /admin/written/questions/${questions[0]!.id}`, { prompt: 'পুরো প্রশ্নপত্র', marks });
  // 60 is below the 62 already awarded and is refused; 80 leaves room for them.
  expect((await total(60)).status).toBe(409);
  expect((await total(80)).status).toBe(200);
  expect(await listed(exam)).toMatchObject({ total_marks: 80 });
  // A further question would end the single total that the 62 marks belong to.
  const more = await admin(`POST /admin/written/${exam.id}/questions`, { prompt: 'ক' });
  expect(more).toMatchObject({ status: 409, message: expect.stringContaining('পুরো প্রশ্নপত্র') });
});
