import { bn } from '../../src/util/digits';
import { endSessions } from '../accounts/people';
import { add } from '../records';
import type { World } from '../world';
import { type Attempt, openAttempt, sameTaker, type Taker } from './attempts';
import type { Exam } from './exams';

/** Something that the rules of a running exam forbid, and what was done about it. */
export interface IntegrityEvent extends Taker {
  id: number;
  examId: number;
  attemptId: number | null;
  at: number;
  kind: string;
  /** As it was sent. */
  details: Record<string, unknown>;
  action: 'IGNORED' | 'WARNED' | 'SUBMITTED' | 'EXAM_CANCELLED' | 'ACCOUNT_BLOCKED';
  /** Its number among those that count towards a block, or among the times the client was left. */
  offenceNo: number;
  /** What an administrator has made of it. A waived one counts no more. */
  review: 'OPEN' | 'UPHELD' | 'WAIVED';
  note: string;
  /** What was answered. */
  verdict?: object;
}

/** How often something may happen. */
export interface IntegrityLimits {
  /** How often the client may be left before the paper is handed in. */
  tabLimit: number;
  /** How many cancelled papers block the account. */
  blockAfter: number;
}

const SUPPORT = 'ভুলবশত হয়ে থাকলে সাপোর্টে যোগাযোগ করুন — অ্যাডমিন যাচাই করে দেখবেন।';

/** Why such a paper is cancelled, as its student reads it. */
export const CANCELLED_FOR = 'স্ক্রিনশট, রেকর্ড বা বাইরের ডিসপ্লে ধরা পড়েছে';

/**
 * Gives the verdict on an event, as the client reads it. One that is told again, as nobody had heard the
 * answer, is the same.
 */
export function judge(world: World, exam: Exam, taker: Taker, details: Record<string, unknown>) {
  const told = world.integrityEvents.find(
    (event) =>
      event.examId === exam.id &&
      sameTaker(event, taker) &&
      details.client_time !== undefined &&
      event.kind === String(details.kind) &&
      event.details.client_time === details.client_time,
  );
  if (told?.verdict) return told.verdict;
  const before = world.integrityEvents.length;
  const verdict = judgeNew(world, exam, taker, details);
  Object.assign(world.integrityEvents[before]!, { verdict });
  return verdict;
}

/** Records the event. */
function judgeNew(world: World, exam: Exam, taker: Taker, details: Record<string, unknown>) {
  const { tabLimit, blockAfter } = world.integrityLimits;
  const attempt = openAttempt(world, exam, taker);
  const kind = String(details.kind);
  const record = (action: IntegrityEvent['action'], offenceNo = 0) =>
    add(world.integrityEvents, {
      personId: taker.personId,
      guestId: taker.guestId,
      examId: exam.id,
      attemptId: attempt?.id ?? null,
      at: world.now(),
      kind,
      details,
      action,
      offenceNo,
      review: 'OPEN',
      note: '',
    });

  if (!attempt || attempt.isPractice) {
    record('IGNORED');
    return { message: '', silent: true };
  }
  if (kind === 'APP_BACKGROUND') {
    const tab_no = 1 + leftBefore(world, attempt);
    const force_submit = tab_no >= tabLimit;
    record(force_submit ? 'SUBMITTED' : 'WARNED', tab_no);
    const message = force_submit
      ? 'বারবার পরীক্ষার পর্দা ছেড়ে যাওয়ায় আপনার খাতা জমা নেওয়া হচ্ছে।'
      : `পরীক্ষার পর্দা ছেড়ে গিয়েছিলেন (${bn(tab_no)}/${bn(tabLimit)})। ${bn(tabLimit)} বার হলে খাতা নিজে থেকেই জমা হয়ে যাবে।`;
    return { message, force_submit, tab_no, tab_limit: tabLimit };
  }
  const offence_no = 1 + offencesOf(world, taker).length;
  const account_blocked = taker.personId !== null && offence_no >= blockAfter;
  record(account_blocked ? 'ACCOUNT_BLOCKED' : 'EXAM_CANCELLED', offence_no);
  attempt.submittedAt = world.now();
  attempt.spentMs = attempt.submittedAt - attempt.startedAt;
  attempt.cancelledFor = CANCELLED_FOR;
  const person = account_blocked && world.people.find(({ id }) => id === taker.personId);
  if (person) {
    person.block = { reason: 'পরীক্ষার নিয়ম বারবার ভাঙা হয়েছে', at: world.now() };
    endSessions(world, person);
  }
  return {
    message: account_blocked
      ? 'বারবার নিয়ম ভাঙায় আপনার আইডি ব্লক করা হয়েছে।'
      : 'পরীক্ষার নিয়ম ভাঙায় এই পরীক্ষার খাতা বাতিল করা হয়েছে।',
    exam_cancelled: true,
    account_blocked,
    contact_note: SUPPORT,
    offence_no,
    block_after: blockAfter,
  };
}

const leftBefore = (world: World, attempt: Attempt) =>
  world.integrityEvents.filter(
    ({ attemptId, kind }) => attemptId === attempt.id && kind === 'APP_BACKGROUND',
  ).length;

/** What counts towards a block of this person's account. */
export const offencesOf = (world: World, taker: Taker): IntegrityEvent[] =>
  world.integrityEvents.filter(
    (event) => sameTaker(event, taker) && isOffence(event) && event.review !== 'WAIVED',
  );

/** It has cost a paper. */
export const isOffence = ({ action }: IntegrityEvent): boolean =>
  action === 'EXAM_CANCELLED' || action === 'ACCOUNT_BLOCKED';
