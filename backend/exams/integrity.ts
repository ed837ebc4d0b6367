import { bn } from '../../src/util/digits';
import type { Person } from '../accounts/people';
import { add } from '../records';
import type { World } from '../world';
import { type Attempt, openAttempt, type Taker } from './attempts';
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
  /** An administrator took it back. */
  isWaived: boolean;
}

/** How often something may happen. */
export interface IntegrityLimits {
  /** The client was left so often: the paper is handed in. */
  tabLimit: number;
  /** So many cancelled papers block the account. */
  blockAfter: number;
}

const SUPPORT = 'ভুলবশত হয়ে থাকলে সাপোর্টে যোগাযোগ করুন — অ্যাডমিন যাচাই করে দেখবেন।';

export const isBlocked = (world: World, { id, block }: Person): boolean =>
  block !== null ||
  world.integrityEvents.some(
    (event) => event.personId === id && event.action === 'ACCOUNT_BLOCKED' && !event.isWaived,
  );

/** Records the event and gives the verdict on it, as the client reads it. */
export function judge(world: World, exam: Exam, taker: Taker, details: Record<string, unknown>) {
  const { tabLimit, blockAfter } = world.integrityLimits;
  const attempt = openAttempt(world, exam, taker);
  const kind = String(details.kind);
  const record = (action: IntegrityEvent['action']) =>
    add(world.integrityEvents, {
      personId: taker.personId,
      guestId: taker.guestId,
      examId: exam.id,
      attemptId: attempt?.id ?? null,
      at: world.now(),
      kind,
      details,
      action,
      isWaived: false,
    });

  if (!attempt || attempt.isPractice) {
    record('IGNORED');
    return { message: '', silent: true };
  }
  if (kind === 'APP_BACKGROUND') {
    const tab_no = 1 + leftBefore(world, attempt);
    const force_submit = tab_no >= tabLimit;
    record(force_submit ? 'SUBMITTED' : 'WARNED');
    const message = force_submit
      ? 'বারবার পরীক্ষার পর্দা ছেড়ে যাওয়ায় আপনার খাতা জমা নেওয়া হচ্ছে।'
      : `পরীক্ষার পর্দা ছেড়ে গিয়েছিলেন (${bn(tab_no)}/${bn(tabLimit)})। ${bn(tabLimit)} বার হলে খাতা নিজে থেকেই জমা হয়ে যাবে।`;
    return { message, force_submit, tab_no, tab_limit: tabLimit };
  }
  const offence_no = 1 + offencesBefore(world, taker);
  const account_blocked = taker.personId !== null && offence_no >= blockAfter;
  record(account_blocked ? 'ACCOUNT_BLOCKED' : 'EXAM_CANCELLED');
  attempt.submittedAt = world.now();
  attempt.spentMs = attempt.submittedAt - attempt.startedAt;
  attempt.cancelledFor = 'স্ক্রিনশট, রেকর্ড বা বাইরের ডিসপ্লে ধরা পড়েছে';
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

const offencesBefore = (world: World, { personId, guestId }: Taker) =>
  world.integrityEvents.filter(
    (event) =>
      event.personId === personId &&
      event.guestId === guestId &&
      ['EXAM_CANCELLED', 'ACCOUNT_BLOCKED'].includes(event.action) &&
      !event.isWaived,
  ).length;
