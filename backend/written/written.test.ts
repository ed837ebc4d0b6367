/*
 * Checks written exams over HTTP against a real backend, started afresh for each test. The tests
 * share the backend, a student's token and the time in now, which the backend reads as its own
 * clock, so adding to now lets minutes pass without waiting. Exams are put straight into the
 * world, while students' steps go through call and upload, and the assertions read status codes
 * and replies.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { DEMO_MOBILES, personByContact, startSession } from '../accounts/people';
import { type Backend, startBackend } from '../backend';
import { MINUTE } from '../labels';
import { ask, asker } from '../testing';
import { addPaperFile, addWrittenExam } from './add_written';

let backend: Backend;
let token: string;
let now: number;
beforeEach(async () => {
  backend = await startBackend();
  now = Date.now();
  // The function reads the variable anew at each call; handing over a fixed number would leave
  // later additions to now without effect.
  backend.world.now = () => now;
  token = startSession(backend.world, backend.world.people[0]!).token;
});
afterEach(() => backend.stop());

/** Only what the tests carry on with. */
interface Reply {
  event: { needs_start: boolean; paper_hidden: boolean; closed: boolean; ends_at: string };
  questions: { id: number }[];
  general_pages: { id: number; page_no: number; url: string; quality_flag: string | null }[];
  submission: { status: string; pages_count: number; can_upload: boolean } | null;
  page: { quality_flag: string | null };
}
const call = (request: string) => ask<Reply>(backend, request, undefined, token);

/** The head of a PNG picture of this size: more nobody reads here. */
function photo(width: number, height: number): Uint8Array<ArrayBuffer> {
  // A PNG has its width at byte 16 and its height at byte 20, both big-endian, which is what
  // setUint32 writes by default. 24 bytes therefore just reach the end of the height.
  const bytes = new Uint8Array(24);
  const data = new DataView(bytes.buffer);
  data.setUint32(0, 0x89504e47);
  data.setUint32(16, width);
  data.setUint32(20, height);
  return bytes;
}

/**
 * A questionId of 0 sends no question_id at all, so the photo is offered for the script as a
 * whole.
 */
async function upload(examId: number, { size = 1200, questionId = 0 } = {}) {
  const form = new FormData();
  if (questionId) form.append('question_id', String(questionId));
  // Whatever its sender says that it is.
  form.append('image', new File([photo(size, size)], 'page.html', { type: 'text/html' }));
  // No Content-Type is set here: fetch adds the one for the form itself, with the boundary that
  // the server needs to split it.
  const headers = { Authorization: `Bearer ${token}` };
  const path = `${backend.url}/api/written/${examId}/pages`;
  const reply = await fetch(path, { method: 'POST', headers, body: form });
  return { status: reply.status, ...((await reply.json()) as Reply) };
}

test('the clock is each student’s own, and only a start starts it', async () => {
  const exam = addWrittenExam(backend.world, { durationMins: 30 });
  // Without a paper file paper_hidden would stay false, since there would be nothing to hide.
  addPaperFile(backend.world, exam, { bytes: photo(1, 1) });
  const { id } = exam;
  // The peek leaves no script behind; otherwise the start below would not be the one that counts.
  expect((await call(`GET /written/${id}?peek=1`)).event.needs_start).toBe(true);
  now += 5 * MINUTE;
  const { event } = await call(`POST /written/${id}/start`);
  // Started at minute 5 with 30 minutes to write, the student's time ends at minute 35.
  expect(Date.parse(event.ends_at)).toBe(now + 30 * MINUTE);
  now += 31 * MINUTE;
  const late = await call(`GET /written/${id}?peek=1`);
  // At minute 36 the writing is over but photos are still taken, so the paper is hidden and the
  // exam not yet closed.
  expect(late.event).toMatchObject({ paper_hidden: true, closed: false });
});

