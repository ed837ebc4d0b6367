import { asFlag, asNum, asText, type JsonMap } from './parse';

/**
 * What the lists say about an exam's marks: its total, else the number of its questions. A written
 * exam without a total has neither.
 */
export function examMarksLabel(exam: JsonMap, format: (value: unknown) => string): string {
  const total = asNum(asText(exam.total_marks)) ?? 0;
  if (total > 0) return format(total);
  if (asFlag(exam.written_only)) return '—';
  return format(exam.questions_count ?? 0);
}

/** What marks add up to, without the dust that adding fractions leaves far behind the point. */
export const sumOfMarks = (marks: readonly (number | null)[]): number =>
  Number(marks.reduce<number>((sum, mark) => sum + (mark ?? 0), 0).toFixed(8));
