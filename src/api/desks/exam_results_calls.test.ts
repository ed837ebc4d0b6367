import { testCalls } from '../scripted';
import { examResultsCalls } from './exam_results_calls';

// biome-ignore format: one call a line
testCalls(examResultsCalls, [
  ['GET /admin/exams/7/attempts', (api) => api.adminExamAttempts(7)],
  ['GET /admin/exams/7/attempts/9/answers', (api) => api.adminAttemptAnswers(7, 9)],
  ['POST /admin/exams/7/attempts/9/cancel {"cancelled":true,"reason":""}', (api) => api.adminCancelAttempt(7, 9, true, '')],
  ['POST /admin/exams/7/attempts/9/cancel {"cancelled":false}', (api) => api.adminCancelAttempt(7, 9, false)],
  ['GET /admin/exams/7/sessions', (api) => api.adminExamSessions(7)],
  ['POST /admin/exams/7/sessions/3/restore {"finalize":true}', (api) => api.adminRestoreSession(7, 3, null)],
  ['POST /admin/exams/7/sessions/3/restore {"note":"ভুল","finalize":true}', (api) => api.adminRestoreSession(7, 3, 'ভুল')],
  ['POST /admin/exams/7/sessions/3/extend {"minutes":10,"revive":true}', (api) => api.adminExtendSession(7, 3, 10)],
  ['POST /admin/exams/7/extend {"minutes":15,"extend_sessions":true}', (api) => api.adminExtendExam(7, 15)],
  ['POST /admin/exams/7/retakes {"user_id":5}', (api) => api.adminGrantRetake(7, 5, '')],
  ['POST /admin/exams/7/retakes {"user_id":5,"reason":"নেট ছিল না"}', (api) => api.adminGrantRetake(7, 5, 'নেট ছিল না')],
  ['GET /admin/exams/7/retakes', (api) => api.adminRetakes(7)],
  ['DELETE /admin/exams/7/retakes/5', (api) => api.adminRevokeRetake(7, 5), 'ok', undefined],
  ['GET /admin/exams/7/ratings', (api) => api.adminExamRatings(7)],
]);
