import type { JsonMap } from '../../util/parse';
import { Api } from '../api';
import { filePart, form } from '../form';
import { get, given, post, put, remove } from '../http_client';

/** How long a question paper of 15 MB may take to go up on a thin line, in milliseconds. */
const FILE_LIMIT = 180_000;

/** Two teachers check each script: one its general part, the other what is left of its marks. */
interface TwoParts {
  enabled: boolean;
  generalIds: readonly number[];
  /** None while scripts are checked in one part. */
  generalMarks: number | null;
  subjectiveIds: readonly number[];
}

/** What becomes of a script's parts in one round of checking. */
interface ScriptParts {
  round: number;
  part?: string;
  checkerId?: number;
  /** A teacher for each part. */
  checkers?: Readonly<Record<string, number>>;
  /** Takes the round back. */
  cancel?: boolean;
}

/** Written exams, as administrators set them up and have them checked. */
export const writtenDeskCalls = ({ client: { map, nothing, bytes } }: Api) => ({
  adminWritten: (id: number) => map(get(`/admin/written/${id}`)),
  /** Only the rules that are named change; a null clears one. */
  adminWrittenSettings: (id: number, rules: JsonMap) => map(put(`/admin/written/${id}`, rules)),
  adminWrittenParts: (id: number, parts: TwoParts) =>
    map(
      put(`/admin/written/${id}/parts`, {
        enabled: parts.enabled,
        ...given({ general_marks: parts.generalMarks }),
        general: parts.generalIds,
        subjective: parts.subjectiveIds,
      }),
    ),
  /** For the whole exam, or for one of its questions. */
  adminWrittenAssign: (id: number, checkerId: number, drop: boolean, questionId?: number | null) =>
    map(
      post(`/admin/written/${id}/assign`, {
        checker_id: checkerId,
        ...given({ question_id: questionId, remove: drop || null }),
      }),
    ),
  adminWrittenRedistribute: (id: number) => map(post(`/admin/written/${id}/redistribute`)),
  adminWrittenPublish: (id: number) => map(post(`/admin/written/${id}/publish`, {})),
  adminWrittenMeritPublish: (id: number) => map(post(`/admin/written/${id}/merit-publish`)),
  /** The mark sheet, as a spreadsheet reads it. */
  adminWrittenExport: (id: number) => bytes(get(`/admin/written/${id}/export`)),

  adminWrittenAddQuestion: (id: number, question: JsonMap) =>
    map(post(`/admin/written/${id}/questions`, question)),
  adminWrittenBulkQuestions: (id: number, questions: JsonMap) =>
    map(post(`/admin/written/${id}/questions/bulk`, questions)),
  adminWrittenUpdateQuestion: (questionId: number, question: JsonMap) =>
    map(put(`/admin/written/questions/${questionId}`, question)),
  adminWrittenDeleteQuestion: (questionId: number) =>
    nothing(remove(`/admin/written/questions/${questionId}`)),
  /** It joins the question paper, or the answer key. */
  adminWrittenPaperAdd: (
    id: number,
    file: Uint8Array<ArrayBuffer>,
    name: string,
    { answerKey = false } = {},
  ) =>
    map(
      post(
        `/admin/written/${id}/paper`,
        form({ file: filePart(file, name), role: answerKey ? 'ANSWER' : null }),
        { sendLimit: FILE_LIMIT },
      ),
    ),
  adminWrittenPaperDelete: (fileId: number) => map(remove(`/admin/written/paper/${fileId}`)),

  adminWrittenSubmissions: (id: number) => map(get(`/admin/written/${id}/submissions`)),
  adminWrittenMoveScript: (scriptId: number, checkerId: number) =>
    map(post(`/admin/written/submissions/${scriptId}/checker`, { checker_id: checkerId })),
  adminWrittenScriptParts: (scriptId: number, parts: ScriptParts) =>
    map(
      post(`/admin/written/submissions/${scriptId}/parts`, {
        round: parts.round,
        ...given({
          part: parts.part,
          checker_id: parts.checkerId,
          checkers: parts.checkers,
          cancel: parts.cancel || null,
        }),
      }),
    ),

  adminCourseCheckers: (courseId: number) => map(get(`/admin/courses/${courseId}/checkers`)),
  adminCourseCheckerToggle: (courseId: number, checkerId: number, drop: boolean) =>
    map(
      post(`/admin/courses/${courseId}/checkers`, {
        checker_id: checkerId,
        ...given({ remove: drop || null }),
      }),
    ),
});

export const WrittenDeskApi = writtenDeskCalls(Api.I);
