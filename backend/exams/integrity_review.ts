import type { Person } from '../accounts/people';
import { momentLabel } from '../labels';
import type { World } from '../world';
import { CANCELLED_FOR, type IntegrityEvent, isOffence, offencesOf } from './integrity';

/**
 * An administrator's word on an event. Waiving it gives the paper back and takes the event out of the
 * count that leads to a block; a block that there is stays. Either can be said after the other.
 */
export function review(
  world: World,
  event: IntegrityEvent,
  verdict: 'UPHELD' | 'WAIVED',
  note = event.note,
): void {
  Object.assign(event, { review: verdict, note });
  const paper = isOffence(event) && world.attempts.find(({ id }) => id === event.attemptId);
  if (!paper) return;
  // One that somebody cancelled for another reason stays as it is.
  if (verdict === 'UPHELD') paper.cancelledFor ??= CANCELLED_FOR;
  else if (paper.cancelledFor === CANCELLED_FOR) paper.cancelledFor = null;
}

/** Lets a person in again, and waives what would block them anew at once. Answers how much that was. */
export function unblock(world: World, person: Person): number {
  const counted = offencesOf(world, { personId: person.id, guestId: null });
  for (const event of counted) review(world, event, 'WAIVED');
  person.block = null;
  return counted.length;
}

const KINDS = new Map([
  ['SCREENSHOT', 'স্ক্রিনশট নেওয়া'],
  ['SCREEN_RECORD', 'স্ক্রিন রেকর্ড করা'],
  ['EXTERNAL_DISPLAY', 'বাইরের ডিসপ্লে যুক্ত করা'],
  ['APP_BACKGROUND', 'পরীক্ষার পর্দা ছেড়ে যাওয়া'],
]);

const ACTIONS: Record<IntegrityEvent['action'], string> = {
  IGNORED: 'কিছু করা হয়নি',
  WARNED: 'সতর্ক করা হয়েছে',
  SUBMITTED: 'খাতা জমা নেওয়া হয়েছে',
  EXAM_CANCELLED: 'খাতা বাতিল',
  ACCOUNT_BLOCKED: 'আইডি ব্লক',
};

/** An event in words, as every page of the console tells it. */
export const eventLabels = ({ kind, at, details, action }: IntegrityEvent) => ({
  kind_label: KINDS.get(kind) ?? kind,
  occurred_label: momentLabel(at),
  question_index: typeof details.question_index === 'number' ? details.question_index : null,
  action_label: ACTIONS[action],
});
