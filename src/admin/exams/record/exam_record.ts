import { readIso, type TimeOfDay } from '../../../util/dates';
import { asInt, asText, type JsonMap } from '../../../util/parse';
import { EXAM_TYPES } from '../../../widgets/exams/exam_types';

/*
 * An exam, as administrators set it up, is the plain map that the backend sends. This is how its keys
 * are read where they are missing or odd.
 */

/** An exam's type. One that the forms don't offer counts as a full model test. */
export const examTypeOf = (exam: JsonMap): string =>
  EXAM_TYPES.find(({ code }) => code === exam.exam_type)?.code ?? 'FULL_MODEL';

/** Whether students find the exam on their shelf; otherwise only its link leads to it. */
export const isOnShelf = (exam: JsonMap): boolean => exam.is_visible !== false;

/** Nobody but administrators sees it until it is published. */
export const isDraft = (exam: JsonMap): boolean => exam.status === 'DRAFT';

/** The number of its multiple-choice questions. */
export const questionCountOf = (exam: JsonMap): number => asInt(exam.questions_count) ?? 0;

/** Who may enter by the link, in the order in which it is offered. */
export const ACCESS_MODES = [
  {
    value: 'REGISTERED',
    label: 'লগইন লাগবে',
    note: 'শুধু রেজিস্টার্ড ইউজার (অ্যাকাউন্ট থাকতে হবে)।',
  },
  {
    value: 'PUBLIC',
    label: 'উন্মুক্ত (গেস্ট)',
    note: 'যে কেউ নাম+মোবাইল দিয়ে দিতে পারবে — লগইন লাগবে না।',
  },
  {
    value: 'PRESET',
    label: 'নির্ধারিত মোবাইল',
    note: 'শুধু নিচের মোবাইল নম্বরগুলো (নাম+মোবাইল দিয়ে)।',
  },
] as const;

/** Who may enter an exam, in a word or two for the row of a list. */
export function accessLabel({ access_mode }: JsonMap): string {
  if (access_mode === 'PUBLIC') return 'উন্মুক্ত';
  return access_mode === 'PRESET' ? 'নির্ধারিত মোবাইল' : 'লগইন লাগবে';
}

/** Reads a time of day such as "08:00"; null for a text of another form. */
export function readTime(value: unknown): TimeOfDay | null {
  const parts = asText(value).split(':');
  if (parts.length !== 2) return null;
  return { hour: asInt(parts[0]) ?? 0, minute: asInt(parts[1]) ?? 0 };
}

/** The day on which an exam opens. */
export const examDayOf = (exam: JsonMap): Date | null => readIso(exam.exam_date);
