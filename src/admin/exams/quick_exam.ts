import { isoDay, isoTime } from '../../util/dates';
import type { JsonMap, RecordMap } from '../../util/parse';
import { readDecimal, readWhole } from '../../util/typed_number';
import { examEndPayload } from './record/exam_end';
import { FIRST_TIME } from './record/exam_start';

/** What the dialog of a new exam in a course holds. */
type QuickExam = ReturnType<typeof quickExam>;

/** The empty form: on the course's own track if that exists, otherwise on the first one. */
export const quickExam = (trackId: number | null, tracks: readonly RecordMap[]) => ({
  title: '',
  trackId: (tracks.find(({ id }) => id === trackId) ?? tracks[0])?.id ?? null,
  syllabusPartIds: [] as number[],
  minutes: '60',
  negative: '0.25',
  type: 'FULL_MODEL',
  isDraft: true,
  /** When the exam opens; null for at once. */
  opensAt: null as Date | null,
  startTime: FIRST_TIME,
  end: null as Date | null,
});

/** The request that creates it. A draft gets its times when it is published. */
export const quickExamBody = (exam: QuickExam, courseId: number): JsonMap => ({
  title: exam.title.trim(),
  track_id: exam.trackId,
  course_id: courseId,
  duration_mins: readWhole(exam.minutes, 60),
  negative_mark: readDecimal(exam.negative, 0),
  exam_type: exam.type,
  draft: exam.isDraft,
  syllabus_part_ids: exam.syllabusPartIds,
  ...(!exam.isDraft &&
    exam.opensAt && { exam_date: isoDay(exam.opensAt), start_time: isoTime(exam.opensAt) }),
  ...(!exam.isDraft && exam.end && examEndPayload(exam.end)),
});
