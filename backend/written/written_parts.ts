import { sumOfMarks } from '../../src/util/exam_marks';
import type { Exam } from '../exams/exams';
import { MINUTE } from '../labels';
import { add } from '../records';
import type { World } from '../world';

export interface WrittenQuestion {
  id: number;
  prompt: string;
  marks: number;
  wordTarget: number | null;
  maxPages: number;
  /** For who marks it. */
  modelAnswer?: string;
  rubricPoints?: { text: string; marks?: number }[];
}

/** The prompt of the one question of an exam whose questions all stand in the paper. */
export const WHOLE_PAPER = 'পুরো প্রশ্নপত্র';

/** What an exam asks: questions to tick, answers on paper, or both. */
export type ExamMode = 'MCQ' | 'WRITTEN' | 'MIXED';

/** What is written on paper in an exam. An exam without other questions is only written. */
export interface WrittenPart {
  id: number;
  examId: number;
  /** "MCQ" switches the written part off: administrators alone see what is kept of it. */
  mode: ExamMode;
  questions: WrittenQuestion[];
  /** The script goes up as one row of pages; otherwise every photo belongs to a question. */
  takesWhole: boolean;
  /** How many pages a script has at most. */
  maxPages: number;
  totalMarks: number;
  /** How long photos are taken after the writing. Exams older than this rule have none. */
  graceMins: number | null;
  /** Nobody sends photos after it, whatever the rules say. */
  uploadDeadline: number | null;
  /** Kept for who set it; nothing goes by it. */
  checkingDeadline: number | null;
  /** The time counts from each student's start; otherwise all write until the exam's end. */
  personalClock: boolean;
  /** Since when the merit list is open. */
  meritSince: number | null;
}

/** A page or document of the question paper, or of the answer key. */
export interface PaperFile {
  id: number;
  examId: number;
  role: 'PAPER' | 'ANSWER';
  kind: 'image' | 'pdf';
  name: string;
  fileId: number;
}

/** What the questions are worth together. Where none says its marks, a script gets one total of 100. */
export const fullMarks = (questions: readonly { marks: number }[]): number =>
  sumOfMarks(questions.map(({ marks }) => marks)) || 100;

/** The written part as students and teachers know it: none while it is off or asks nothing. */
export const writtenPartOf = (world: World, exam: Exam): WrittenPart | undefined =>
  world.writtenParts.find(
    ({ examId, mode, questions }) => examId === exam.id && mode !== 'MCQ' && questions.length > 0,
  );

/** The written part as administrators set it up. It begins switched off, and asks nothing. */
export const partToSetUp = (world: World, exam: Exam): WrittenPart =>
  world.writtenParts.find(({ examId }) => examId === exam.id) ??
  add<WrittenPart>(world.writtenParts, {
    examId: exam.id,
    mode: 'MCQ',
    questions: [],
    takesWhole: true,
    maxPages: 40,
    totalMarks: fullMarks([]),
    graceMins: 10,
    uploadDeadline: null,
    checkingDeadline: null,
    personalClock: true,
    meritSince: null,
  });

export const modeOf = (world: World, exam: Exam): ExamMode =>
  world.writtenParts.find(({ examId }) => examId === exam.id)?.mode ?? 'MCQ';

export const isWrittenOnly = (world: World, exam: Exam): boolean =>
  modeOf(world, exam) === 'WRITTEN' ||
  (exam.questionIds.length === 0 && writtenPartOf(world, exam) !== undefined);

/** Each student's time counts from their own start. An exam without minutes has none to count. */
export const hasOwnClock = (exam: Exam, { personalClock }: WrittenPart): boolean =>
  personalClock && exam.durationMins >= 1;

const OLD_GRACE = 30;

/** Until when somebody who stops writing then sends photos. */
export function uploadEnd(exam: Exam, part: WrittenPart, endsAt: number): number {
  const { graceMins, uploadDeadline } = part;
  if (graceMins === null) return uploadDeadline ?? exam.endsAt + OLD_GRACE * MINUTE;
  const inTime = endsAt + graceMins * MINUTE;
  if (uploadDeadline === null) return inTime;
  // Where all write until the exam's end, a fixed time takes the place of the minutes.
  return hasOwnClock(exam, part) ? Math.min(inTime, uploadDeadline) : uploadDeadline;
}

/** Nobody writes or sends photos any more: everybody may see the paper and the key. */
export const wholeEnd = (exam: Exam, part: WrittenPart): number =>
  uploadEnd(exam, part, exam.endsAt);

/** Nobody begins any more. */
export const lastStart = (exam: Exam, part: WrittenPart): number =>
  Math.min(exam.endsAt, wholeEnd(exam, part));

/** How long photos are taken after the writing, as students are told. */
export const graceOf = (exam: Exam, part: WrittenPart): number =>
  hasOwnClock(exam, part) && part.graceMins !== null
    ? part.graceMins
    : Math.max(0, Math.round((wholeEnd(exam, part) - exam.endsAt) / MINUTE));
