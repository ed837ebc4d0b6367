import { testCalls } from '../scripted';
import { reportsCalls } from './reports_calls';

// biome-ignore format: one call a line
testCalls(reportsCalls, [
  ['GET /admin/reports?page=1&per_page=50', (api) => api.adminReports('')],
  ['GET /admin/reports?status=SEEN&page=1&per_page=50', (api) => api.adminReports('SEEN')],
  ['POST /admin/reports/7/status {"status":"RESOLVED"}', (api) => api.adminSetReportStatus(7, 'RESOLVED')],
  ['GET /admin/question-feedback', (api) => api.adminQuestionFeedback('')],
  ['GET /admin/question-feedback?only=disliked', (api) => api.adminQuestionFeedback('disliked')],
  ['GET /admin/question-feedback/12/reports', (api) => api.adminQuestionReports(12)],
  ['POST /admin/question-feedback/12/regrade {"apply":false}', (api) => api.adminRegradeQuestion(12)],
  ['POST /admin/question-feedback/12/regrade {"apply":true}', (api) => api.adminRegradeQuestion(12, { apply: true })],
  ['GET /admin/comments?page=1&per_page=50', (api) => api.adminComments(null)],
  ['GET /admin/comments?status=PENDING&page=1&per_page=50', (api) => api.adminComments('PENDING')],
  ['POST /admin/comments/3/moderate {"action":"approve"}', (api) => api.adminModerateComment(3, 'approve')],
  ['POST /admin/comments/3/moderate {"action":"reject"}', (api) => api.adminModerateComment(3, 'reject', '')],
  ['POST /admin/comments/3/moderate {"action":"reject","reason":"নম্বর আছে"}', (api) => api.adminModerateComment(3, 'reject', 'নম্বর আছে')],
  ['POST /admin/comments/3/reply {"body":"ধন্যবাদ"}', (api) => api.adminReplyComment(3, 'ধন্যবাদ')],
  ['GET /admin/violations', (api) => api.adminViolations(null)],
  ['GET /admin/violations?status=OPEN', (api) => api.adminViolations('OPEN')],
  ['POST /admin/violations/9/review {"review_status":"UPHELD","unblock_user":false}', (api) => api.adminReviewViolation(9, 'UPHELD', null, false)],
  ['POST /admin/violations/9/review {"review_status":"WAIVED","admin_note":"ভুল","unblock_user":true}', (api) => api.adminReviewViolation(9, 'WAIVED', 'ভুল', true)],
  ['GET /admin/users/blocked', (api) => api.adminBlockedUsers()],
  ['POST /admin/users/5/block {"blocked":false}', (api) => api.adminBlockUser(5)],
  ['GET /admin/activity?page=1&per_page=50', (api) => api.adminActivity(false, 1, '')],
  ['GET /admin/activity?q=exam.submit&admin_only=1&page=3&per_page=50', (api) => api.adminActivity(true, 3, 'exam.submit')],
  ['GET /admin/activity/summary', (api) => api.adminActivitySummary()],
]);
