/*
 * Follows a student from the overall numbers to single results, and then a newcomer who has none.
 * The first test walks down through the progress screen, an attempt and its ranking, and comes
 * back up with two steps before it opens the list of results. The second replaces one reply of the
 * API with its own attempts, and then empties the world's attempts for the empty state.
 */
import type { Page } from '@playwright/test';
import { expect, openAs, test } from './kelvano';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const back = (page: Page) => page.getByLabel('ফিরে যান').last().click();

test('a student sees whether the work pays off, and who did better @core', async ({ page }) => {
  await openAs(page, 'student');
  await button(page, /^মোট পরীক্ষা/).click();
  const weeks = page.locator('[data-key="progress-growth"]').getByRole('img');
  await expect(weeks).toHaveCount(12);
  await weeks.last().hover();
  await expect(page.getByText(/^\S+ — ৩টি পরীক্ষা, গড় \S+%$/)).toBeVisible();

  await page
    .locator('[data-key="progress-attempts"]')
    .getByText('শিক্ষক নিবন্ধন স্কুল পর্যায়: মডেল টেস্ট ০৮')
    .click();
  await button(page, 'মেধাতালিকা').click();
  const rows = page.locator('[data-key="long-list"] > *');
  await expect(rows).toHaveCount(13);
  await expect(page.locator('[aria-current="true"]')).toContainText('তানিয়া রহমান');
  const search = page.getByPlaceholder('নাম, আইডি বা র‍্যাঙ্ক দিয়ে খুঁজুন');
  await search.fill('তানিয়া');
  await expect(rows).toHaveCount(1);
  await expect(page.getByText('১৩ জনের মধ্যে ১ জন মিলেছে')).toBeVisible();
  // Blanks alone count as no search, so the line with the full total returns.
  await search.fill('  ');
  await expect(page.getByText('মোট ১৩ জন পরীক্ষা দিয়েছে')).toBeVisible();
  await back(page);
  await back(page);

  await button(page, 'সব ফলাফল ও খাতা').last().click();
  // The first digit may not be 0, so an empty list would fail here: 12 matches and 0 does not.
  await expect(page.getByText(/^[1-9]\d* টি ফলাফল$/)).toBeVisible();
  await page.getByPlaceholder('পরীক্ষার নাম দিয়ে খুঁজুন').fill('কুইজ');
  await expect(page.getByText(/^[1-9]\d*\/\d+ টি মিলেছে$/)).toBeVisible();
});

test('a marked script says that it can be opened, and a newcomer is led to the first exam', async ({
  page,
  backend,
}) => {
  const written = { kind: 'WRITTEN', type: 'EXAM', title: 'রচনা', exam_event_id: 1 };
  // The marks come as a number and the total as a string, and both must show as 7/10. The empty
  // second entry must neither break the list nor get the hint, which is expected exactly once.
  const attempts = [{ ...written, score: 7, total_marks: '10' }, {}];
  await page.route('**/attempts?written=1', (route) => route.fulfill({ json: attempts }));
  await openAs(page, 'student', ['history']);
  await expect(page.getByText('চাপলে শিক্ষকের দেখা খাতা →')).toHaveCount(1);
  await expect(page.getByText('7/10')).toBeVisible();

  // Has to happen before the next openAs, so that the progress screen loads without any attempt.
  backend.world.attempts.length = 0;
  await openAs(page, 'student', ['progress']);
  await expect(page.getByText('অনুশীলন শুরু করলে এখানে অগ্রগতি দেখা যাবে')).toBeVisible();
  await button(page, 'পরীক্ষা দিন').last().click();
  await expect(page.getByRole('heading', { name: 'সব পরীক্ষা' })).toBeVisible();
});
