/*
 * Maps a student's actions to backend requests and checks the shape of what comes back. `map` and
 * `list` settle whether a reply must be an object or an array, and `nothing` is for calls whose
 * reply carries no value. Two calls go further and take a single field out of the object. Optional
 * values are either dropped by `given` or sent as null, and the backend can tell these apart.
 */
import { asFlag, type JsonMap } from '../util/parse';
import { Api } from './api';
import { get, given, post, put } from './http_client';
import { needWhole } from './shape';

interface ProblemReport {
  message: string;
  category: string;
  subject?: string | null;
  examId?: number | null;
  questionId?: number | null;
  contact?: string;
  /** Where the reporter was. */
  context: JsonMap;
}

interface Profile {
  name: string;
  /**
   * Null becomes undefined in the request, and JSON leaves such a key out.
   */
  email: string | null;
  /**
   * Null is sent as it is, so the key is in the body even without a track.
   */
  targetTrackId: number | null;
}

/** A student's own pages outside the exams: practice, review, progress, profile and support. */
export const studentCalls = ({ client: { map, list, nothing } }: Api) => ({
  practiceNext: (trackId: number) => list(post('/practice/next', { track_id: trackId, limit: 10 })),
  practiceTopic: (topicId: number) =>
    list(post('/practice/topic', { topic_id: topicId, limit: 10 })),
  mistakes: () => map(get('/mistakes')),
  // A null exam is left out of the body; exam 7 with 'blank' sends
  // {"exam_event_id":7,"only":"blank","limit":20}.
  mistakeQuiz: (examId: number | null, only: 'all' | 'wrong' | 'blank') =>
    list(post('/mistakes/quiz', given({ exam_event_id: examId, only, limit: 20 }))),

  bookmarks: () => list(get('/bookmarks')),
  bookmarkIds: () => list(get('/bookmarks/ids')),
  /** Whether the question is bookmarked now. */
  toggleBookmark: async (questionId: number) =>
    asFlag((await map(post(`/bookmarks/${questionId}/toggle`))).bookmarked),

  progress: () => list(get('/progress')),
  statsSummary: () => map(get('/stats/summary')),
  streak: () => map(get('/streak')),
  subjects: () => list(get('/subjects')),
  categories: () => list(get('/categories')),
  appLocks: () => map(get('/app-locks')),

  notifications: () => map(get('/notifications')),
  markNotificationsRead: () => nothing(post('/notifications/read')),
  // Only a null or absent count becomes 0. Anything else that isn't a whole number, such as '3' or
  // 2.5, throws a TypeError.
  notificationUnread: async () =>
    needWhole((await map(get('/notifications/unread-count'))).unread ?? 0, 'unread'),

  myTickets: () => list(get('/tickets')),
  ticket: (id: number) => map(get(`/tickets/${id}`)),
  createTicket: (subject: string, text: string, category: string) =>
    map(post('/tickets', { subject, body: text, category })),
  replyTicket: (id: number, text: string) => map(post(`/tickets/${id}/reply`, { body: text })),
  // `||` turns an empty subject or contact into null, which `given` then drops together with
  // absent ids. The message, category and context are passed on as they are.
  sendReport: (report: ProblemReport) =>
    map(
      post(
        '/reports',
        given({
          message: report.message,
          category: report.category,
          subject: report.subject || null,
          exam_event_id: report.examId,
          question_id: report.questionId,
          contact: report.contact || null,
          context: report.context,
        }),
      ),
    ),
  telegramLink: () => map(get('/telegram/link')),

  /** No target track clears the one that is stored; no e-mail leaves it as it is. */
  updateProfile: ({ name, email, targetTrackId }: Profile) =>
    map(put('/profile', { name, email: email ?? undefined, target_track_id: targetTrackId })),
  profileMobileStart: (mobile: string) => map(post('/profile/mobile/start', { mobile })),
  profileMobileVerify: (mobile: string, code: string) =>
    map(post('/profile/mobile/verify', { mobile, code })),
  changePassword: (current: string, next: string) =>
    nothing(post('/profile/password', { current_password: current, new_password: next })),
});

export const StudentApi = studentCalls(Api.I);
