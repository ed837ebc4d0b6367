import { expect, holdBack, message, openAs, test } from './kelvano';

test('the sections show what is open, and stay while they are asked for again', async ({
  page,
  backend,
}) => {
  const tracks = [
    { name: 'এক', event_count: 2, question_count: 30 },
    { name: 'দুই', event_count: 0 },
    { name: 'তিন', event_count: 5, is_locked: true },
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

  const browser = await page.context().newCDPSession(page);
  const pull = async () => {
    // A page that comes back in sight takes no touch at first.
    await page.waitForTimeout(250);
    for (const y of [200, 260, 320, 380, 440]) {
      const type = y === 200 ? 'touchStart' : 'touchMove';
      await browser.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x: 195, y }] });
    }
    await browser.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  };
  const answer = await holdBack(page, '/exam-hub');
  await pull();
  await expect(page.getByRole('progressbar')).toBeHidden();
  await expect(category).toBeVisible();
  answer();
  await expect(page.getByText('ব্যাংক জব')).toBeVisible();
  await page.getByRole('button', { name: 'বিসিএস প্রিলিমিনারি' }).click();
  await expect(page.getByRole('heading', { name: 'বিসিএস প্রিলিমিনারি' })).toBeVisible();
  await page.getByRole('button', { name: 'ফিরে যান' }).click();

  backend.faults.next('/exam-hub', { cut: true });
  await pull();
  await expect(page.getByText('সার্ভারে সংযোগ করা যায়নি — ইন্টারনেট দেখুন')).toBeVisible();
  await expect(page.getByText('ব্যাংক জব')).toBeHidden();
  await expect(page.getByRole('button', { name: 'আবার চেষ্টা' })).toBeHidden();
});
