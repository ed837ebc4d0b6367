import { testCalls } from '../scripted';
import { questionsCalls } from './questions_calls';

const nothing = { questions: [], topicId: null, subject: ' ', topic: '', difficulty: 'HARD' };
const nowhere = { sourceExam: ' ', sourceYear: null, examEventId: null };
const all = { questions: [{ stem: 'q' }], topicId: 3, subject: ' s ', topic: ' t ' };
const there = { difficulty: 'EASY', sourceExam: ' b ', sourceYear: 2024, examEventId: 9 };

// biome-ignore format: one call a line
testCalls(questionsCalls, [
  ['GET /admin/topics', (api) => api.adminTaxonomy(), [{ id: 7 }]],
  ['GET /admin/topics', (api) => api.adminTaxonomy(), {}, TypeError],
  ['POST /admin/topics {"name":"n","subject_id":4}', (api) => api.adminCreateTopic('n', 4)],
  ['POST /admin/topics {"name":"n","subject":"s"}', (api) => api.adminCreateTopic('n', null, ' s ')],
  ['POST /admin/topics {"name":"n"}', (api) => api.adminCreateTopic('n', null, '  ')],
  ['POST /admin/questions/docx/preview {"data":"QUI=","filename":"f.docx"}', (api) => api.adminDocxPreview('QUI=', 'f.docx', {})],
  ['POST /admin/questions/docx/preview {"data":"","filename":"f","pattern":{"question":""}}', (api) => api.adminDocxPreview('', 'f', { question: '' })],
  ['POST /admin/questions/docx/commit {"questions":[],"difficulty":"HARD"}', (api) => api.adminDocxCommit({ ...nothing, ...nowhere })],
  ['POST /admin/questions/docx/commit {"questions":[{"stem":"q"}],"topic_id":3,"subject":"s","topic":"t","difficulty":"EASY","source_exam":"b","source_year":2024,"exam_event_id":9}', (api) => api.adminDocxCommit({ ...all, ...there })],
]);
