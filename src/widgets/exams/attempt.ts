import { asNum, asText, type JsonMap } from '../../util/parse';

/** What kind of exam a past attempt was. */
export function kindOf({ kind, type }: JsonMap): string {
  if (kind === 'WRITTEN') return 'লিখিত পরীক্ষা';
  return type === 'EXAM' ? 'মডেল টেস্ট' : 'অনুশীলন';
}

/** Whether it is a paper that a teacher marked, which can be opened. */
export const isWritten = ({ kind, exam_event_id }: JsonMap): boolean =>
  kind === 'WRITTEN' && Number.isInteger(exam_event_id);

/** Marks in their shortest form: 12, 45.5; what is no number as it came. */
export const marksOf = (value: unknown): string => asText(asNum(value) ?? value);
