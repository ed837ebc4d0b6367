import type { Page } from '@playwright/test';
import type { Backend } from '../backend/backend';
import { handIn, startAttempt } from '../backend/exams/attempts';
import type { Exam } from '../backend/exams/exams';
import { expect, signIn } from './kelvano';

const TANIA = { personId: 1, guestId: null };

/** A paper of the student's with so many right answers, then so many wrong ones. */
export function sit({ world }: Backend, exam: Exam, right: number, wrong: number) {
  const answers = exam.questionIds.slice(0, right + wrong).map((id, index) => {
    const { options } = world.questions.find((question) => question.id === id)!;
    const chosen = options.find(({ isCorrect }) => isCorrect === index < right)!;
    return { question_id: id, chosen_option_id: chosen.id };
  });
  startAttempt(world, exam, TANIA);
  return handIn(world, exam, TANIA, { answers, time_spent_sec: 125 });
}

/** Signs the student in, with this result as the page that was open last. */
export async function openResult(page: Page, examId: number) {
  await page.addInitScript((id) => {
    const trail = [{ k: 'result', a: { id } }];
    localStorage.setItem('resume_trail_v2', JSON.stringify({ at: Date.now(), trail, tabs: {} }));
  }, examId);
  await signIn(page, 'student');
  await expect(page.getByRole('heading', { name: 'ফলাফল' })).toBeVisible();
}
