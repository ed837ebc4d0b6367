/*
 * Runs the course routes against a real backend, as an administrator and as a student. Each test
 * gets a freshly started backend, so what one stores is not there for the next. The tests post
 * through the admin routes and then read the same thing back as a student, which shows that a
 * change takes effect at once and in the form that students get.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { asMap, asRecords, type JsonMap } from '../../src/util/parse';
import { type Backend, startBackend } from '../backend';
import { addExam } from '../exams/exams';
import { asker } from '../testing';
import { DEMO_COURSES } from './demo_courses';

let backend: Backend;
beforeEach(async () => {
  backend = await startBackend();
});
afterEach(() => backend.stop());

const { primary, bank, bankMcq, bankWritten } = DEMO_COURSES;
/**
 * The number is the person who asks: 4 is used for the admin routes, 1 for the student's view.
 */
const ask = (personId: number) => asker<JsonMap>(backend, personId);
/** What a student reads on the course's page. */
const seen = (course = primary) => ask(1)(`GET /courses/${course}`);

it('a routine is stored as it came, and a file only as what it is', async () => {
  const admin = ask(4);
  const put = (sent: JsonMap) =>
    admin(`POST /admin/courses/${primary}/asset`, { slot: 'routine', ...sent });
  // The newline at the end is deliberate: plain text is trimmed on its way in, pasted HTML must
  // come back unchanged.
  const html = '<table><tr><td>শনিবার</td></tr></table>\n';
  expect(await put({ type: 'html', html })).toMatchObject({ status: 200 });
  expect(await admin(`GET /admin/courses/${primary}/asset/routine`)).toMatchObject({ html });
  expect((await seen()).routine_doc).toEqual({ type: 'html', html });

  const data = Buffer.from('%PDF-1.4').toString('base64');
  // Each fails at another step: no data while HTML is stored, so there is no PDF to keep; a type
  // that is not on the image list; text that is empty once trimmed; an unknown kind.
  for (const wrong of [
    { type: 'pdf' },
    { type: 'image', data, mime: 'text/html' },
    { type: 'text', text: ' ' },
    { type: 'video' },
  ]) {
    expect(await put(wrong)).toMatchObject({ status: 422 });
  }
  expect(await put({ type: 'pdf', data, mime: 'application/pdf' })).toMatchObject({ status: 200 });
  // Saved once more it stays, but it is no picture.
  expect(await put({ type: 'pdf' })).toMatchObject({ status: 200 });
  expect(await put({ type: 'image' })).toMatchObject({ status: 422 });
  // Read after the refused image, so this also shows that a refusal leaves the stored PDF in
  // place.
  const file = await fetch(`${backend.url}/api/courses/${primary}/asset/routine`);
  expect(file.headers.get('Content-Type')).toBe('application/pdf');
  expect(await file.text()).toBe('%PDF-1.4');
});

it('students read a correction as soon as it is posted, and only while it is shown', async () => {
  const admin = ask(4);
  const path = `/admin/courses/${primary}/corrections`;
  // Needs a demo exam that belongs to the primary course; without one the test stops at `exam.id`.
  const exam = backend.world.exams.find(({ courseId }) => courseId === primary)!;
  const titles = async () => asRecords((await seen()).corrections).map(({ title }) => title);
  const before = await titles();
  const sent = { title: ' নতুন ', body: '$x$', exam_event_id: exam.id, is_visible: true };
  const made = await admin(`POST ${path}`, sent);
  expect(made).toMatchObject({ title: 'নতুন', exam_title: exam.title, is_visible: true });
  expect(await titles()).toEqual(['নতুন', ...before]);
  // Only the visibility is sent, so the title and the exam must survive a partial change.
  expect(await admin(`POST ${path}/${made.id}`, { is_visible: false })).toMatchObject({
    title: 'নতুন',
    exam_event_id: exam.id,
  });
  expect(await titles()).toEqual(before);
  // Hidden from students, the correction is still the first value that administrators get.
  expect(asMap(Object.values(await admin(`GET ${path}`))[0])).toMatchObject({ id: made.id });
  expect(await admin(`POST ${path}`, { title: 'ক' })).toMatchObject({ status: 422 });
  expect(await admin(`DELETE ${path}/${made.id}`)).toMatchObject({ status: 200 });
  // Deleting twice is not silently accepted: the second attempt finds nothing.
  expect(await admin(`DELETE ${path}/${made.id}`)).toMatchObject({ status: 404 });
});

it('who has one part of a package reads what the package says of its exams', async () => {
  // The exam belongs to the package itself, not to either of its parts, and has no parts of its
  // own.
  const exam = addExam(backend.world, { title: 'প্রিলি ১', courseId: bank, parts: [] });
  const sent = { title: 'ক', body: 'খ', exam_event_id: exam.id };
  await ask(4)(`POST /admin/courses/${bank}/corrections`, sent);
  expect((await seen(bankMcq)).corrections).toMatchObject([{ exam_title: 'প্রিলি ১' }]);
  expect((await seen(bankWritten)).corrections).toEqual([]);
});
