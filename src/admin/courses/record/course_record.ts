import { spacedMoney } from '../../../util/money';
import { asInt, asList, asMap, type JsonMap } from '../../../util/parse';
import { mcqCount, writtenCount } from './exam_kind';

/*
 * A course, as administrators set it up, is the plain map that the backend sends. This is how its keys
 * are read where they are missing or odd.
 */

/** The parts of a package that are sold apart. */
export const PLAN_PARTS = [
  { value: 'MCQ', label: 'প্রিলি (MCQ)' },
  { value: 'WRITTEN', label: 'লিখিত' },
] as const;

export type PlanPart = (typeof PLAN_PARTS)[number]['value'];

/** The part that a course, or a folder of it, belongs to; null for none. */
export const planPartOf = ({ plan_part }: JsonMap): PlanPart | null =>
  PLAN_PARTS.find(({ value }) => value === plan_part)?.value ?? null;

export const planPartLabel = (part: PlanPart | null): string =>
  PLAN_PARTS.find(({ value }) => value === part)?.label ?? '';

/** The ids of the courses that open with this one: with any it is a package. */
export const bundleOf = (course: JsonMap): number[] =>
  asList(course.bundle_of).flatMap((id) => asInt(typeof id === 'number' ? id : null) ?? []);

/** In taka; 0 is free. */
export const priceOf = ({ price }: JsonMap): number => asInt(price) ?? 0;

/** The number of questions in all exams of a course. */
export const courseQuestionCount = ({ exams }: JsonMap): number =>
  asList(exams)
    .map(asMap)
    .reduce((sum, exam) => sum + mcqCount(exam) + writtenCount(exam), 0);

/** What it costs, as the desk's cards show it. */
export const priceLabel = (course: JsonMap): string =>
  priceOf(course) < 1 ? 'ফ্রি' : spacedMoney(priceOf(course));
