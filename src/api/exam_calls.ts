/*
 * Builds the requests for multiple-choice exams, for signed-in students and for guests, and has
 * the client check each reply's shape. Signed-in and guest papers go through one helper, so their
 * bodies and waiting times stay alike. The token is read when solutions are asked for, not when
 * the calls are created, so signing in or out changes the path at once. Calls made with ask leave
 * loaded data valid, while the other posts count as changes.
 */
import { ascii } from '../util/digits';
import { asFlag, type JsonMap } from '../util/parse';
import { Api } from './api';
import { ask, get, given, post, remove } from './http_client';
import { needMap } from './shape';

/** What a catalogue page is about: a course, an exam track, a kind of exam, or all exams. */
export interface ExamScope {
  /**
   * Null and undefined mean the same in a scope: the client leaves the key out of the query.
   */
  courseId?: number | null;
  trackId?: number | null;
  type?: string | null;
}

/**
 * The order of the keys is the order in the address: course 2, track 3 and type live give
 * ?track_id=3&course_id=2&type=live.
 */
const scopeQuery = ({ trackId, courseId, type }: ExamScope): JsonMap => ({
  track_id: trackId,
  course_id: courseId,
  type,
});

/**
 * Both ways of handing in spread this tuple as their last parameters, so a change to its order
 * changes the signature of both.
 */
type HandedIn = [
  answers: JsonMap[],
  seconds: number,
  automatic: boolean,
  reason: string | null,
  signal?: AbortSignal,
];

/**
 * Identifying keys come first in the body. Only null and undefined are dropped, so auto: false and
 * an empty list of answers are still sent, while a missing reason is not.
 */
const handIn = (
  path: string,
  who: JsonMap,
  ...[answers, seconds, auto, reason, signal]: HandedIn
) =>
  post(
    path,
    given({ ...who, answers, time_spent_sec: seconds, auto, auto_reason: reason }),
    // The exam itself ends the wait, after 75 s, and tells why.
    { silenceLimit: 80_000, signal },
  );

