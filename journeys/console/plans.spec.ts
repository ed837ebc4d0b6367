/*
 * Plans are handled in the browser here, and the results are checked twice: on the page and in the
 * backend's own list. One test takes a plan from creation through change to deletion; the others
 * reopen a plan over a slow line and cut the reading of the list. Faults are queued by method and
 * path before the click that is to meet them, so the order of those lines matters.
 */
import { comeIn } from '../clock';
import { expect, test } from '../gallery';
import { holdBack, message, slowLine } from '../kelvano';
import { pull } from '../pull';

const OFFLINE = 'সার্ভারে সংযোগ করা যায়নি — ইন্টারনেট দেখুন';

// The name is matched exactly because a loose match would also take a button such as 'নতুন
// প্ল্যান'.
test.beforeEach(({ page }) => page.getByRole('button', { name: 'প্ল্যান', exact: true }).click());

test('a plan is created, changed and deleted, and never free by a slip of the hand', async ({
  page,
  backend,
}) => {
  // The list is taken once, so the later counts rely on the backend changing this same array.
  const { plans } = backend.world;
  const dialog = page.getByRole('dialog');
  const field = (label: string) => dialog.getByLabel(label, { exact: true });
  const press = async (name: string) => {
    const button = dialog.getByRole('button', { name });
    await comeIn(page);
    // The middle of the button must belong to the button or to something inside it. With x 100, y
    // 700, width 80 and height 40 the point is (140, 720). A point outside the window gives null,
    // which counts as covered.
    const isFree = await button.evaluate((button) => {
      const { x, y, width, height } = button.getBoundingClientRect();
      return button.contains(document.elementFromPoint(x + width / 2, y + height / 2));
    });
    expect(isFree, 'no message stands before it').toBe(true);
    await button.click();
  };
  const card = (text: string) => page.getByText(text, { exact: true });

  await page.getByRole('button', { name: 'নতুন প্ল্যান' }).click();
  // The field is 460 pixels wide in a window of 1000, and 240 in one of 320. The last size stays,
  // so the presses below are made in the narrow window.
  for (const [window, content] of [
    [1000, 460],
    [500, 372],
    [320, 240],
  ] as const) {
    await page.setViewportSize({ width: window, height: 844 });
    await expect.poll(async () => (await field('নাম').boundingBox())!.width).toBe(content);
  }
  await field('নাম').fill('তিন মাস');
  await field('নাম').press('Enter');
  await expect(field('দাম (৳)')).toBeFocused();
  // Number('1e3') would give 1000 and Number('499.50') a fraction, so a plain conversion is not
  // enough to refuse these.
  for (const wrong of ['499.50', '1,499', '1e3']) {
    await field('দাম (৳)').fill(wrong);
    await press('সেভ');
    await expect(field('দাম (৳)')).toBeFocused();
    await expect(dialog.getByRole('alert')).toHaveText('পূর্ণসংখ্যায় লিখুন, যেমন ২৫০');
  }
  // Bengali digits are accepted and stored as the number 399, and the alert goes on typing, before
  // another save.
  await field('দাম (৳)').fill('৩৯৯');
  await expect(dialog.getByRole('alert')).toHaveCount(0);
  await field('মেয়াদ (দিন)').fill('৯০');
  await field('ফিচার (প্রতি লাইনে একটি)').fill('এক\n\nদুই');
  await field('অফার (আলাদা section-এ)').click();
  // This attempt is cut and the next goes through, so three plans must become four, not five.
  backend.faults.next('POST /admin/plans', { cut: true });
  await press('সেভ');
  await expect(message(page)).toContainText('সংযোগ করা যায়নি');
  // Nothing closes it while it is being saved, and what is typed stays.
  const letGo = await holdBack(page, 'POST /admin/plans');
  await press('সেভ');
  await expect(message(page)).toBeHidden();
  await page.keyboard.press('Escape');
  await page.mouse.click(10, 400);
  await expect(dialog.getByRole('button', { name: 'বাতিল' })).toBeDisabled();
  await expect(field('নাম')).toHaveValue('তিন মাস');
  // The save gets its answer only from here on; a wait for the card above this line would run out.
  letGo();
  await expect(card('৳399 • 90 দিন')).toBeVisible();
  await expect(dialog).toBeHidden();
  expect(plans).toHaveLength(4);
  const features = 'এক\n\nদুই';
  expect(plans[3]).toMatchObject({ price: 399, durationDays: 90, features, isOffer: true });

  await page.getByRole('button', { name: 'সম্পাদনা' }).last().click();
  // An emptied price is stored as 0, while the features, which nobody touched, must come through
  // the save unchanged.
  await field('দাম (৳)').fill('');
  await press('সেভ');
  await expect(card('৳0 • 90 দিন')).toBeVisible();
  expect(plans[3]).toMatchObject({ price: 0, durationDays: 90, features });

  const remove = page.getByRole('button', { name: 'মুছুন' }).last();
  await remove.click();
  await expect(dialog).toContainText('"তিন মাস" মুছে যাবে।');
  await press('না');
  expect(plans).toHaveLength(4);
  // The new plan has the id 4. The first round of the loop meets this refusal and shows its
  // message; the second has no fault left and brings the list back to three.
  backend.faults.next('DELETE /admin/plans/4', { status: 409, reply: { message: 'বিক্রি হয়েছে।' } });
  for (const end of ['বিক্রি হয়েছে।', null]) {
    await remove.click();
    await press('মুছুন');
    if (end) await expect(message(page)).toHaveText(end);
  }
  await expect(card('তিন মাস')).toBeHidden();
  expect(plans).toHaveLength(3);
});

