import type { JsonMap } from '../../util/parse';
import { Api } from '../api';
import { ask, get, given, post, put, remove } from '../http_client';

/** Where questions out of a Word file go, and what is said of all of them. */
interface WordCommit {
  questions: readonly JsonMap[];
  topicId: number | null;
  /** Names of a new subject and a new topic. */
  subject: string;
  topic: string;
  difficulty: string;
  sourceExam: string;
  sourceYear: number | null;
  examEventId: number | null;
}

/** Which questions of the bank are asked for; what is null or blank doesn't matter. */
export interface BankFilter {
  subjectId: number | null;
  topicId: number | null;
  search: string;
  difficulty: string | null;
  tag: string | null;
}

/** Which questions of a course are asked for; what is null or blank doesn't matter. */
export interface CourseQuestionFilter {
  examId: number | null;
  subjectId: number | null;
  search: string;
}

interface Transfer {
  questionIds: readonly number[];
  toExamId: number;
  mode: 'copy' | 'move';
  /** The exam that they leave. */
  fromExamId: number | null;
}

/** How many questions a page of these lists holds. */
export const QUESTIONS_PER_PAGE = { bank: 20, course: 25 };

const filled = (text: string | null) => text?.trim() || null;

/** The console's question bank: its questions, where they stand, and ways to bring new ones in. */
export const questionsCalls = ({ client: { map, list, nothing } }: Api) => ({
  adminQuestions: (filter: BankFilter, page: number) =>
    map(
      get('/admin/questions', {
        subject_id: filter.subjectId,
        topic_id: filter.topicId,
        q: filled(filter.search),
        difficulty: filter.difficulty,
        tag: filled(filter.tag),
        page,
        per_page: QUESTIONS_PER_PAGE.bank,
      }),
    ),
  adminCourseQuestions: (courseId: number, filter: CourseQuestionFilter, page: number) =>
    map(
      get(`/admin/courses/${courseId}/questions`, {
        exam_event_id: filter.examId,
        subject_id: filter.subjectId,
        q: filled(filter.search),
        page,
        per_page: QUESTIONS_PER_PAGE.course,
      }),
    ),
  adminQuestionTags: () => map(get('/admin/question-tags')),

  adminSingleQuestion: (question: JsonMap) => map(post('/admin/questions/single', question)),
  adminUpdateQuestion: (id: number, question: JsonMap) =>
    map(put(`/admin/questions/${id}`, question)),
  adminDeleteQuestion: (id: number) => nothing(remove(`/admin/questions/${id}`)),

  /** The text goes as it was typed; the backend reads it. */
  adminBulkQuestions: (csv: string, difficulty: string, examEventId: number | null) =>
    map(post('/admin/questions/bulk', given({ csv, difficulty, exam_event_id: examEventId }))),
  adminImportQuestions: (payload: JsonMap) => map(post('/admin/questions/import', payload)),

  adminTagQuestions: (request: JsonMap) => map(post('/admin/questions/tag', request)),
  adminSetQuestionsTopic: (questionIds: readonly number[], topicId: number) =>
    map(post('/admin/questions/set-topic', { question_ids: questionIds, topic_id: topicId })),
  adminTransferQuestions: ({ questionIds, toExamId, mode, fromExamId }: Transfer) =>
    map(
      post(
        '/admin/questions/transfer',
        given({ question_ids: questionIds, to_exam_id: toExamId, mode, from_exam_id: fromExamId }),
      ),
    ),
  /** The courses, each with its exams. */
  adminTransferTargets: () => list(get('/admin/transfer-targets')),

  adminTaxonomy: () => list(get('/admin/topics')),
  /** Adds a topic to an existing subject, by its id, or to a new one, by its name. */
  adminCreateTopic: (name: string, subjectId: number | null, subject = '') =>
    map(
      post(
        '/admin/topics',
        given({ name, subject_id: subjectId, subject: subject.trim() || null }),
      ),
    ),

  /** Renames a topic or moves it to another subject, with its questions. */
  adminUpdateTopic: (id: number, name: string, subjectId: number | null) =>
    map(put(`/admin/topics/${id}`, given({ name, subject_id: subjectId }))),
  /** The kinds of job exams. */
  adminTracks: () => list(get('/admin/tracks')),

  /** The file is in Base64; the pattern says which words start each part of a question. */
  adminDocxPreview: (file: string, name: string, pattern: JsonMap) =>
    map(
      ask('/admin/questions/docx/preview', {
        data: file,
        filename: name,
        pattern: Object.keys(pattern).length > 0 ? pattern : undefined,
      }),
    ),
  adminDocxCommit: (commit: WordCommit) =>
    map(
      post(
        '/admin/questions/docx/commit',
        given({
          questions: commit.questions,
          topic_id: commit.topicId,
          subject: commit.subject.trim() || null,
          topic: commit.topic.trim() || null,
          difficulty: commit.difficulty,
          source_exam: commit.sourceExam.trim() || null,
          source_year: commit.sourceYear,
          exam_event_id: commit.examEventId,
        }),
      ),
    ),
});

export const QuestionsDeskApi = questionsCalls(Api.I);