/** Multiple-choice exams: the catalogue, the sitting, and what follows it. */
export const examCalls = (api: Api, { map, list, nothing } = api.client) => ({
  examEvents: ({ type }: Pick<ExamScope, 'type'> = {}) => list(get('/exam-events', { type })),
  examHubBoxes: ({ trackId, type }: Omit<ExamScope, 'courseId'> = {}) =>
    map(get('/exam-events/hub', { track_id: trackId, type })),
  // A signal given here takes the place of the one the client would otherwise use for reads.
  examEvent: (id: number, signal?: AbortSignal) =>
    map(get(`/exam-events/${id}`, undefined, { signal })),
  examRoutine: (scope: ExamScope = {}) => list(get('/exam-events/routine', scopeQuery(scope))),
  examArchive: (scope: ExamScope = {}) => list(get('/exam-events/archive', scopeQuery(scope))),
  examMerit: (scope: ExamScope = {}) => map(get('/exam-events/merit', scopeQuery(scope))),
  syllabusCourses: ({ trackId, courseId }: Omit<ExamScope, 'type'> = {}) =>
    list(get('/syllabus', scopeQuery({ trackId, courseId }))),
  /** The exam tracks, under what they lead to. */
  categories: () => list(get('/categories')),
  examHub: () => list(get('/exam-hub')),
  examHubTrack: (trackId: number) => map(get(`/exam-hub/track/${trackId}`)),
  examTrackQuestions: (trackId: number) =>
    list(get(`/exam-hub/track/${trackId}/questions`, { limit: 10 })),

  examRules: (id: number) => map(get(`/exam-events/${id}/rules`)),
  /** The attempt begins with it. */
  examQuestions: (id: number, signal?: AbortSignal) =>
    map({ ...get(`/exam-events/${id}/questions`, undefined, { signal }), asks: false }),
  /** Whether the backend keeps the draft now. Never fails. */
  autosaveExam: async (id: number, answers: JsonMap[], marked: number[]) => {
    // Sent as a question, because a saved draft puts no loaded page out of date; keepalive lets it
    // finish after the page is gone.
    const draft = ask(`/exam-events/${id}/autosave`, { answers, marked }, { keepalive: true });
    // A refused request and a reply that is not a map both end as false. So does saved: 1, since
    // only a real flag counts.
    return map(draft).then(
      (reply) => asFlag(reply.saved),
      () => false,
    );
  },
  submitExam: (id: number, ...paper: HandedIn) =>
    map(handIn(`/exam-events/${id}/submit`, {}, ...paper)),
  /** Outlives the page: most events happen as the client goes to the background. */
  reportViolation: (id: number, kind: string, details: JsonMap, guestToken: string | null) => {
    const event = { kind, ...details };
    // A guest is known by the token in the body, and so takes the share path; with null the
    // signed-in path is used and no guest_token key is sent.
    const [path, body] =
      guestToken === null
        ? [`/exam-events/${id}/violation`, event]
        : [`/share/exam/${id}/violation`, { ...event, guest_token: guestToken }];
    // It may end the exam, or the session.
    return map(post(path, body, { keepalive: true }));
  },

  examAnalysis: (id: number) => map(get(`/exam-events/${id}/analysis`)),
  examAnswerScript: (id: number) => map(get(`/exam-events/${id}/answers`)),
  /** For guests too: the backend decides what they may see. */
  examSolutions: (id: number) =>
    map(get(`/${api.token === null ? 'share/exam' : 'exam-events'}/${id}/solutions`)),
  leaderboard: (id: number) => list(get(`/exam-events/${id}/leaderboard`)),
  // False becomes null, which drops the parameter, so the backend sees written=1 or nothing.
  attempts: ({ written = false } = {}) => list(get('/attempts', { written: written ? 1 : null })),
  /** Hands in a practice set. */
  submitAttempt: (answers: JsonMap[], seconds: number) =>
    map(post('/attempt', { answers, time_spent_sec: seconds })),

  examRating: (id: number) => map(get(`/exam-events/${id}/rating`)),
  // An empty note turns into null and is left out, so 4 stars without a note send {"stars":4}.
  rateExam: (id: number, stars: number, note: string) =>
    map(post(`/exam-events/${id}/rating`, given({ stars, note: note || null }))),
  examComments: (id: number) => map(get(`/exam-events/${id}/comments`)),
  // Without a parent the key is left out and the comment starts its own thread.
  postExamComment: (id: number, text: string, parentId: number | null) =>
    map(post(`/exam-events/${id}/comments`, given({ body: text, parent_id: parentId }))),
  deleteExamComment: (id: number, commentId: number) =>
    nothing(remove(`/exam-events/${id}/comments/${commentId}`)),
  /** Votes by question id. */
  questionVotes: async (ids: number[]): Promise<JsonMap> => {
    if (ids.length === 0) return {};
    const reply = await map(get('/questions/votes', { ids: ids.join(',') }));
    // Missing or null data means no votes. A list is rejected, even an empty one, because callers
    // look votes up by question id.
    return needMap(reply.data ?? {}, 'data');
  },
  rateQuestion: (id: number, vote: number, examId: number) =>
    map(ask(`/questions/${id}/rate`, { vote, exam_event_id: examId })),

  shareInvite: (id: number) => map(get(`/share/exam/${id}`)),
  // Bengali digits are turned into ASCII ones: ০১৭ is sent as 017.
  guestStart: (id: number, name: string, mobile: string) =>
    map(post(`/share/exam/${id}/guest-start`, { name, mobile: ascii(mobile) })),
  guestSubmit: (id: number, guestToken: string, ...paper: HandedIn) =>
    map(handIn(`/share/exam/${id}/guest-submit`, { guest_token: guestToken }, ...paper)),
  // Converted just as at the start, so a guest who types the number in other digits still sends
  // the same one.
  guestResult: (id: number, mobile: string) =>
    map(post(`/share/exam/${id}/result`, { mobile: ascii(mobile) })),
});

export const ExamApi = examCalls(Api.I);
