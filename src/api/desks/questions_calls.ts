import type { JsonMap } from '../../util/parse';
import { Api } from '../api';
import { get, given, post } from '../http_client';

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

/** The console's question bank: its subjects and topics, and questions out of Word files. */
export const questionsCalls = ({ client: { map, list } }: Api) => ({
  adminTaxonomy: () => list(get('/admin/topics')),
  /** Under a subject that exists, by its id, or under a new one, by its name. */
  adminCreateTopic: (name: string, subjectId: number | null, subject = '') =>
    map(
      post(
        '/admin/topics',
        given({ name, subject_id: subjectId, subject: subject.trim() || null }),
      ),
    ),

  /** The file is in Base64; the pattern says which words start each part of a question. */
  adminDocxPreview: (file: string, name: string, pattern: JsonMap) =>
    map(
      post('/admin/questions/docx/preview', {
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