test('pages keep their order, their limit and their photo; a script that is in stays', async () => {
  const { id } = addWrittenExam(backend.world, {}, { maxPages: 2 });
  // Before a start there is no script that could take a page.
  expect((await upload(id)).status).toBe(403);
  await call(`POST /written/${id}/start`);
  // A script without pages cannot be handed in.
  expect((await call(`POST /written/${id}/submit`)).status).toBe(422);

  // The queue holds one flaw, so it meets the first photo only. The second is flagged for its 300
  // pixels, and the third goes beyond maxPages.
  backend.world.photoFlaws.push('DARK');
  expect((await upload(id)).page.quality_flag).toBe('DARK');
  expect((await upload(id, { size: 300 })).page.quality_flag).toBe('TINY');
  expect((await upload(id)).status).toBe(422);
  const [first] = (await call(`GET /written/${id}?peek=1`)).general_pages;
  const kept = await fetch(first!.url);
  // The type comes from the bytes: upload called the same photo text/html.
  expect(kept.headers.get('Content-Type')).toBe('image/png');
  expect(new Uint8Array(await kept.arrayBuffer())).toEqual(photo(1200, 1200));

  await call(`DELETE /written/${id}/pages/${first!.id}`);
  expect((await fetch(first!.url)).status).toBe(404);
  const left = await call(`POST /written/${id}/submit`);
  // The page that was second is now number 1, because numbers are places in the row and not kept
  // with the page.
  expect(left.general_pages).toMatchObject([{ page_no: 1, quality_flag: 'TINY' }]);
  expect(left.submission).toMatchObject({ status: 'SUBMITTED', can_upload: false });
  expect((await upload(id)).status).toBe(409);
  expect((await call(`POST /written/${id}/submit`)).status).toBe(200);
});

test('a photo can belong to one question, also once the script has another limit', async () => {
  const { world } = backend;
  // The first question takes one page, whatever the script as a whole may hold; the second keeps
  // the default.
  const questions = [{ maxPages: 1 }, {}];
  const { id } = addWrittenExam(world, {}, { questions, takesWhole: false });
  const [first, second] = (await call(`POST /written/${id}/start`)).questions;
  const limit = (written_max_pages: number) =>
    asker(backend, personByContact(world, DEMO_MOBILES.administrator)!.id)(
      `PUT /admin/written/${id}`,
      { written_max_pages },
    );
  expect(await limit(20)).toMatchObject({ event: { written_max_pages: 20 } });
  expect(await call(`GET /written/${id}?peek=1`)).toMatchObject({ general_max_pages: null });
  // With takesWhole off, a photo that names no question is refused.
  expect((await upload(id)).status).toBe(422);
  expect((await upload(id, { questionId: first!.id })).status).toBe(200);
  expect((await upload(id, { questionId: first!.id })).status).toBe(422);
  await limit(1);
  // The second question has no page yet, but the script already holds its one allowed page.
  expect((await upload(id, { questionId: second!.id })).status).toBe(422);
});

test('what is there when the photos’ time is over hands itself in', async () => {
  const { id } = addWrittenExam(backend.world, { durationMins: 30 }, { graceMins: 10 });
  await call(`POST /written/${id}/start`);
  await upload(id);
  // 30 minutes of writing and 10 of grace end at minute 40. No submit is sent: at minute 41 a mere
  // peek finds the script handed in.
  now += 41 * MINUTE;
  const { event, submission } = await call(`GET /written/${id}?peek=1`);
  expect(event.closed).toBe(true);
  expect(submission?.status).toBe('SUBMITTED');
});

test('another origin may change and delete', async () => {
  // Browsers send this preflight before a DELETE to another origin, and give up if the method is
  // not allowed. The pattern also expects PUT to be named before DELETE.
  const reply = await fetch(`${backend.url}/api/written/1/pages/2`, {
    method: 'OPTIONS',
    headers: { Origin: 'https://localhost', 'Access-Control-Request-Method': 'DELETE' },
  });
  expect(reply.headers.get('Access-Control-Allow-Methods')).toMatch(/PUT.*DELETE/);
});
