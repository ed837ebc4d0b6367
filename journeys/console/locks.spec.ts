/*
 * Turns locks at the administrators' desk and looks at what becomes of them in the backend's world
 * and in a student's menu. The first journey keeps desk and student open side by side, so the
 * student's page is reloaded to learn of a change. The second presses one switch twice over a slow
 * line and compares the two requests sent.
 */
import type { Page } from '@playwright/test';
import { openDesk } from '../desks';
import { expect, message, openAs, slowLine, test } from '../kelvano';

const at = (page: Page, key: string) => page.locator(`[data-key="${key}"]`);

test('what an administrator locks is closed to students until it is opened again', async ({
  page,
  browser,
  backend: { world, faults },
}) => {
  await openDesk(page, 'লক');
  const head = page.getByText(/^পরীক্ষার তাক \(/);
  await expect(head).toHaveText('পরীক্ষার তাক (2/8 তালাবদ্ধ)');

  // A change that failed leaves the switch where the record has it.
  faults.next('POST /admin/locks/track/3', { status: 500, reply: { message: 'এখন নয়।' } });
  await at(page, 'track-lock-3').click();
  await expect(message(page)).toHaveText('এখন নয়।');
  // A checked switch means open. After the failure it is still checked, and just the second press
  // raises the count from 2 to 3 of 8.
  await expect(at(page, 'track-lock-3')).toBeChecked();
  await at(page, 'track-lock-3').click();
  await expect(head).toHaveText('পরীক্ষার তাক (3/8 তালাবদ্ধ)');
  await expect(at(page, 'track-lock-3')).not.toBeChecked();
  await at(page, 'track-doc-2').click();
  await expect(page.getByText('ডকুমেন্টসে নেই')).toHaveCount(1);
  for (const key of ['store', 'ai_tutor']) {
    await at(page, `feature-lock-${key}`).click();
    await expect(at(page, `feature-lock-${key}`)).not.toBeChecked();
  }
  // The record says it the other way round from the switch: true is locked, so an unchecked store
  // stands here as true.
  expect(world.featureLocks).toMatchObject({ store: true, ai_tutor: true, subjects: false });

  const student = await openAs(browser, 'student', ['sections']);
  await student.getByRole('button', { name: 'বিসিএস প্রিলিমিনারি শীঘ্রই' }).click();
  await expect(message(student)).toContainText('গোছানোর কাজ চলছে');
  await student.goBack();
  await student.getByLabel('মেনু').click();
  const menu = student.getByRole('dialog');
  // Seeing the roadmap first proves that the menu is filled, so the missing tutor is hidden and
  // not merely late.
  await expect(menu.getByText('রোডম্যাপ')).toBeVisible();
  await expect(menu.getByText('AI টিউটর')).toHaveCount(0);
  await menu.getByText('স্টোর', { exact: true }).click();
  await expect(message(student)).toContainText('গোছানোর কাজ চলছে');

  await at(page, 'feature-lock-store').click();
  await expect(at(page, 'feature-lock-store')).toBeChecked();
  await student.reload();
  await student.getByLabel('মেনু').click();
  await menu.getByText('স্টোর', { exact: true }).click();
  await expect(student.getByRole('heading', { name: 'স্টোর' })).toBeVisible();
});

test('a lock turned twice in a row, over a slow line, is as it was', async ({
  page,
  backend: { world },
}) => {
  await openDesk(page, 'লক');
  const lock = at(page, 'feature-lock-store');
  const before = world.featureLocks.store;
  await expect(lock).toBeVisible();
  await slowLine(page);
  const sent: unknown[] = [];
  page.on('request', (request) => {
    if (request.method() === 'POST') sent.push(request.postDataJSON());
  });
  await lock.click();
  await lock.click();
  // Both requests are awaited before the record is read, because the lock has its old value before
  // anything is sent as well.
  await expect.poll(() => sent).toHaveLength(2);
  await expect.poll(() => world.featureLocks.store).toBe(before);
  // The second request must carry the opposite wish. Two equal ones would mean that the second
  // press went by a state not yet updated.
  expect(sent[0]).not.toEqual(sent[1]);
});
