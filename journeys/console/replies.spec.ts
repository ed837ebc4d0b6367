/*
 * Checks how customers' replies are listed and answered over a line that breaks. Two kinds of loss
 * are told apart: `cut: true` leaves `world` without the answer, while `cut: 'reply'` stores it
 * and loses only the response. What the page says is compared with the reply in `world`, which a
 * test may also change itself, as if an answer had arrived late. Where timing matters, the page's
 * clock is installed before the page opens and then moved by hand until the list is next asked
 * for.
 */
import type { Page } from '@playwright/test';
import { passUntil, rest, stopClock } from '../clock';
import { openDesk } from '../desks';
import { addReply, expect, holdBack, message, openAs, test } from '../kelvano';

/**
 * Found by the reply's id, so it stays with the same reply when rows come or go.
 */
const at = (page: Page, key: string) => page.locator(`[data-key="${key}"]`);
const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).click();

test('a customer who wrote back is answered once, however often the line breaks', async ({
  page,
  backend: { world, faults },
}) => {
  await openDesk(page, 'সেটিংস');
  await press(page, 'গ্রাহকের উত্তর — ২ জনের জবাব বাকি');
  await expect(page.getByText('WhatsApp CRM চালু নেই')).toBeVisible();

  const reply = world.replies.at(-1)!;
  const card = at(page, `reply-${reply.id}`);
  const dialog = page.getByRole('dialog');
  const text = dialog.getByRole('textbox');
  const send = dialog.getByRole('button', { name: 'পাঠান' });
  const answer = () => card.getByRole('button', { name: /জবাব/ }).click();
  await answer();
  await text.fill('   ');
  await expect(send).toBeDisabled();
  // The spaces at both ends stay in the draft, which comes back unchanged below, but are gone from
  // what is stored.
  await text.fill(' হ্যাঁ, শনিবারও দেওয়া যাবে। ');
  await send.click();
  await expect(message(page)).toHaveText('WhatsApp CRM চালু নেই — জবাব যায়নি।');
  expect(reply.answer).toBeNull();

  // What was typed is there again after a way to the settings, and a lost answer is looked for before
  // anything is said.
  await press(page, 'ফিরে যান');
  await press(page, 'গ্রাহকের উত্তর — ২ জনের জবাব বাকি');
  Object.assign(world.whatsapp, {
    isOn: true,
    baseUrl: 'https://crm.example.com',
    keyHint: '••••',
  });
  const path = `/admin/whatsapp/replies/${reply.id}/respond`;
  faults.next(`POST ${path}`, { cut: true });
  await answer();
  await expect(text).toHaveValue(' হ্যাঁ, শনিবারও দেওয়া যাবে। ');
  await send.click();
  await expect(message(page)).toContainText('সংযোগ করা যায়নি');
  faults.next(`POST ${path}`, { cut: 'reply' });
  await answer();
  // Held back so that the busy state of the button lasts long enough to be checked.
  const goOn = await holdBack(page, path);
  await send.click();
  await expect(card.getByRole('button', { name: 'জবাব দিন' })).toHaveAttribute('aria-busy', 'true');
  goOn();
  await expect(message(page)).toHaveText('জবাব পাঠানো হয়েছে');
  expect(reply.answer).toBe('হ্যাঁ, শনিবারও দেওয়া যাবে।');
  await expect(card).toHaveCount(0);

  const other = world.replies.at(-2)!;
  await at(page, `reply-${other.id}`).getByRole('button', { name: 'লাগবে না' }).click();
  await expect(page.getByText('সব উত্তরের জবাব দেওয়া হয়ে গেছে')).toBeVisible();
  await press(page, /^সব$/);
  await expect(card).toContainText('✓ জবাব দেওয়া হয়েছে');
  await answer();
  await expect(text).toHaveValue('');
  await dialog.getByRole('button', { name: 'থাক' }).click();
  await at(page, `reply-${other.id}`).getByRole('button', { name: 'ফেরান' }).click();
  // Of the two that waited, one was answered and the other put aside and taken back, which leaves
  // one.
  await expect(page.getByText('১ জনের জবাব বাকি')).toBeVisible();

  await press(page, 'ফিরে যান');
  await expect(page.getByRole('button', { name: 'গ্রাহকের উত্তর — ১ জনের জবাব বাকি' })).toBeVisible();
});

/** Time runs until the list is asked for again. */
async function runToNextLook(page: Page): Promise<void> {
  let isAsked = false;
  // Not awaited, since the clock moves only in the loop below and the request depends on it. Steps
  // of a second end the run soon after the request, before brief messages have gone.
  void page.waitForRequest(/whatsapp\/replies/).then(() => {
    isAsked = true;
  });
  while (!isAsked) await page.clock.runFor(1000);
}

