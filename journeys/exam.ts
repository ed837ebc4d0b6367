import type { BrowserContext, Page } from '@playwright/test';
import { type DemoPerson, open, openAs } from './kelvano';

/** From now on each page of the context opens at this exam, whatever became of the device's trail. */
export const stayAtExam = (context: BrowserContext, id: number) =>
  context.addInitScript((id) => {
    const trail = [{ k: 'exam', a: { id } }];
    localStorage.setItem('resume_trail_v2', JSON.stringify({ at: Date.now(), trail, tabs: {} }));
  }, id);

/** Opens the exam as somebody who is signed in, and accepts its rules. */
export async function sitExam(page: Page, id: number, who: DemoPerson = 'student') {
  await openAs(page, who, ['exam', { id }]);
  await acceptRules(page);
}

export const acceptRules = (page: Page) =>
  page.getByRole('button', { name: 'বুঝেছি, পরীক্ষা শুরু করুন' }).click();

/** The card of a question, counted from 1. */
export const question = (page: Page, number: number) =>
  page.getByRole('article', { name: `প্রশ্ন ${number}`, exact: true });

/** Chooses an answer, counted from 1. */
export const choose = (page: Page, number: number, place: number) =>
  question(page, number)
    .locator('[aria-pressed]')
    .nth(place - 1)
    .click();

export const reopen = async (page: Page) => {
  await open(page);
  await acceptRules(page);
};
