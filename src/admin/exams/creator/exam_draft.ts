import { isoDay, isoTime } from '../../../util/dates';
import type { JsonMap } from '../../../util/parse';
import { readDecimal, readWhole } from '../../../util/typed_number';
import { examEndPayload } from '../record/exam_end';
import { FIRST_TIME } from '../record/exam_start';

/**
 * How many questions of one subject an exam has, and in a sectional exam the minutes for them; both as typed.
 */
export interface SubjectRow {
  key: number;
  subjectId: number | null;
  count: string;
  minutes: string;
}

let rows = 0;

export const newRow = (): SubjectRow => ({
  key: ++rows,
  subjectId: null,
  count: '10',
  minutes: '10',
});

/** What the form holds of a new exam: numbers as they are typed, moments as local ones. */
export type ExamDraft = ReturnType<typeof newDraft>;

export const newDraft = (trackId: number | null) => ({
  title: '',
  trackId,
  courseId: null as number | null,
  syllabusPartIds: [] as number[],
  type: 'FULL_MODEL',
  minutes: '25',
  negative: '0.25',
  pass: '10',
  attempts: '1',
  cutMark: '',
  botCount: 0,
  /** When results come out; null for as soon as a paper is handed in. */
  resultAt: null as Date | null,
  isPremium: false,
  isSectional: false,
  syllabus: '',
  /** When the exam opens; null for at once. `startTime` stays when the day is cleared. */
  opensAt: null as Date | null,
  startTime: FIRST_TIME,
  end: null as Date | null,
  isLive: false,
  liveAt: null as Date | null,
  liveMinutes: '60',
  rows: [newRow()],
});

/** The fields that are emptied once an exam was made; the others stay for the next one. */
export const ownPart = (draft: ExamDraft) => {
  const { title, syllabus, rows, isLive, liveAt, opensAt, end } = draft;
  return { title, syllabus, rows, isLive, liveAt, opensAt, end };
};

/** Whether the form holds something that somebody would miss. */
export const holdsWork = ({ title, syllabus, rows, liveAt, opensAt, end }: ExamDraft): boolean =>
  [title, syllabus].some((text) => text.trim() !== '') ||
  rows.some(({ subjectId }) => subjectId !== null) ||
  [liveAt, opensAt, end].some((moment) => moment !== null);

const subjectRows = ({ rows }: ExamDraft) => rows.filter(({ subjectId }) => subjectId !== null);

/** What is missing before it can be created, in words for who fills the form; null for nothing. */
export function missingIn(draft: ExamDraft, asDraft: boolean): string | null {
  if (!draft.title.trim() || draft.trackId === null) return 'শিরোনাম ও ট্র্যাক দিন';
  if (asDraft) return null;
  if (subjectRows(draft).length === 0) return 'অন্তত একটি বিষয় দিন (বা খসড়া সংরক্ষণ করুন)';
  return draft.isLive && !draft.liveAt ? 'লাইভ কুইজের শুরুর সময় নির্বাচন করুন' : null;
}

/** The request that creates it. A draft gets its times when it is published. */
export function examBody(draft: ExamDraft, asDraft: boolean): JsonMap {
  const { courseId, resultAt, opensAt, end, liveAt, isSectional } = draft;
  const isLive = draft.isLive && !asDraft;
  const isTimed = !draft.isLive && !asDraft;
  return {
    title: draft.title.trim(),
    track_id: draft.trackId,
    draft: asDraft,
    duration_mins: readWhole(draft.minutes, 25),
    negative_mark: readDecimal(draft.negative, 0.25),
    pass_percent: readWhole(draft.pass, 10),
    max_attempts: readWhole(draft.attempts, 1),
    bot_count: draft.botCount,
    ...(courseId !== null && { course_id: courseId, syllabus_part_ids: draft.syllabusPartIds }),
    cut_mark: readDecimal(draft.cutMark, undefined),
    result_at: resultAt?.toISOString(),
    is_premium: draft.isPremium,
    sectional: isSectional,
    is_live: isLive,
    exam_type: draft.type,
    syllabus: draft.syllabus.trim() || undefined,
    ...(isLive && {
      scheduled_at: liveAt?.toISOString(),
      live_window_mins: readWhole(draft.liveMinutes, 60),
    }),
    ...(isTimed && opensAt && { exam_date: isoDay(opensAt), start_time: isoTime(opensAt) }),
    ...(isTimed && end && examEndPayload(end)),
    composition: subjectRows(draft).map(({ subjectId, count, minutes }) => ({
      type: 'subject',
      id: subjectId,
      count: readWhole(count, 10),
      duration: isSectional ? readWhole(minutes, 10) : undefined,
    })),
  };
}
