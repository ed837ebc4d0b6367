/*
 * Pins down the method, address and body that the question bank's calls produce, and for some rows
 * what they make of a reply. A row holds the expected request, the call and, optionally, the
 * scripted reply with the expected result or error. The fixtures feed the calls that take many
 * fields: sparse ones show what drops out of a request, filled ones show the names and order of
 * the fields and that text is trimmed.
 */
import { testCalls } from '../scripted';
import { questionsCalls } from './questions_calls';

/**
 * Spread together with `nowhere` into one commit. The blank subject trims to an empty string,
 * turns into null and is left out, like the null topic id, so the body is only
 * `{"questions":[],"difficulty":"HARD"}`. The empty list still goes out.
 */
const nothing = { questions: [], topicId: null, subject: ' ', topic: '', difficulty: 'HARD' };
/**
 * The other half of the sparse commit: none of these three fields may show up in the body.
 */
const nowhere = { sourceExam: ' ', sourceYear: null, examEventId: null };
/**
 * With `there` it fills every field of a commit; `' s '` and `' t '` must arrive as `s` and `t`.
 */
const all = { questions: [{ stem: 'q' }], topicId: 3, subject: ' s ', topic: ' t ' };
/**
 * Here `' b '` is sent as `"source_exam":"b"`, while the year and the exam id stay numbers.
 */
const there = { difficulty: 'EASY', sourceExam: ' b ', sourceYear: 2024, examEventId: 9 };

/**
 * A filter that narrows nothing: null and blank fields alike stay out of the query, so page 1 asks
 * for just `page=1&per_page=20`.
 */
const any = { subjectId: null, topicId: null, search: '  ', difficulty: null, tag: ' ' };
/**
 * Every filter set at once; the spaces around `q` and `history` must be gone from the query.
 */
const some = { subjectId: 4, topicId: 5, search: ' q ', difficulty: 'HARD', tag: ' history ' };
/**
 * The same for a course, whose pages hold 25 questions instead of 20; the course id itself stands
 * in the path.
 */
const course = { examId: null, subjectId: null, search: '' };

// biome-ignore format: one call a line
testCalls(questionsCalls, [
  ['GET /admin/topics', (api) => api.adminTaxonomy(), [{ id: 7 }]],
  ['GET /admin/topics', (api) => api.adminTaxonomy(), {}, TypeError],
  ['POST /admin/topics {"name":"n","subject_id":4}', (api) => api.adminCreateTopic('n', 4)],
  ['POST /admin/topics {"name":"n","subject":"s"}', (api) => api.adminCreateTopic('n', null, ' s ')],
  ['POST /admin/topics {"name":"n"}', (api) => api.adminCreateTopic('n', null, '  ')],
  ['PUT /admin/topics/4 {"name":"n","subject_id":2}', (api) => api.adminUpdateTopic(4, 'n', 2)],
  ['PUT /admin/topics/4 {"name":"n"}', (api) => api.adminUpdateTopic(4, 'n', null)],
  ['GET /admin/tracks', (api) => api.adminTracks(), []],
  ['GET /admin/questions?page=1&per_page=20', (api) => api.adminQuestions(any, 1)],
  ['GET /admin/questions?subject_id=4&topic_id=5&q=q&difficulty=HARD&tag=history&page=2&per_page=20', (api) => api.adminQuestions(some, 2)],
  ['GET /admin/courses/7/questions?page=3&per_page=25', (api) => api.adminCourseQuestions(7, course, 3)],
  ['GET /admin/courses/7/questions?exam_event_id=8&subject_id=4&q=q&page=1&per_page=25', (api) => api.adminCourseQuestions(7, { examId: 8, subjectId: 4, search: ' q ' }, 1)],
  ['GET /admin/question-tags', (api) => api.adminQuestionTags()],
  ['POST /admin/questions/single {"stem":"q","source_year":null}', (api) => api.adminSingleQuestion({ stem: 'q', source_year: null })],
  ['PUT /admin/questions/9 {"stem":"q","explanation":null}', (api) => api.adminUpdateQuestion(9, { stem: 'q', explanation: null })],
  ['DELETE /admin/questions/9', (api) => api.adminDeleteQuestion(9), 'gone', undefined],
  ['POST /admin/questions/bulk {"csv":" a,b ","difficulty":"EASY"}', (api) => api.adminBulkQuestions(' a,b ', 'EASY', null)],
  ['POST /admin/questions/bulk {"csv":"a","difficulty":"EASY","exam_event_id":3}', (api) => api.adminBulkQuestions('a', 'EASY', 3)],
  ['POST /admin/questions/import {"text":"a","preview":true}', (api) => api.adminImportQuestions({ text: 'a', preview: true })],
  ['POST /admin/questions/tag {"track_ids":[1],"scope":"all"}', (api) => api.adminTagQuestions({ track_ids: [1], scope: 'all' })],
  ['POST /admin/questions/set-topic {"question_ids":[3,1],"topic_id":2}', (api) => api.adminSetQuestionsTopic([3, 1], 2)],
  ['POST /admin/questions/transfer {"question_ids":[1],"to_exam_id":2,"mode":"move","from_exam_id":3}', (api) => api.adminTransferQuestions({ questionIds: [1], toExamId: 2, mode: 'move', fromExamId: 3 })],
  ['POST /admin/questions/transfer {"question_ids":[1],"to_exam_id":2,"mode":"copy"}', (api) => api.adminTransferQuestions({ questionIds: [1], toExamId: 2, mode: 'copy', fromExamId: null })],
  ['GET /admin/transfer-targets', (api) => api.adminTransferTargets(), []],
  ['POST /admin/questions/docx/preview {"data":"QUI=","filename":"f.docx"}', (api) => api.adminDocxPreview('QUI=', 'f.docx', {})],
  ['POST /admin/questions/docx/preview {"data":"","filename":"f","pattern":{"question":""}}', (api) => api.adminDocxPreview('', 'f', { question: '' })],
  ['POST /admin/questions/docx/commit {"questions":[],"difficulty":"HARD"}', (api) => api.adminDocxCommit({ ...nothing, ...nowhere })],
  ['POST /admin/questions/docx/commit {"questions":[{"stem":"q"}],"topic_id":3,"subject":"s","topic":"t","difficulty":"EASY","source_exam":"b","source_year":2024,"exam_event_id":9}', (api) => api.adminDocxCommit({ ...all, ...there })],
]);
