import { bn } from '../../util/digits';
import { asFlag, asInt, asList, asMap, type JsonMap } from '../../util/parse';
import { bundleIncludesLabel } from './plan_titles';

/** How much a course holds: of a package its parts, else its exams and their questions. */
export function courseSize(course: JsonMap): string {
  if (asFlag(course.is_bundle)) return bundleIncludesLabel(course);
  const questions = asList(course.exams).reduce<number>(
    (sum, exam) => sum + (asInt(asMap(exam).questions_count) ?? 0),
    0,
  );
  const exams = `${bn(asInt(course.exam_count) ?? 0)}টি পরীক্ষা`;
  return questions > 0 ? `${exams} · ${bn(questions)}টি প্রশ্ন` : exams;
}
