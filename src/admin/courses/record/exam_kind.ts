import { bn } from '../../../util/digits';
import { asInt, asText, type JsonMap } from '../../../util/parse';
import { questionCountOf } from '../../exams/record/exam_record';

/*
 * What an exam of a course asks: questions to tick, answers on paper, or both. Read from the plain map
 * that the backend sends.
 */

/** "MCQ", "WRITTEN" or "MIXED". */
export const examMode = ({ mode }: JsonMap): string => (mode == null ? 'MCQ' : asText(mode));

export const mcqCount = questionCountOf;

export const writtenCount = (exam: JsonMap): number => asInt(exam.written_questions_count) ?? 0;

export const hasWrittenPart = (exam: JsonMap): boolean =>
  examMode(exam) !== 'MCQ' || writtenCount(exam) >= 1;

export const isWrittenOnly = (exam: JsonMap): boolean =>
  examMode(exam) === 'WRITTEN' && mcqCount(exam) === 0;

/** How many questions it has, of which kind. */
export function examQuestionsLabel(exam: JsonMap): string {
  const [mcq, written] = [bn(mcqCount(exam)), bn(writtenCount(exam))];
  if (isWrittenOnly(exam)) return `লিখিত ${written} প্রশ্ন`;
  return hasWrittenPart(exam) ? `${mcq} MCQ + ${written} লিখিত` : `${mcq} প্রশ্ন`;
}

/**
 * Which tab the sheet for new questions opens with: written questions for a written exam, otherwise a Word
 * file.
 */
export const addSheetTab = (exam: JsonMap): 2 | 3 => (isWrittenOnly(exam) ? 3 : 2);
