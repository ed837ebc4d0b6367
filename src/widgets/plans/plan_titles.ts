import { asFlag, asList, asMap, asText, type JsonMap } from '../../util/parse';

/** A plan's title reads as family, dash, name. A dash inside a word parts nothing. */
const piecesOf = (title: string): string[] => title.split(/\s+[—–-]\s+/);

/** Empty for a title of one piece. */
export function planFamily(title: string): string {
  const [family = '', ...rest] = piecesOf(title);
  return rest.length > 0 ? family.trim() : '';
}

export function planName(title: string): string {
  const pieces = piecesOf(title);
  return (pieces.length > 1 && pieces.at(-1)?.trim()) || title.trim();
}

/** The names of plans one after the other; those without one are passed over. */
export const planNames = (titles: unknown[]): string =>
  titles
    .map((title) => planName(asText(title)))
    .filter(Boolean)
    .join(' + ');

/** What a package holds. */
export function bundleIncludesLabel(course: JsonMap): string {
  const names = planNames(asList(course.includes).map((member) => asMap(member).title));
  return names ? `এতে আছে: ${names}` : 'কম্বাইন্ড প্যাকেজ';
}

/** What of a package a plan is. */
export type PlanKind = 'package' | 'MCQ' | 'WRITTEN' | 'course';

/** Where the backend does not say which part a plan is, its name does. */
export function planKind(plan: JsonMap): PlanKind {
  if (asFlag(plan.is_bundle)) return 'package';
  if (plan.plan_part === 'MCQ' || plan.plan_part === 'WRITTEN') return plan.plan_part;
  const title = asText(plan.title);
  if (!planFamily(title)) return 'course';
  const name = planName(title);
  const isMcq = name.includes('প্রিলি') || name.includes('MCQ');
  const isWritten = name.includes('লিখিত');
  if (isMcq === isWritten) return 'course';
  return isMcq ? 'MCQ' : 'WRITTEN';
}
