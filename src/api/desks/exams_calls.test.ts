/*
 * Checks the exam calls row by row: the expected request, the call and, in some rows, the reply
 * and the result. The rows pin down which values are left out of a request and which are sent: an
 * undefined key vanishes from an update while a null stays, and the list of mobiles goes along
 * only with PRESET, even when it is empty.
 */
import { testCalls } from '../scripted';
import { examsCalls } from './exams_calls';

/**
 * An opening without an end; the publish row with it expects the two null end fields to be missing
 * from the body.
 */
const day = { examDate: '2026-01-07', startTime: '08:00' };
/**
 * The reverse: an end alone, with no day or time to open.
 */
const end = { endDate: '2026-01-07', endTime: '22:00' };

// biome-ignore format: one call a line
testCalls(examsCalls, [
  ['GET /admin/exams', (api) => api.adminExams(), []],
  ['GET /admin/exams?written=1', (api) => api.adminExams({ written: true }), []],
  ['POST /admin/exams/create {"title":"t","track_id":3}', (api) => api.adminCreateExam({ title: 't', track_id: 3 })],
  ['PUT /admin/exams/7 {"course_id":null}', (api) => api.adminUpdateExam(7, { course_id: null, exam_track_id: undefined })],
  ['GET /admin/exams/7/preview', (api) => api.adminExamPreview(7)],
  ['POST /admin/exams/7/publish {}', (api) => api.adminPublishExam(7)],
  ['POST /admin/exams/7/publish {"end_date":"2026-01-07","end_time":"22:00"}', (api) => api.adminPublishExam(7, { examDate: null, startTime: null, ...end })],
  ['POST /admin/exams/7/publish {"exam_date":"2026-01-07","start_time":"08:00"}', (api) => api.adminPublishExam(7, { ...day, endDate: null, endTime: null })],
  ['POST /admin/exams/7/visibility {"is_visible":true}', (api) => api.adminSetExamVisibility(7, true), { is_visible: true }, true],
  ['POST /admin/exams/7/visibility {"is_visible":true}', (api) => api.adminSetExamVisibility(7, true), {}, false],
  ['POST /admin/exams/7/access {"access_mode":"PUBLIC"}', (api) => api.adminSetExamAccess(7, 'PUBLIC', ['017'])],
  ['POST /admin/exams/7/access {"access_mode":"PRESET","preset_mobiles":[]}', (api) => api.adminSetExamAccess(7, 'PRESET', [])],
  ['GET /admin/exams/7/delete-preview', (api) => api.adminExamDeletePreview(7)],
  ['DELETE /admin/exams/7', (api) => api.adminDeleteExam(7, false)],
  ['DELETE /admin/exams/7?with_questions=1', (api) => api.adminDeleteExam(7, true)],
  ['DELETE /admin/exams/7/questions/12', (api) => api.adminDetachExamQuestion(7, 12)],
]);
