/*
 * Checks the requests for written exams and how their replies are read. The table covers the plain
 * calls, among them a missing exams field that reads as an empty list and one of the wrong shape
 * that ends in TypeError. The page upload has a test of its own, because its body is a form and
 * not JSON text.
 */
import { expect, test } from 'vitest';
import { scripted, testCalls } from './scripted';
import { writtenCalls } from './written_calls';

// biome-ignore format: one call a line
testCalls(writtenCalls, [
  ['GET /written', (api) => api.writtenExams(), { exams: [{ id: 7 }] }, [{ id: 7 }]],
  ['GET /written', (api) => api.writtenExams(), {}, []],
  ['GET /written', (api) => api.writtenExams(), { exams: {} }, TypeError],
  ['GET /written/7?peek=1', (api) => api.writtenExam(7)],
  ['POST /written/7/start', (api) => api.writtenStart(7)],
  ['POST /written/7/submit', (api) => api.writtenSubmit(7), [], TypeError],
  ['DELETE /written/7/pages/9', (api) => api.writtenRemovePage(7, 9)],
  ['GET /written/7/result', (api) => api.writtenResult(7)],
]);

// The name 'a.jpg' gives image/jpeg, while 'scan' has no ending to go by and gets
// application/octet-stream. A null question must leave question_id out of the form altogether.
test.each([
  [5, 'a.jpg', ['question_id', 'image'], 'image/jpeg'],
  [null, 'scan', ['image'], 'application/octet-stream'],
])('a page for question %s goes up as a form', async (questionId, name, parts, type) => {
  const { api, requests } = scripted({ json: { page: {} } });
  const onProgress = () => {};
  const photo = new Uint8Array([1, 2, 3]);
  await writtenCalls(api).writtenUploadPage(7, questionId, photo, name, onProgress);
  const [request] = requests;
  // Functions are compared by identity, so onProgress has to reach the transport as it is, not
  // wrapped in another function.
  expect(request).toMatchObject({ method: 'POST', sendLimit: 180_000, onProgress });
  const body = request?.body as FormData;
  expect([...body.keys()]).toEqual(parts);
  const image = body.get('image') as File;
  expect([image.name, image.type, image.size]).toEqual([name, type, 3]);
});