test('a plan that is opened again at once, over a slow line, is the new one', async ({
  page,
  backend: { world },
}) => {
  const dialog = page.getByRole('dialog');
  const edit = page.getByRole('button', { name: 'সম্পাদনা' }).first();
  const change = async (label: string, value: string) => {
    await dialog.getByLabel(label, { exact: true }).fill(value);
    await dialog.getByRole('button', { name: 'সেভ' }).click();
    await expect(dialog).toBeHidden();
  };
  await slowLine(page);
  await edit.click();
  await change('দাম (৳)', '999');
  // Nothing waits for the list between the closing and this click, so a form filled from an older
  // copy would show the old price.
  await edit.click();
  await expect(dialog.getByLabel('দাম (৳)', { exact: true })).toHaveValue('999');
  await change('মেয়াদ (দিন)', '45');
  // The second save changes only the duration; had it carried the old price along, 999 would be
  // lost.
  expect(world.plans[0]).toMatchObject({ price: 999, durationDays: 45 });
});

test('plans that can’t be read anew stand there with the reason, until they come', async ({
  page,
  backend,
}) => {
  const first = page.getByText('মাসিক প্রিমিয়াম');
  const why = page.getByText(OFFLINE);
  await expect(first).toBeVisible();
  backend.faults.next('GET /admin/plans', { cut: true, times: 3 });
  await pull(page);
  // The reason has to stand beside the plans already shown, not in their place.
  await expect(why).toBeVisible();
  await expect(first).toBeVisible();
  await pull(page);
  await expect(why).toBeHidden();

  await page.getByRole('button', { name: 'সম্পাদনা' }).first().click();
  await page.getByRole('dialog').getByLabel('নাম').fill('এক মাস');
  await expect(page.getByRole('dialog').getByRole('button', { name: 'সেভ' })).toBeEnabled();
  // The form reads the plan, and then the list doesn't come.
  backend.faults.next('GET /admin/plans', {});
  // Faults of one path are taken in turn: the empty one lets a read through, and the three after
  // it are cut. The old name therefore stays on the page although the new one is saved, until the
  // retry.
  backend.faults.next('GET /admin/plans', { cut: true, times: 3 });
  await page.getByRole('dialog').getByRole('button', { name: 'সেভ' }).click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(why).toBeVisible();
  await expect(first).toBeVisible();
  await page.getByRole('button', { name: 'আবার চেষ্টা' }).click();
  await expect(page.getByText('এক মাস')).toBeVisible();
});
