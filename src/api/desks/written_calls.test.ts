/*
 * Pins down the method, path and body that the calls for written exams send, and what they make of
 * the reply. Plain calls are rows of a table: the expected request, the call, then optionally a
 * reply and the expected result. The upload and the export stand apart, because a form and raw
 * bytes need checks on the request object itself.
 */
import { expect, test } from 'vitest';
import { scripted, testCalls } from '../scripted';
import { writtenDeskCalls } from './written_calls';

/**
 * With general marks of null the key general_marks is missing from the body, while false and the
 * two empty lists are still sent.
 */
const one = { enabled: false, generalIds: [], generalMarks: null, subjectiveIds: [] };
/**
 * The counterpart with every value filled in: 12.5 goes out as a fraction, between enabled and the
 * id lists.
 */
const two = { enabled: true, generalIds: [3], generalMarks: 12.5, subjectiveIds: [4, 5] };

// biome-ignore format: one call a line
testCalls(writtenDeskCalls, [
  ['GET /admin/written/7', (api) => api.adminWritten(7)],
  ['PUT /admin/written/7 {"mode":"MIXED","upload_deadline":null}', (api) => api.adminWrittenSettings(7, { mode: 'MIXED', upload_deadline: null })],
  ['PUT /admin/written/7/parts {"enabled":false,"general":[],"subjective":[]}', (api) => api.adminWrittenParts(7, one)],
  ['PUT /admin/written/7/parts {"enabled":true,"general_marks":12.5,"general":[3],"subjective":[4,5]}', (api) => api.adminWrittenParts(7, two)],
  ['POST /admin/written/7/assign {"checker_id":3}', (api) => api.adminWrittenAssign(7, 3, false)],
  ['POST /admin/written/7/assign {"checker_id":3,"question_id":9,"remove":true}', (api) => api.adminWrittenAssign(7, 3, true, 9)],
  ['POST /admin/written/7/redistribute', (api) => api.adminWrittenRedistribute(7), { moved: 2 }],
  ['POST /admin/written/7/publish {}', (api) => api.adminWrittenPublish(7), []  , TypeError],
  ['POST /admin/written/7/merit-publish', (api) => api.adminWrittenMeritPublish(7)],

  ['POST /admin/written/7/questions {"prompt":"p"}', (api) => api.adminWrittenAddQuestion(7, { prompt: 'p' })],
  ['POST /admin/written/7/questions/bulk {"count":3}', (api) => api.adminWrittenBulkQuestions(7, { count: 3 })],
  ['PUT /admin/written/questions/9 {"marks":5}', (api) => api.adminWrittenUpdateQuestion(9, { marks: 5 })],
  ['DELETE /admin/written/questions/9', (api) => api.adminWrittenDeleteQuestion(9), [], undefined],
  ['DELETE /admin/written/paper/4', (api) => api.adminWrittenPaperDelete(4)],

  ['GET /admin/written/7/submissions', (api) => api.adminWrittenSubmissions(7)],
  ['POST /admin/written/submissions/2/checker {"checker_id":3}', (api) => api.adminWrittenMoveScript(2, 3)],
  ['POST /admin/written/submissions/2/parts {"round":1,"part":"general","checker_id":3}', (api) => api.adminWrittenScriptParts(2, { round: 1, part: 'general', checkerId: 3 })],
  ['POST /admin/written/submissions/2/parts {"round":2,"checkers":{"general":12,"subjective":15}}', (api) => api.adminWrittenScriptParts(2, { round: 2, checkers: { general: 12, subjective: 15 }, cancel: false })],
  ['POST /admin/written/submissions/2/parts {"round":2,"cancel":true}', (api) => api.adminWrittenScriptParts(2, { round: 2, cancel: true })],

  ['GET /admin/courses/5/checkers', (api) => api.adminCourseCheckers(5)],
  ['POST /admin/courses/5/checkers {"checker_id":3}', (api) => api.adminCourseCheckerToggle(5, 3, false)],
  ['POST /admin/courses/5/checkers {"checker_id":3,"remove":true}', (api) => api.adminCourseCheckerToggle(5, 3, true)],
]);

// The undefined case leaves the options out, so answerKey falls back to false, the role becomes
// null and the form skips that part.
test.each([
  [undefined, ['file']],
  [{ answerKey: true }, ['file', 'role']],
])('a file goes up as a form, with its role only in the answer key: %o', async (how, parts) => {
  const { api, requests } = scripted();
  // A single byte is enough, and it is what the size of 1 below refers to. The upper-case ending
  // shows that the type is found regardless of case.
  await writtenDeskCalls(api).adminWrittenPaperAdd(7, new Uint8Array([1]), 'প্রশ্ন.PDF', how);
  const [request] = requests;
  expect(request).toMatchObject({ method: 'POST', sendLimit: 180_000 });
  const body = request?.body as FormData;
  // The whole list of keys is compared in order, so a role sent for an ordinary question paper
  // would fail here.
  expect([...body.keys()]).toEqual(parts);
  expect(body.get('file')).toMatchObject({ name: 'প্রশ্ন.PDF', type: 'application/pdf', size: 1 });
});

// An empty body must become a zero-length array. The export therefore takes the path that skips
// JSON decoding, and asks the transport for bytes.
test('a mark sheet comes as bytes, also an empty one', async () => {
  const { api, requests } = scripted({ status: 200, body: '' });
  expect(await writtenDeskCalls(api).adminWrittenExport(7)).toEqual(new Uint8Array());
  expect(requests[0]).toMatchObject({ method: 'GET', asBytes: true });
});
