import { CoursesDeskApi } from '../../../api/desks/courses_calls';
import { ExamsDeskApi } from '../../../api/desks/exams_calls';
import { QuestionsDeskApi } from '../../../api/desks/questions_calls';
import {
  asId,
  asInt,
  asMap,
  asRecords,
  asText,
  type JsonMap,
  type RecordMap,
} from '../../../util/parse';
import type { ExamContent } from './exam_content';
import { settingsOf } from './exam_settings';

/** An exam as the editor has loaded it, with the courses and tracks to choose from. */
export type LoadedExam = ReturnType<typeof loadedExam>;

/**
 * Puts the exam and its lists together. Where the courses are missing, the exam's own course is still
 * offered.
 */
export function loadedExam(reply: JsonMap, lists: { courses: RecordMap[]; tracks: RecordMap[] }) {
  const exam = asMap(reply.event);
  const stored = settingsOf(exam);
  const { courseId, trackId } = stored;
  const own = courseId === null ? [] : [{ id: courseId, title: asText(exam.course_title) }];
  const courses = lists.courses.length > 0 ? lists.courses : own;
  const questions = asRecords(reply.items);
  const content: ExamContent = {
    mode: asText(exam.mode) || 'MCQ',
    written: asInt(exam.written_questions_count) ?? 0,
    mcq: questions.length,
  };
  return {
    exam,
    /** The multiple-choice questions, in their order. */
    questions,
    content,
    courses,
    tracks: lists.tracks,
    settings: {
      ...stored,
      courseId: has(courses, courseId) ? courseId : null,
      trackId: has(lists.tracks, trackId) ? trackId : null,
    },
  };
}

const has = (rows: readonly RecordMap[], wanted: number | null) =>
  rows.some(({ id }) => id === wanted);

/**
 * Loads an exam, also anew. The lists of courses and tracks are asked for only once, unless the exam's own is
 * missing there.
 */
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

/** Keeps a list, and asks for it again only while it is empty or lacks the `wanted` row. */
function keptList(ask: () => Promise<unknown>): (wanted: number | null) => Promise<RecordMap[]> {
  let rows: RecordMap[] = [];
  return async (wanted) => {
    const isEnough = rows.length > 0 && (wanted === null || has(rows, wanted));
    if (!isEnough) rows = await ask().then(asRecords, () => []);
    return rows;
  };
}
