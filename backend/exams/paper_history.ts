import { momentLabel, spanLabel } from '../labels';
import type { Attempt } from './attempts';

const SUBMITTED_BY = {
  HAND: 'নিজে জমা দিয়েছেন',
  TIME: 'সময় শেষ হওয়ায় নিজে থেকে জমা হয়েছে',
  EXIT: 'পরীক্ষা থেকে বের হওয়ায় জমা হয়েছে',
  TABS: 'বারবার অ্যাপ ছেড়ে যাওয়ায় জমা নেওয়া হয়েছে',
};

/** A paper is cancelled for no reason too, and then the reason is an empty text. */
export const isCancelled = ({ cancelledFor }: Attempt): boolean => cancelledFor !== null;

/** When a paper that was handed in was begun and ended, and how. */
export const historyOf = (attempt: Attempt) => ({
  started_label: momentLabel(attempt.startedAt),
  submitted_label: momentLabel(attempt.submittedAt ?? 0),
  duration_label: spanLabel(attempt.spentMs),
  auto_submitted: attempt.submittedBy !== 'HAND',
  submit_reason_label: isCancelled(attempt) ? 'খাতা বাতিল হয়েছে' : SUBMITTED_BY[attempt.submittedBy],
  cancelled: isCancelled(attempt),
  cancelled_reason: attempt.cancelledFor,
});
