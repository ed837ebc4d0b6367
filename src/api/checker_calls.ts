import type { JsonMap } from '../util/parse';
import { Api } from './api';
import { get, given, post, put } from './http_client';

/** One answer's mark. */
interface AnswerMark {
  marks: number;
  comment: string;
  /** Quick comments, in the order in which they were chosen. */
  chips: string[];
  seconds: number;
  /** The teacher goes on with this question only. */
  questionId?: number | null;
}

/** The marks of a script's single questions: items of "answer_id", "marks" and "comment". */
interface ScriptMarks {
  items: JsonMap[];
  seconds: number;
  next: boolean;
}

/** One mark for a script, or for the part of it that this teacher checks. */
export interface ScriptTotal {
  total: number;
  seconds: number;
  next: boolean;
  part?: string | null;
  round?: number | null;
  /** Scripts that the reply must not offer. */
  skip: Iterable<number>;
}

/** Several ids in one value; nothing for none. */
const joined = (ids: Iterable<number>) => [...ids].join(',') || null;

/** Written scripts, as teachers check them. */
export const checkerCalls = ({ client: { map, nothing } }: Api) => ({
  checkerMe: () => map(get('/checker/me')),
  checkerCourses: () => map(get('/checker/courses')),
  checkerQueue: (courseId?: string) => map(get('/checker/queue', { course_id: courseId })),

  checkerStats: (examId: number) => map(get(`/checker/events/${examId}/stats`)),
  checkerScripts: (examId: number) => map(get(`/checker/events/${examId}/scripts`)),
  /** Only administrators may read who did what with a script. */
  adminWrittenScriptLog: (scriptId: number) =>
    map(get(`/admin/written/submissions/${scriptId}/log`)),

  checkerNext: (examId: number, questionId?: number | null) =>
    map(get('/checker/next', { event_id: examId, question_id: questionId })),
  checkerMark: (answerId: number, { marks, comment, chips, seconds, questionId }: AnswerMark) =>
    map(
      post(`/checker/answers/${answerId}/mark`, {
        marks,
        ...given({ comment: comment || null, chips: chips.length > 0 ? chips : null }),
        seconds,
        next: true,
        ...given({ question_id: questionId }),
      }),
    ),
  checkerSkip: (answerId: number) => nothing(post(`/checker/answers/${answerId}/skip`)),

  checkerNextScript: (examId: number, skip: Iterable<number>) =>
    map(get('/checker/next-script', { event_id: examId, skip: joined(skip) })),
  /** With `claim` the teacher takes it: nobody else gets it meanwhile. */
  checkerSubmission: (scriptId: number, { claim = false } = {}) =>
    map(get(`/checker/submissions/${scriptId}`, { claim: claim ? 1 : null })),
  checkerMarkScript: (scriptId: number, { items, seconds, next }: ScriptMarks) =>
    map(post(`/checker/submissions/${scriptId}/marks`, { items, seconds, next })),
  checkerMarkScriptTotal: (
    scriptId: number,
    { total, seconds, next, part, round, skip }: ScriptTotal,
  ) =>
    map(
      post(`/checker/submissions/${scriptId}/marks`, {
        total,
        seconds,
        next,
        ...given({ part, round, skip: joined(skip) }),
      }),
    ),
  /** Gives the script back to the others. */
  checkerSkipScript: (scriptId: number) => nothing(post(`/checker/submissions/${scriptId}/skip`)),
  checkerReturn: (scriptId: number, reason: string) =>
    map(post(`/checker/submissions/${scriptId}/return`, { reason })),

  /**
   * Saves the ink on a page. Without `texts` the page keeps its labels. The last save may have to outlive
   * the client. Ink goes out about every second while a teacher draws, so a save doesn't count as a change
   * that has other pages load anew: its sender counts one when the page is left.
   */
  checkerAnnotate: (
    pageId: number,
    strokes: JsonMap[],
    texts?: JsonMap[],
    { isLast = false } = {},
  ) =>
    nothing({
      ...put(`/checker/pages/${pageId}/annotations`, { strokes, texts }, { keepalive: isLast }),
      asks: true,
    }),
});

export const CheckerApi = checkerCalls(Api.I);
