import type { Page } from '@playwright/test';
import { type Backend, type Exam, expect, handIn, openAs, startAttempt } from './kelvano';

const TANIA = { personId: 1, guestId: null };

/** A paper of the student's with `right` right answers, then `wrong` wrong ones. */
export function sit({ world }: Backend, exam: Exam, right: number, wrong: number) {
  const answers = exam.questionIds.slice(0, right + wrong).map((id, index) => {
    const { options } = world.questions.find((question) => question.id === id)!;
    const chosen = options.find(({ isCorrect }) => isCorrect === index < right)!;
    return { question_id: id, chosen_option_id: chosen.id };
  });
  startAttempt(world, exam, TANIA).startedAt -= 125_000;
  return handIn(world, exam, TANIA, { answers });
}

/** Opens the student's result of an exam. */
export async function openResult(page: Page, examId: number) {
  await openAs(page, 'student', ['result', { id: examId }]);
  await expect(page.getByRole('heading', { name: 'ফলাফল' })).toBeVisible();
}
