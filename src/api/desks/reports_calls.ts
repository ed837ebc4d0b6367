import { Api } from '../api';
import { ask, get, given, post } from '../http_client';

/** How many rows a reply holds; of reports and comments nobody asks for more. */
const ROWS = { page: 1, per_page: 50 };

/** What people report, say and do, as administrators watch and settle it. */
export const reportsCalls = ({ client: { map } }: Api) => ({
  adminReports: (status: string | null) =>
    map(get('/admin/reports', { status: status || null, ...ROWS })),
  adminSetReportStatus: (id: number, status: string) =>
    map(post(`/admin/reports/${id}/status`, { status })),

  /** Questions that somebody complained about or voted on. */
  adminQuestionFeedback: (only: string | null) =>
    map(get('/admin/question-feedback', { only: only || null })),
  adminQuestionReports: (questionId: number) =>
    map(get(`/admin/question-feedback/${questionId}/reports`)),
  /** Counts which papers get other marks; with `apply` they get them. */
  adminRegradeQuestion: (questionId: number, { apply = false } = {}) =>
    map((apply ? post : ask)(`/admin/question-feedback/${questionId}/regrade`, { apply })),

  adminComments: (status: string | null) =>
    map(get('/admin/comments', { status: status || null, ...ROWS })),
  adminModerateComment: (
    id: number,
    action: 'approve' | 'reject' | 'delete',
    reason: string | null = null,
  ) => map(post(`/admin/comments/${id}/moderate`, given({ action, reason: reason || null }))),
  adminReplyComment: (id: number, text: string) =>
    map(post(`/admin/comments/${id}/reply`, { body: text })),

  adminViolations: (status: string | null) => map(get('/admin/violations', { status })),
  adminReviewViolation: (id: number, status: string, note: string | null, unblock: boolean) =>
    map(
      post(
        `/admin/violations/${id}/review`,
        given({ review_status: status, admin_note: note, unblock_user: unblock }),
      ),
    ),
  adminBlockedUsers: () => map(get('/admin/users/blocked')),
  /** Only ever lifts a block. */
  adminBlockUser: (id: number) => map(post(`/admin/users/${id}/block`, { blocked: false })),

  adminActivity: (adminsOnly: boolean, page: number, search: string) =>
    map(
      get('/admin/activity', {
        q: search || null,
        admin_only: adminsOnly ? '1' : null,
        page,
        per_page: 50,
      }),
    ),
  adminActivitySummary: () => map(get('/admin/activity/summary')),
});

export const ReportsDeskApi = reportsCalls(Api.I);
