import { bn } from '../../../util/digits';

/** What an exam asks, by which the editor decides what it shows. */
export interface ExamContent {
  /** "MCQ", "WRITTEN" or "MIXED". */
  mode: string;
  written: number;
  mcq: number;
}

/** Whether the exam has written questions, also where its written part is switched off. */
export const hasWritten = ({ mode, written }: ExamContent): boolean =>
  mode !== 'MCQ' || written >= 1;

/** Whether the exam has no multiple-choice part. */
export const isWrittenOnly = ({ mode, mcq }: ExamContent): boolean =>
  mode === 'WRITTEN' && mcq === 0;

/** How much it asks, in words. */
export function countText(content: ExamContent): string {
  const [mcq, written] = [bn(content.mcq), bn(content.written)];
  if (isWrittenOnly(content)) return `${written}টি লিখিত প্রশ্ন`;
  return hasWritten(content) ? `${mcq}টি MCQ ও ${written}টি লিখিত প্রশ্ন` : `${mcq}টি প্রশ্ন`;
}
