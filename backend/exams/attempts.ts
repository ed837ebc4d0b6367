import { isUnlocked } from '../courses/courses';
import { MINUTE, momentLabel } from '../labels';
import { add, recordById } from '../records';
import { refuse } from '../refusal';
import type { World } from '../world';
import { noPlaceReason } from './entry';
import { type Exam, examState, questionsOf } from './exams';
import { freeRetake } from './retakes';
import { hasReadSolutions } from './secrets';

/** Who sits an exam: somebody with an account, or a guest. */
export interface Taker {
  personId: number | null;
  guestId: number | null;
}

/** Somebody without an account, known by the mobile number. */
export interface Guest {
  id: number;
  name: string;
  mobile: string;
  token: string;
}

export interface Attempt extends Taker {
  id: number;
  examId: number;
  /** Taken after the exam was over: it ranks nowhere. */
  isPractice: boolean;
  startedAt: number;
  /** Moving it gives or takes time. */
  endsAt: number;
  /** Options by question: the draft, then what was handed in. */
  answers: Record<number, number>;
  marked: number[];
  submittedAt: number | null;
  spentMs: number;
  /** Who handed it in: the student, the clock, leaving the exam, or leaving the client too often. */
  submittedBy: 'HAND' | 'TIME' | 'EXIT' | 'TABS';
  /** Why the paper was cancelled. */
  cancelledFor: string | null;
  /** Right options by question, as it was marked by them, where another one is right by now. */
  markedBy?: Record<number, number>;
  /** Milliseconds by question, as far as anybody has measured them. */
  spentOn?: Record<number, number>;
  /** When the last draft came. */
  savedAt?: number;
  device?: { ip: string; appVersion?: string };
  /** Sat by a permission of one's own, beside the tries that the exam gives everybody. */
  isRetake?: boolean;
}

export const sameTaker = (a: Taker, b: Taker): boolean =>
  a.personId === b.personId && a.guestId === b.guestId;

/** Oldest first. */
export const attemptsOf = (world: World, exam: Exam, taker: Taker): Attempt[] =>
  world.attempts.filter((attempt) => attempt.examId === exam.id && sameTaker(attempt, taker));

export const lastHandedIn = (world: World, exam: Exam, taker: Taker): Attempt | undefined =>
  attemptsOf(world, exam, taker).findLast(({ submittedAt }) => submittedAt !== null);

/** Who began anew has left the one before for good. */
export function openAttempt(world: World, exam: Exam, taker: Taker): Attempt | undefined {
  const last = attemptsOf(world, exam, taker).at(-1);
  return last?.submittedAt === null ? last : undefined;
}

/** How often anybody may take it. */
export const triesIn = ({ allowsRetake, maxAttempts }: Exam): number =>
  allowsRetake ? maxAttempts : 1;

export const triesLeft = (world: World, exam: Exam, taker: Taker): number =>
  ownTriesLeft(world, exam, taker) + (freeRetake(world, exam, taker) ? 1 : 0);

const ownTriesLeft = (world: World, exam: Exam, taker: Taker): number => {
  const own = attemptsOf(world, exam, taker).filter(
    ({ isPractice, isRetake }) => !isPractice && !isRetake,
  );
  return Math.max(0, triesIn(exam) - own.length);
};

/**
 * The attempt that is still open, however old, or a new one where the exam allows it. Who may sit it
 * once more does so also after its end, and in place of an attempt whose time is over.
 */
export function startAttempt(world: World, exam: Exam, taker: Taker): Attempt {
  const now = world.now();
  const retake = freeRetake(world, exam, taker);
  const open = openAttempt(world, exam, taker);
  if (open && !(retake && open.endsAt <= now)) return open;
  const state = examState(exam, now);
  if (state === 'UPCOMING') refuse(403, `পরীক্ষা শুরু হবে ${momentLabel(exam.startsAt)}।`);
  const person = world.people.find(({ id }) => id === taker.personId);
  const who = person ?? recordById(world.guests, taker.guestId, 'গেস্ট হিসেবে আবার শুরু করুন।');
  const noPlace = noPlaceReason(exam, who);
  if (noPlace) refuse(403, noPlace);
  if (person && !isUnlocked(world, exam, person)) {
    refuse(403, 'আগে কোর্সটি কিনুন — তারপর পরীক্ষা দিতে পারবেন।');
  }
  if (exam.isPremium && !person?.isPremium) refuse(403, 'পরীক্ষাটি শুধু প্রিমিয়াম সদস্যদের জন্য।');
  if (questionsOf(world, exam).length === 0) {
    refuse(403, 'এই পরীক্ষায় এখনো কোনো প্রশ্ন যোগ হয়নি — একটু পরে আবার দেখুন।');
  }
  const isOver = state === 'ARCHIVED';
  const isPractice = isOver && !retake;
  if (!isPractice && triesLeft(world, exam, taker) <= 0) {
    refuse(403, 'এই পরীক্ষা আপনি আগেই দিয়েছেন।');
  }
  if (!isPractice && !retake && hasReadSolutions(world, exam, taker.personId)) {
    refuse(403, 'এই পরীক্ষার সমাধান আপনি দেখে ফেলেছেন — এখন আর দেওয়া যাবে না।');
  }
  const isRetake =
    retake !== undefined && (isOver || !!open || ownTriesLeft(world, exam, taker) === 0);
  if (isRetake) retake.isUsed = true;
  const fullTime = now + exam.durationMins * MINUTE;
  return add<Attempt>(world.attempts, {
    ...taker,
    examId: exam.id,
    isPractice,
    startedAt: now,
    endsAt: isOver ? fullTime : Math.min(fullTime, exam.endsAt),
    answers: {},
    marked: [],
    submittedAt: null,
    spentMs: 0,
    submittedBy: 'HAND',
    cancelledFor: null,
    isRetake,
  });
}

/**
 * Keeps what was sent as answers, as far as the paper knows the questions and their options. After a look
 * at the solutions nothing more counts.
 */
export function keepAnswers(world: World, exam: Exam, attempt: Attempt, sent: unknown): void {
  if (!attempt.isPractice && hasReadSolutions(world, exam, attempt.personId)) return;
  const chosen = (Array.isArray(sent) ? sent : []).map((answer) => [
    answer?.question_id,
    answer?.chosen_option_id,
  ]);
  const known = questionsOf(world, exam);
  attempt.answers = Object.fromEntries(
    chosen.filter(([questionId, optionId]) =>
      known.some(
        ({ id, options }) => id === questionId && options.some(({ id }) => id === optionId),
      ),
    ),
  );
}

/** Closes the open attempt. Handing in again changes nothing and finds the same attempt. */
export function handIn(world: World, exam: Exam, taker: Taker, sent: Record<string, unknown>) {
  const attempt = openAttempt(world, exam, taker);
  if (!attempt) {
    return attemptsOf(world, exam, taker).at(-1) ?? refuse(403, 'আগে পরীক্ষাটি শুরু করুন।');
  }
  keepAnswers(world, exam, attempt, sent.answers);
  attempt.submittedAt = world.now();
  // By a clock that nobody can set. A paper that waited for a line took no longer than the exam.
  attempt.spentMs = Math.min(attempt.submittedAt, attempt.endsAt) - attempt.startedAt;
  if (sent.auto === true) {
    attempt.submittedBy =
      sent.auto_reason === 'EXIT' || sent.auto_reason === 'TABS' ? sent.auto_reason : 'TIME';
  }
  return attempt;
}
