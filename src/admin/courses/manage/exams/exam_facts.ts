import type { Color } from '../../../../kit/look/box';
import { bn } from '../../../../util/digits';
import { asInt, asText, type JsonMap } from '../../../../util/parse';
import { isDraft } from '../../../exams/record/exam_record';
import { examQuestionsLabel, hasWrittenPart, isWrittenOnly } from '../../record/exam_kind';

/** Whether an exam is over or has been archived. */
export const isArchived = ({ archived_at, status }: JsonMap): boolean =>
  archived_at != null || status === 'CLOSED';

/** Where an exam stands, in one word. */
export function examState(exam: JsonMap): { label: string; color: Color } {
  if (isDraft(exam)) return { label: 'খসড়া', color: 'marked' };
  if (isArchived(exam)) return { label: 'আর্কাইভ', color: 'muted' };
  return exam.status === 'SCHEDULED'
    ? { label: 'আসন্ন', color: 'marked' }
    : { label: 'চলছে', color: 'teal' };
}

/** What an exam asks, how it is passed, and how many have taken it. */
export function examFigures(exam: JsonMap): string {
  const count = (key: string, ifMissing = 0) => bn(asInt(exam[key]) ?? ifMissing);
  const cut = asText(exam.cut_mark);
  const hasMcq = !isWrittenOnly(exam);
  return [
    `#${asText(exam.id)}`,
    examQuestionsLabel(exam),
    exam.duration_mins != null && `${count('duration_mins')} মিনিট`,
    hasMcq && (cut ? `কাট ${cut}` : `পাশ ${count('pass_percent', 10)}%`),
    hasMcq && `${count('attempts_count')} জন দিয়েছে`,
    hasWrittenPart(exam) && `${count('written_submitted_count')} খাতা জমা`,
  ]
    .filter(Boolean)
    .join(' • ');
}
