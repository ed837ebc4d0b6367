import type { ReactNode } from 'react';
import { ExamResultScreen, GuestResultScreen, WrittenExamScreen } from '../pages';
import type { GuestExam } from './guest_exam';

/** The page that takes the exam's place once the paper has arrived. */
export const resultPage = (examEventId: number, guest: GuestExam | null): ReactNode =>
  guest ? (
    <GuestResultScreen examEventId={examEventId} mobile={guest.mobile} justIn />
  ) : (
    <ExamResultScreen examEventId={examEventId} justIn />
  );

/** Its code comes while the student answers: the line may be gone when the time is over. */
export const fetchResultPage = (guest: GuestExam | null): Promise<unknown> =>
  (guest ? GuestResultScreen : ExamResultScreen).preload().catch(() => {});

/** The page that takes the exam's place where it is a written one. */
export const writtenPage = (examEventId: number): ReactNode => (
  <WrittenExamScreen id={examEventId} />
);
