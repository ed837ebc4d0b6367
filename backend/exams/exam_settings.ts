/*
 * Turns what an exam form sends into fields of an Exam, refusing bad input at the form key that
 * carried it. A table pairs form keys with small readers; sentSettings runs those whose key is
 * present and merges their results into one partial exam, which the caller has to apply. Subject
 * counts go through sentParts, which weighs them against the question bank, while keepOwnParts
 * trims an exam's syllabus parts to those of its course.
 */
import { ascii, bn } from '../../src/util/digits';
import { asInt, asList, asMap } from '../../src/util/parse';
import { courseById, examHome } from '../courses/courses';
import { namedParts } from '../courses/syllabus_desk';
import { sentMoment } from '../moments';
import { recordById } from '../records';
import { refuseField } from '../refusal';
import { text } from '../request';
import type { World } from '../world';
import { bankOf, type Exam, type PaperPart } from './exams';

type Sent = Record<string, unknown>;

const TYPES = ['FREE', 'SUBJECT', 'FULL_MODEL', 'FINAL_MODEL', 'QUIZ'] as const;

/** A number within its bounds; anything else is refused at its field. */
const number =
  (name: keyof Exam, line: string, least: number, most: number) =>
  (value: unknown, key: string): Partial<Exam> => {
    // NaN has the type number but fails both comparisons, so it is refused too. A numeric string
    // such as "30" is refused, not converted.
    const isFine = typeof value === 'number' && value >= least && value <= most;
    return isFine ? { [name]: value } : refuseField(key, line);
  };

/**
 * A fraction is handed on as null, which the inner reader refuses with the same line: 12.5 minutes
 * gets the message for a duration out of bounds.
 */
const whole = (...of: Parameters<typeof number>): ReturnType<typeof number> => {
  const read = number(...of);
  return (value, key) => read(Number.isInteger(value) ? value : null, key);
};

/**
 * Just a literal true switches a flag on; 1, "true" and null read as false.
 */
const flag = (name: keyof Exam) => (value: unknown) => ({ [name]: value === true });

const track = (value: unknown, _: string, world: World) => ({
  trackId: recordById(world.tracks, value, 'এই সেকশনটি নেই।').id,
});

/** What each key of a form says of an exam. Its times and its questions are read elsewhere. */
const KEYS: Record<string, (value: unknown, key: string, world: World) => Partial<Exam>> = {
  title: (value, key) => ({ title: text(value).trim() || refuseField(key, 'পরীক্ষার নাম দিন।') }),
  track_id: track,
  exam_track_id: track,
  course_id: (value, _, world) => ({
    courseId: value === null ? null : examHome(world, courseById(world, value)).id,
  }),
  // An id that asInt can't read turns into an empty list, which flatMap drops, so one bad id
  // doesn't refuse the form.
  syllabus_part_ids: (value) => ({
    syllabusPartIds: asList(value).flatMap((id) => asInt(id) ?? []),
  }),
  syllabus: (value) => ({ syllabus: text(value).trim() }),
  // An unknown type becomes FULL_MODEL instead of being refused.
  exam_type: (value) => ({ type: TYPES.find((type) => type === value) ?? 'FULL_MODEL' }),
  duration_mins: whole('durationMins', 'সময় ১ থেকে ১৪৪০ মিনিটের মধ্যে দিন।', 1, 1440),
  negative_mark: number('negativeMark', 'নেগেটিভ মার্ক ০ থেকে ১০-এর মধ্যে দিন।', 0, 10),
  pass_percent: whole('passPercent', 'পাশ % ০ থেকে ১০০-এর মধ্যে দিন।', 0, 100),
  // Null clears the cut mark and has to be caught first, because the number reader would refuse
  // it.
  cut_mark: (value, key) =>
    value === null
      ? { cutMark: null }
      : number('cutMark', 'কাট মার্ক ঠিকভাবে দিন।', 0, 10_000)(value, key),
  max_attempts: whole('maxAttempts', 'অন্তত একবার দেওয়া যাবে, সর্বোচ্চ ১০০ বার।', 1, 100),
  allow_retake: flag('allowsRetake'),
  bot_count: whole('botCount', 'বট পরীক্ষার্থী সর্বোচ্চ ৫০০।', 0, 500),
  result_at: (value, key) => ({ resultAt: sentMoment({ [key]: value }, key) }),
  is_premium: flag('isPremium'),
  is_visible: flag('isVisible'),
  solutions_public: flag('solutionsPublic'),
  sectional: flag('isSectional'),
};

/** The settings that a form sends; a key that is absent says nothing. */
export function sentSettings(world: World, sent: Sent): Partial<Exam> {
  // Null passes this filter and reaches its reader: it clears course_id but is refused for
  // duration_mins. Form keys that the table lacks are ignored.
  const said = Object.entries(KEYS).filter(([key]) => sent[key] !== undefined);
  // Later readers overwrite earlier ones, so if a form sends both track keys, exam_track_id
  // decides.
  return Object.assign({}, ...said.map(([key, read]) => read(sent[key], key, world)));
}

/** Parts of another course's syllabus, or that are gone, are none of the exam's. */
export function keepOwnParts(world: World, exam: Exam): void {
  // The course is read from the exam itself, so a new courseId must be set on it before this runs.
  const own = namedParts(world, exam.courseId);
  exam.syllabusPartIds = exam.syllabusPartIds.filter((id) => own.some((part) => part.id === id));
}

/** How many questions of each subject a form asks for; the bank must have them. */
export function sentParts(world: World, { composition, sectional }: Sent): PaperPart[] {
  // Adds up each subject over its rows, so that repeated rows can't together ask for more than the
  // bank holds: with 30 there, rows of 20 and 15 reach 35 and the second is refused.
  const wanted = new Map<string, number>();
  return asList(composition)
    .map(asMap)
    .map(({ id, count, duration }) => {
      const { name: subject } = recordById(world.subjects, id, 'বিষয়টি পাওয়া যায়নি।');
      if (!isAtLeastOne(count)) refuseField('composition', `"${subject}" থেকে কয়টি প্রশ্ন, লিখুন।`);
      const sum = (wanted.get(subject) ?? 0) + count;
      const there = bankOf(world, subject).length;
      if (sum > there) {
        const line = `"${subject}" বিষয়ে প্রশ্ন আছে ${bn(there)}টি, চাওয়া হয়েছে ${bn(sum)}টি।`;
        refuseField('composition', line);
      }
      wanted.set(subject, sum);
      // Without sections a sent duration is neither checked nor kept.
      if (sectional !== true) return { subject, count };
      if (!isAtLeastOne(duration)) refuseField('composition', `"${subject}" অংশের সময় দিন।`);
      return { subject, count, durationMins: duration };
    });
}

const isAtLeastOne = (value: unknown): value is number =>
  Number.isInteger(value) && (value as number) >= 1;

/** Numbers as people type them; the client sends them one by one. */
export const sentMobiles = (value: unknown): string[] =>
  asList(value)
    .map((mobile) => ascii(text(mobile)).trim())
    .filter(Boolean);
