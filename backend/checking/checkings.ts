import type { Person } from '../accounts/people';
import type { Exam } from '../exams/exams';
import { add } from '../records';
import type { World } from '../world';
import { WHOLE_PAPER, type WrittenPart } from '../written/written_parts';
import { mayCheck, teacherOf } from './teachers';

/** A script is checked in one part, or in a general and a subjective one by a teacher each. */
export type PartKey = 'all' | 'general' | 'subjective';

/** How the scripts of one exam are checked. */
export interface Checking {
  id: number;
  examId: number;
  /** Answer by answer, also script by script, or with one total for each script or part. */
  by: 'ANSWER' | 'SCRIPT' | 'TOTAL';
  canAnnotate: boolean;
  /** Who has been chosen for this very exam, instead of its course's teachers. */
  checkerIds: number[];
  /** Whoever comes first takes a script; otherwise each one is a teacher's own from the start. */
  isShared: boolean;
  /** Who checks single questions, besides those who check them all. None: every checker does. */
  questionCheckers: { questionId: number; checkerId: number }[];
  /** Set where scripts are checked in two parts; the rest of the marks is the subjective part's. */
  generalMarks: number | null;
  /** Nobody named: the exam's checkers. */
  partCheckerIds: Record<'general' | 'subjective', number[]>;
  /** Looks at every script after the first examiner. */
  secondCheckerId: number | null;
  /** A student sees the marks as soon as they are complete. */
  publishesAtOnce: boolean;
  /** But not before everybody's time is over: who sits later could see a friend's marked script. */
  publishesAfterAll: boolean;
}

type OwnChecking = Partial<Omit<Checking, 'id' | 'examId'>>;

/** Sets how an exam's scripts are checked: by all teachers of this moment, and published at once. */
export const addChecking = (world: World, exam: Exam, own: OwnChecking = {}): Checking =>
  add<Checking>(world.checkings, {
    examId: exam.id,
    by: 'TOTAL',
    canAnnotate: true,
    checkerIds: world.people.filter(({ isChecker }) => isChecker).map(({ id }) => id),
    isShared: true,
    questionCheckers: [],
    generalMarks: null,
    partCheckerIds: { general: [], subjective: [] },
    secondCheckerId: null,
    publishesAtOnce: true,
    publishesAfterAll: false,
    ...own,
  });

/** Whether a script gets one total: a whole paper does, and so does one whose questions don't all say their marks. */
export const hasOneTotal = ({ questions }: WrittenPart): boolean =>
  questions.every(({ prompt }) => prompt === WHOLE_PAPER) ||
  questions.some(({ marks }) => marks === 0);

/**
 * Where nothing else is set, typed questions get a mark each, once somebody has been chosen to check
 * them.
 */
export const checkingOf = (world: World, exam: Exam, part: WrittenPart): Checking =>
  world.checkings.find(({ examId }) => examId === exam.id) ??
  addChecking(world, exam, { by: hasOneTotal(part) ? 'TOTAL' : 'SCRIPT', checkerIds: [] });

export const partKeysOf = ({ generalMarks }: Checking): PartKey[] =>
  generalMarks === null ? ['all'] : ['general', 'subjective'];

export const PART_LABELS: Record<PartKey, string> = {
  all: 'পুরো খাতা',
  general: 'সাধারণ অংশ',
  subjective: 'বিষয়ভিত্তিক অংশ',
};

export function fullMarksOf(checking: Checking, part: WrittenPart, key: PartKey): number {
  const general = checking.generalMarks ?? 0;
  if (key === 'general') return general;
  return key === 'subjective' ? part.totalMarks - general : part.totalMarks;
}

/** Who has been chosen for the exam or for questions of it. */
const chosenFor = ({ checkerIds, questionCheckers }: Checking): number[] => [
  ...checkerIds,
  ...questionCheckers.map(({ checkerId }) => checkerId),
];

/** The teachers who get scripts of this exam: those chosen for it, or where there are none its course's. */
export function checkersOf(world: World, checking: Checking): Person[] {
  const chosen = chosenFor(checking);
  const course = world.exams.find(({ id }) => id === checking.examId)?.courseId ?? null;
  return world.people.filter(
    (person) =>
      mayCheck(world, person) &&
      (chosen.length > 0
        ? chosen.includes(person.id)
        : course !== null && teacherOf(world, person).courseIds.includes(course)),
  );
}

/** Whether this person sees the exam among those to check. */
export function checks(world: World, checking: Checking, person: Person): boolean {
  if (person.isAdmin || checking.secondCheckerId === person.id) return true;
  const ofParts = Object.values(checking.partCheckerIds).flat();
  return (
    ofParts.includes(person.id) ||
    checkersOf(world, checking).some(({ id }) => id === person.id) ||
    hasOneByHand(world, checking, person)
  );
}

/** An administrator has given them a script of this exam, or sent them one for a second look. */
const hasOneByHand = (world: World, { examId }: Checking, person: Person): boolean =>
  world.pieces.some(
    ({ checkerId, isByHand, round, scriptId }) =>
      checkerId === person.id &&
      (isByHand || round === 2) &&
      world.scripts.some((script) => script.id === scriptId && script.examId === examId),
  );
