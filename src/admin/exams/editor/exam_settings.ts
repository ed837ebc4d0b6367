import { atTime } from '../../../kit/pickers/day_range';
import { isoDay, isoTime, readIso, type TimeOfDay } from '../../../util/dates';
import { asFlag, asId, asInt, asList, asNum, asText, type JsonMap } from '../../../util/parse';
import { isSameThing } from '../../../util/same';
import { readDecimal, readWhole } from '../../../util/typed_number';
import { examEndFromServer, examEndPayload } from '../record/exam_end';
import { examDayOf, examTypeOf, isOnShelf, readTime } from '../record/exam_record';

/** What the form holds of an exam: numbers as they are typed, moments as local ones. */
export type ExamSettings = ReturnType<typeof settingsOf>;

const typed = (value: unknown): string => asText(asNum(value) ?? '');

/** An exam's settings as they are stored. */
export function settingsOf(exam: JsonMap) {
  const day = examDayOf(exam);
  return {
    title: asText(exam.title),
    minutes: typed(exam.duration_mins),
    attempts: typed(exam.max_attempts) || '1',
    allowsRetake: asFlag(exam.allow_retake),
    negative: typed(exam.negative_mark),
    pass: typed(exam.pass_percent),
    cutMark: typed(exam.cut_mark),
    botCount: asInt(exam.bot_count) ?? 0,
    type: examTypeOf(exam),
    /** When results come out; null for as soon as a paper is handed in. */
    resultAt: readIso(exam.result_at),
    syllabus: asText(exam.syllabus),
    day,
    startTime: readTime(exam.start_time),
    /** When the exam closes; null for the midnight after its day. */
    end: examEndFromServer(exam.end_date, exam.end_time, day),
    trackId: asId(exam.exam_track_id),
    courseId: asId(exam.course_id),
    syllabusPartIds: asList(exam.syllabus_part_ids).flatMap((id) => asId(id) ?? []),
    isOnShelf: isOnShelf(exam),
    isPremium: asFlag(exam.is_premium),
    solutionsPublic: asFlag(exam.solutions_public),
  };
}

export const MIDNIGHT: TimeOfDay = { hour: 0, minute: 0 };

/** When the exam opens; a day without a time begins at midnight. */
export const opensAt = ({ day, startTime }: ExamSettings): Date | null =>
  day && atTime(day, startTime ?? MIDNIGHT);

/** The request that saves the settings. `stored` are the settings as they were loaded. */
export function settingsBody(settings: ExamSettings, stored: ExamSettings): JsonMap {
  return {
    title: settings.title.trim(),
    duration_mins: readWhole(settings.minutes, null),
    negative_mark: readDecimal(settings.negative, 0),
    pass_percent: readWhole(settings.pass, 10),
    cut_mark: readDecimal(settings.cutMark, null),
    max_attempts: readWhole(settings.attempts, 1),
    allow_retake: settings.allowsRetake,
    bot_count: settings.botCount,
    exam_type: settings.type,
    syllabus: settings.syllabus.trim() || null,
    syllabus_part_ids: settings.syllabusPartIds,
    result_at: settings.resultAt?.toISOString() ?? null,
    course_id: settings.courseId,
    // Without a chosen track the exam keeps the one that it has.
    ...(settings.trackId !== null && { exam_track_id: settings.trackId }),
    is_premium: settings.isPremium,
    is_visible: settings.isOnShelf,
    solutions_public: settings.solutionsPublic,
    ...timesBody(settings, stored),
  };
}

/** An exam without a day keeps its stored times, except for an end that was changed. */
function timesBody(settings: ExamSettings, stored: ExamSettings): JsonMap {
  const start = opensAt(settings);
  const end = examEndPayload(settings.end);
  if (start) return { exam_date: isoDay(start), start_time: isoTime(start), ...end };
  return isSameThing(end, examEndPayload(stored.end)) ? {} : end;
}

/** Whether there is something to store. */
export const isChanged = (settings: ExamSettings, stored: ExamSettings): boolean =>
  !isSameThing(settingsBody(settings, stored), settingsBody(stored, stored));
