import { asFlag, type JsonMap } from '../../util/parse';

/**
 * Where a tap on an exam leads: to the sitting, to a written exam's own page, to the result; or why
 * it leads nowhere yet: the exam is still to come, or needs a course or the premium membership.
 */
export type ExamDoor = 'exam' | 'written' | 'result' | 'soon' | Gate;
type Gate = 'course' | 'premium';

/** For this user, as "/me" tells of them. A result is never kept from who has one. */
export function examDoor(exam: JsonMap, user: JsonMap): ExamDoor {
  if (exam.state === 'UPCOMING') return 'soon';
  const isWritten = asFlag(exam.written_only);
  const gate = gateOf(exam, user);
  if (asFlag(exam.attempted) && (gate || !asFlag(exam.can_retake))) {
    return isWritten ? 'written' : 'result';
  }
  return gate ?? (isWritten ? 'written' : 'exam');
}

/** What somebody needs before they may take the exam. Where that isn't known the backend decides. */
export function gateOf(exam: JsonMap, user: JsonMap): Gate | null {
  if (exam.unlocked === false) return 'course';
  return asFlag(exam.is_premium) && user.is_premium === false ? 'premium' : null;
}
