import { CoursesDeskApi } from '../../../api/desks/courses_calls';
import { ExamsDeskApi } from '../../../api/desks/exams_calls';
import { QuestionsDeskApi } from '../../../api/desks/questions_calls';
import {
  asFlag,
  asId,
  asMap,
  asRecords,
  asText,
  type JsonMap,
  type RecordMap,
} from '../../../util/parse';
import { settingsOf } from './exam_settings';

/** An exam as the editor has read it, and what it can belong to. */
export type LoadedExam = ReturnType<typeof loadedExam>;

/** A list that failed, or is empty, says nothing about where the exam belongs. */
export function loadedExam(reply: JsonMap, lists: { courses: RecordMap[]; tracks: RecordMap[] }) {
  const exam = asMap(reply.event);
  const stored = settingsOf(exam);
  const { courseId, trackId } = stored;
  const own = courseId === null ? [] : [{ id: courseId, title: asText(exam.course_title) }];
  const courses = lists.courses.length > 0 ? lists.courses : own;
  return {
    exam,
    /** The multiple-choice ones, in their order. */
    questions: asRecords(reply.items),
    courses,
    tracks: lists.tracks,
    settings: {
      ...stored,
      courseId: has(courses, courseId) ? courseId : null,
      trackId: has(lists.tracks, trackId) ? trackId : null,
    },
  };
}

/** The same with a question as its editor has left it; one that was deleted is in no exam any more. */
export const withSaved = (loaded: LoadedExam, id: number, saved: JsonMap): LoadedExam => ({
  ...loaded,
  questions: loaded.questions.flatMap((question) => {
    if (question.id !== id) return question;
    return asFlag(saved._deleted) ? [] : { ...question, ...saved, id, index: question.index };
  }),
});

const has = (rows: readonly RecordMap[], wanted: number | null) =>
  rows.some(({ id }) => id === wanted);

/** Reads an exam, again and again. The lists are kept, as long as they have what the exam belongs to. */
export function examReader(id: number): () => Promise<LoadedExam> {
  const coursesWith = keptList(CoursesDeskApi.adminCourses);
  const tracksWith = keptList(QuestionsDeskApi.adminTracks);
  return async () => {
    const reply = await ExamsDeskApi.adminExamPreview(id);
    const { course_id, exam_track_id } = asMap(reply.event);
    const [courses, tracks] = await Promise.all([
      coursesWith(asId(course_id)),
      tracksWith(asId(exam_track_id)),
    ]);
    return loadedExam(reply, { courses, tracks });
  };
}

/** Asks for a list only while it is empty, or lacks a row that may be newer than it. */
function keptList(ask: () => Promise<unknown>): (wanted: number | null) => Promise<RecordMap[]> {
  let rows: RecordMap[] = [];
  return async (wanted) => {
    const isEnough = rows.length > 0 && (wanted === null || has(rows, wanted));
    if (!isEnough) rows = await ask().then(asRecords, () => []);
    return rows;
  };
}
