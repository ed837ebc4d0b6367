/*
 * Checks how the list of sections is drawn, and what stays of it while it is fetched again or
 * cannot be had. Replies to /exam-hub are made up, held back or cut for a number of requests;
 * after these the world's own sections come, and their names show that a new reply has arrived.
 */
import { aMoment, expect, holdBack, message, openAs, test } from './kelvano';
import { pull } from './pull';

test('the sections show what is open, and stay while they are asked for again', async ({
  page,
  backend,
}) => {
  // Only the first track may show its number of tests: the second has 0, and the third is locked
  // in spite of its 5.
  const tracks = [
    { id: 1, name: 'এক', event_count: 2, question_count: 30 },
    { id: 2, name: 'দুই', event_count: 0 },
    { id: 3, name: 'তিন', event_count: 5, is_locked: true },
  ];
  const bank = { slug: 'bank', name: 'ব্যাংক', track_count: 3, question_count: 30, event_count: 7 };
  backend.faults.next('/exam-hub', { reply: [{ ...bank, tracks }, { name: 'খালি' }] });
  await openAs(page, 'student', ['sections']);
  await expect(page.getByText('3 ট্র্যাক • 30 প্রশ্ন • 7 টেস্ট')).toBeVisible();
  await expect(page.getByText(/^\d টেস্ট$/)).toHaveText(['2 টেস্ট']);
  await page.getByRole('button', { name: 'তিন' }).click();
  await expect(message(page)).toHaveText('তিন — গোছানোর কাজ চলছে, শীঘ্রই খুলে দেওয়া হবে');
  const category = page.getByRole('button', { name: 'ব্যাংক' });
  await category.click();
  await expect(page.getByText('এক', { exact: true })).toBeHidden();

  // Holds the reply until answer() is called, so that the old list can be looked at in the
  // meantime.
  const answer = await holdBack(page, '/exam-hub');
  await pull(page);
  await expect(page.getByRole('progressbar')).toBeHidden();
  await expect(category).toBeVisible();
  answer();
  await expect(page.getByText('ব্যাংক জব')).toBeVisible();
  await page.getByRole('button', { name: 'বিসিএস প্রিলিমিনারি' }).click();
  await expect(page.getByRole('heading', { name: 'বিসিএস প্রিলিমিনারি' })).toBeVisible();
  // Who comes back has them asked for again.
  await aMoment(page);
  // Has to wait from before the click, or a quick reply would be missed.
  const renewed = page.waitForResponse(/\/exam-hub$/);
  await page.getByRole('button', { name: 'ফিরে যান' }).click();
  await renewed;

  // The message comes in addition to the sections, which stay.
  backend.faults.next('/exam-hub', { cut: true, times: 3 });
  await pull(page);
  await expect(page.getByText('সার্ভারে সংযোগ করা যায়নি — ইন্টারনেট দেখুন')).toBeVisible();
  await expect(page.getByText('ব্যাংক জব')).toBeVisible();
});

for (const width of [390, 1280]) {
  test(`${width} px: the exams that could not be had are asked for again by who comes back`, async ({
    page,
    backend,
  }) => {
    await page.setViewportSize({ width, height: 800 });
    await openAs(page, 'student');
    backend.faults.next('/exam-hub', { cut: true, times: 3 });
    const bar = page.getByRole('navigation');
    const exams = bar.getByRole('button', { name: /^পরীক্ষা( সেকশন)?$/ });
    await exams.click();
    await expect(page.getByText('সার্ভারে সংযোগ করা যায়নি — ইন্টারনেট দেখুন')).toBeVisible();
    await bar.getByRole('button', { name: 'প্রোফাইল' }).click();
    // Coming back to the tab is enough, without a pull.
    await exams.click();
    await expect(page.getByText('ব্যাংক জব')).toBeVisible();
  });
}