test('an answer that turns out to have gone is told, and the same words are another one', async ({
  page,
  backend: { world, faults },
}) => {
  const on = { isOn: true, baseUrl: 'https://crm.example.com', keyHint: '••••' };
  Object.assign(world.whatsapp, on);
  await openAs(page, 'administrator', ['admin.wa']);
  await press(page, /^সব$/);
  const reply = world.replies.at(-1)!;
  const answer = at(page, `reply-${reply.id}`).getByRole('button', { name: /জবাব/ });
  const dialog = page.getByRole('dialog');
  const send = async () => {
    await answer.click();
    await expect(dialog.getByRole('textbox')).toHaveValue('');
    await dialog.getByRole('textbox').fill('হ্যাঁ');
    await dialog.getByRole('button', { name: 'পাঠান' }).click();
  };
  // The list has to be loaded before the route is set, or that load would use up the one request
  // that gets through.
  await expect(answer).toBeVisible();
  // The list is there before it goes out, and nobody gets it afterwards.
  const list = '**/admin/whatsapp/replies?*';
  let isBefore = true;
  await page.route(list, (route) => {
    // The look before sending gets through and still finds no answer; the one after the lost
    // response gets 500, so the page can't tell whether the answer went out.
    if (!isBefore) return route.fulfill({ status: 500, json: { message: 'এখন নয়।' } });
    isBefore = false;
    return route.continue();
  });
  faults.next(`POST /admin/whatsapp/replies/${reply.id}/respond`, { cut: 'reply' });
  await send();
  await expect(message(page)).toContainText('জানা যায়নি');
  await expect(page.getByText('এখন নয়।')).toBeVisible();
  await expect(answer).toBeVisible();
  // From here the list can be read again, and the refresh finds the answer that was stored all
  // along.
  await page.unroute(list);
  await press(page, 'রিফ্রেশ');
  await expect(message(page)).toHaveText('জবাব পাঠানো হয়েছে');
  await expect(page.getByText('এখন নয়।')).toBeHidden();

  const first = reply.answeredAt!;
  await send();
  // The words are the same as before, so only a later time proves that a second answer was stored.
  await expect.poll(() => reply.answeredAt).toBeGreaterThan(first);
});

test('an answer that turns out to have gone leaves the dialog that stands open', async ({
  page,
  backend: { world, faults },
}) => {
  const on = { isOn: true, baseUrl: 'https://crm.example.com', keyHint: '••••' };
  Object.assign(world.whatsapp, on);
  await page.clock.install();
  await openAs(page, 'administrator', ['admin.wa']);
  const reply = world.replies.at(-1)!;
  const answer = at(page, `reply-${reply.id}`).getByRole('button', { name: /জবাব/ });
  const dialog = page.getByRole('dialog');
  await answer.click();
  await dialog.getByRole('textbox').fill('হ্যাঁ');
  // It arrives only after somebody has looked for it.
  const path = `/admin/whatsapp/replies/${reply.id}/respond`;
  faults.next(`POST ${path}`, { cut: true });
  await dialog.getByRole('button', { name: 'পাঠান' }).click();
  await expect(message(page)).toContainText('সংযোগ করা যায়নি');
  await answer.click();
  await expect(dialog.getByRole('textbox')).toHaveValue('হ্যাঁ');
  // Stands for the lost answer arriving after all, while the dialog is open again with the same
  // words.
  Object.assign(reply, { answer: 'হ্যাঁ', answeredAt: world.now() });
  // And no further: what the look finds is told for a few seconds only.
  await runToNextLook(page);
  await expect(message(page)).toHaveText('জবাব পাঠানো হয়েছে');
  await expect(dialog.getByRole('textbox')).toHaveValue('');
  await expect(dialog.getByRole('button', { name: 'পাঠান' })).toBeDisabled();
});

test('new replies come by themselves, and never under the finger', async ({
  page,
  backend: { world },
}) => {
  await page.clock.install();
  await openAs(page, 'administrator', ['admin.wa']);
  const first = at(page, `reply-${world.replies.at(-1)!.id}`);
  const done = first.getByRole('button', { name: 'লাগবে না' });
  await expect(done).toBeVisible();
  await stopClock(page);
  await rest(page);
  // Measured before the new reply comes, because the mouse has to go where the button was; a click
  // on the locator would follow it to its new place.
  const box = (await done.boundingBox())!;
  const fresh = addReply(world, { phone: '01711000099', text: 'লিংকটা আবার দিন' });
  const letGo = await holdBack(page, '/admin/whatsapp/replies');
  await runToNextLook(page);
  letGo();
  await passUntil(page, () => at(page, `reply-${fresh.id}`).isVisible());
  await page.mouse.click(box.x + box.width / 2, box.y + box.height / 2);
  // Leaves real time for a request that the press may have caused to reach `world` before it is
  // counted.
  await page.waitForTimeout(300);
  await expect(at(page, `reply-${fresh.id}`)).toContainText('অজানা');
  expect(world.replies.filter(({ handledAt }) => handledAt !== null)).toHaveLength(1);
});
