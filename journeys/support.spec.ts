/*
 * Takes the help pages through tickets, problem reports and the copying of a student's ID, mostly
 * from the student's side and in one test from the team's as well. Tests either send through the
 * page or plant a ticket with `openTicket` and `say`, then compare the screen with
 * `backend.world`. `holdBack` keeps an exchange waiting until the function it returns is called,
 * which fixes the order of events that would otherwise race; `faults.next` makes coming requests
 * fail. The ID test runs on `withGallery` instead of the usual `test`.
 */
import { test as withGallery } from './gallery';
import {
  aMoment,
  expect,
  holdBack,
  message,
  open,
  openAs,
  openTicket,
  say,
  test,
  upToDate,
} from './kelvano';

const QUESTION = 'টাকা কেটেছে, কোর্স খোলেনি।';

test('a student asks, the team answers, and both see where it stands', async ({
  page,
  browser,
  backend,
}) => {
  const back = () => page.getByRole('button', { name: 'ফিরে যান' }).click();
  const help = page.getByRole('button', { name: 'সাপোর্ট' });
  await openAs(page, 'student');
  await expect(page.getByText('সমস্যা হলে এখানে লিখুন, আমরা উত্তর দেব।')).toBeVisible();
  await help.click();
  await expect(page.getByText('কোনো টিকিট নেই')).toBeVisible();

  await page.getByRole('button', { name: 'নতুন টিকিট' }).click();
  const sheet = page.getByRole('dialog');
  await sheet.getByLabel('বিষয়').fill('পেমেন্ট');
  await sheet.getByRole('button', { name: 'পাঠান' }).click();
  await expect(message(page)).toHaveText('বিষয় আর বিস্তারিত দুটোই লিখুন।');
  await message(page).click();
  await sheet.getByRole('button', { name: 'পেমেন্ট' }).click();
  await sheet.getByLabel('বিস্তারিত লিখুন').fill(QUESTION);
  backend.faults.next('POST /tickets', { cut: true });
  await sheet.getByRole('button', { name: 'পাঠান' }).click();
  await expect(message(page)).toContainText('সংযোগ করা যায়নি');
  // Measured in pixels from the top: a message at 500 that is 60 high ends at 560, so the button
  // may begin at 560 but not at 559.
  const said = (await message(page).boundingBox())!;
  const send = (await sheet.getByRole('button', { name: 'পাঠান' }).boundingBox())!;
  expect(said.y + said.height, 'the message leaves the button free').toBeLessThanOrEqual(send.y);
  // Who closes the sheet too early finds the ticket all the same.
  const answer = await holdBack(page, '/tickets');
  await sheet.getByRole('button', { name: 'পাঠান' }).click();
  await sheet.getByRole('button', { name: 'বন্ধ করুন' }).click();
  // Let go only now, so the answer comes when the sheet that asked for it is closed; the card must
  // appear in the list regardless.
  answer();
  const card = page.getByRole('button', { name: 'পেমেন্ট' });
  await expect(card).toContainText('খোলা');
  const ticket = backend.world.tickets.at(-1)!;
  expect(ticket).toMatchObject({ personId: 1, subject: 'পেমেন্ট', category: 'PAYMENT' });

  const thread = { id: ticket.id, admin: true };
  // Given the browser instead of a page, `openAs` returns a page of its own, so student and team
  // stay signed in side by side.
  const desk = await openAs(browser, 'administrator', ['ticket', thread]);
  await expect(desk.getByText(QUESTION)).toBeVisible();
  await expect(desk.getByText('তানিয়া রহমান • 01000000001')).toBeVisible();
  await desk.getByLabel('উত্তর লিখুন…').fill('খুলে দিয়েছি।\nদেখুন তো।');
  await desk.getByRole('button', { name: 'পাঠান' }).click();
  // The tap only asks, and names the number of messages; `smsCopies` stays empty until the dialog
  // is confirmed.
  await desk.getByLabel('উত্তরটা SMS-এও পাঠান (টাকা খরচ হয়)').click();
  await expect(desk.getByText('১টি SMS')).toBeVisible();
  expect(ticket.smsCopies).toEqual([]);
  await desk.getByRole('dialog').getByRole('button', { name: 'পাঠান' }).click();
  await expect(message(desk)).toHaveText('SMS পাঠানো হয়েছে।');
  expect(ticket.smsCopies).toEqual(['খুলে দিয়েছি।\nদেখুন তো।']);

  await page.reload();
  // The client opens where it was.
  await expect(card).toContainText('নতুন উত্তর');
  await back();
  await expect(help.locator('..')).toContainText('১');
  await help.click();
  await card.click();
  await expect(page.getByText('দেখুন তো।')).toBeVisible();
  const reply = page.getByLabel('উত্তর লিখুন…');
  await expect(page.getByRole('button', { name: 'পাঠান' })).toBeDisabled();
  await reply.fill('এখন খুলেছে');
  backend.faults.next(`POST /tickets/${ticket.id}/reply`, { status: 500 });
  await page.getByRole('button', { name: 'পাঠান' }).click();
  await message(page).click();
  await expect(reply).toHaveValue('এখন খুলেছে');
  await upToDate(page);
  // The old thread would look as if nothing had been sent.
  backend.faults.next(`GET /tickets/${ticket.id}`, {});
  // One reading of the thread passes, the next three are cut. The reply itself has arrived, so the
  // field empties although the thread can't be shown until somebody tries again.
  backend.faults.next(`GET /tickets/${ticket.id}`, { cut: true, times: 3 });
  await page.getByRole('button', { name: 'পাঠান' }).click();
  await expect(reply).toHaveValue('');
  await page.getByRole('button', { name: 'আবার চেষ্টা' }).click();
  await expect(page.getByText('এখন খুলেছে')).toBeVisible();
  await back();
  // Three are the question, the team's answer and the reply; the attempt that got a 500 must not
  // count as a fourth.
  await expect(card).toContainText('৩ মেসেজ');
  await expect(card).not.toContainText('নতুন উত্তর');
  await back();
  await expect(help.locator('..')).not.toContainText('১');

  await desk.getByLabel('অবস্থা বদলান').click();
  await desk.getByRole('menuitemradio', { name: 'বন্ধ করুন' }).click();
  await expect(desk.getByText('বন্ধ', { exact: true })).toBeVisible();
  await expect(desk.getByText('এখন খুলেছে')).toBeVisible();
  await expect(desk.getByLabel('উত্তর লিখুন…')).toBeVisible();
  await help.click();
  await card.click();
  await expect(page.getByText('এই টিকিট বন্ধ। দরকার হলে নতুন টিকিট খুলুন।')).toBeVisible();
  await expect(reply).toBeHidden();
});

test('what a student asks stands there once, though the answers to it are lost', async ({
  page,
  backend: { world, faults },
}) => {
  await openAs(page, 'student', ['support']);
  const send = () => page.getByRole('button', { name: 'পাঠান' }).click();
  await page.getByRole('button', { name: 'নতুন টিকিট' }).click();
  await page.getByLabel('বিষয়').fill('পেমেন্ট');
  await page.getByLabel('বিস্তারিত লিখুন').fill(QUESTION);
  faults.next('POST /tickets', { cut: 'reply' });
  await send();
  await expect(page.getByRole('dialog')).toBeHidden();
  await page.getByRole('button', { name: 'পেমেন্ট' }).click();

  const reply = page.getByLabel('উত্তর লিখুন…');
  await reply.fill('কেউ আছেন?');
  // Matched as method and path together; the pattern leaves the ticket's id open, which this test
  // doesn't know at this point.
  faults.next(/^POST .*reply$/, { cut: 'reply' });
  await send();
  await expect(reply).toHaveValue('');

  // Neither what has come of it nor the thread can be read at first.
  await upToDate(page);
  await reply.fill('এখনো খোলেনি');
  faults.next(/^POST .*reply$/, { cut: 'reply' });
  // The `$` right after the digits keeps the path of a reply out, so these two faults strike only
  // the reading of the thread.
  faults.next(/^GET .tickets.\d+$/, {});
  faults.next(/^GET .tickets.\d+$/, { cut: true, times: 6 });
  await send();
  await page.getByRole('button', { name: 'আবার চেষ্টা' }).click();
  await expect(reply).toHaveValue('');
  const own = world.tickets.filter(({ personId }) => personId === 1);
  // Comparing the nested lists whole shows in one go that there is one ticket with three messages
  // in order; a doubled ticket or reply would fail.
  expect(own.map(({ messages }) => messages.map(({ body }) => body))).toEqual([
    [QUESTION, 'কেউ আছেন?', 'এখনো খোলেনি'],
  ]);
});

test('an answer that was read after a restart is no longer new', async ({ page, backend }) => {
  const own = { personId: 1, subject: 'পেমেন্ট', category: 'PAYMENT' };
  const ticket = openTicket(backend.world, own, QUESTION);
  // Opens two pages, the thread on top of the list, so that going back has somewhere to lead.
  await openAs(page, 'student', ['support'], ['ticket', { id: ticket.id }]);
  const help = page.getByRole('button', { name: 'সাপোর্ট' });
  const card = page.getByRole('button', { name: 'পেমেন্ট' });
  const back = () => page.getByRole('button', { name: 'ফিরে যান' }).click();
  await expect(page.getByText(QUESTION)).toBeVisible();

  say(backend.world, ticket, { personId: 4, byTeam: true, body: 'খুলে দিয়েছি।' });
  // The list, and the home below it, are there before the thread.
  const answer = await holdBack(page, `/tickets/${ticket.id}`);
  await page.reload();
  // Attached rather than visible, because the thread page lies over the list.
  await expect(page.getByText('নতুন উত্তর')).toBeAttached();
  answer();
  await expect(page.getByText('খুলে দিয়েছি।')).toBeVisible();
  await aMoment(page);
  await back();
  // The list was loaded while the answer was still new, so it must drop that mark once the thread
  // has been read.
  await expect(card).not.toContainText('নতুন উত্তর');
  await back();
  await expect(help.locator('..')).not.toContainText('১');
});

test('the help button gives way to who reads on, and nobody loses it', async ({ page }) => {
  await openAs(page, 'student');
  const help = page.locator('.help');
  // Finds the scrolling part that holds the heading and moves it by `way` pixels, down if
  // positive. The number is handed over as an argument because the inner function runs in the
  // browser, where it can't see this scope.
  const scroll = (way: number) =>
    page
      .getByRole('heading', { name: 'আরও যা আছে' })
      .evaluate((part, way) => part.closest('.k-scroll')!.scrollBy(0, way), way);
  const open = (tab: string) =>
    page.getByRole('navigation').getByRole('button', { name: tab }).click();
  // The first tap ends its introduction.
  await open('হোম');
  await scroll(200);
  await expect(help).toHaveCSS('opacity', '0');
  // Another tab brings the button back and the return hides it again: how far somebody has read
  // counts for the tab, not for the whole client.
  await open('প্রোফাইল');
  await expect(help).toHaveCSS('opacity', '1');
  await open('হোম');
  await expect(help).toHaveCSS('opacity', '0');
  await scroll(-50);
  await expect(help).toHaveCSS('opacity', '1');
  await scroll(200);
  await expect(help).toHaveCSS('opacity', '0');
  // Meant to go past the end, so the scrolling stops at the bottom; there the button must be back,
  // though the way was down.
  await scroll(9000);
  await expect(help).toHaveCSS('opacity', '1');
});

test('a problem is reported in a person’s own words', async ({ page, backend }) => {
  await openAs(page, 'student', ['support']);
  await page.getByLabel('সমস্যা রিপোর্ট').click();
  const sheet = page.getByRole('dialog');
  const words = sheet.getByLabel('কী সমস্যা হচ্ছে?');
  await expect(words).toBeFocused();
  // Seven characters with the spaces but three without; that it is refused shows that the spaces
  // are taken off before counting to five.
  await words.fill('  ধীর  ');
  await sheet.getByRole('button', { name: 'পাঠান' }).click();
  await expect(message(page)).toHaveText('সমস্যাটা একটু লিখে বলুন (অন্তত ৫ অক্ষর)');
  await message(page).click();

  await words.fill(' পাতা ধীরে খোলে ');
  // A tap beside the sheet takes nothing away.
  await page.mouse.click(200, 80);
  backend.faults.next('/reports', { status: 500, reply: { message: 'পরে চেষ্টা করুন।' } });
  await sheet.getByRole('button', { name: 'পাঠান' }).click();
  await expect(message(page)).toHaveText('পরে চেষ্টা করুন।');
  await message(page).click();
  await sheet.getByRole('button', { name: 'অ্যাপ' }).click();
  await sheet.getByRole('button', { name: 'পাঠান' }).click();
  await expect(message(page)).toHaveText('ধন্যবাদ, আমরা দেখছি।');
  await expect(sheet).toBeHidden();
  const report = backend.world.problemReports.at(-1);
  expect(report).toMatchObject({ personId: 1 });
  // `toEqual` takes the report as a whole, so a further field with a value fails here; only the
  // version is left loose, a number before a dot.
  expect(report?.report).toEqual({
    message: 'পাতা ধীরে খোলে',
    category: 'APP',
    context: {
      screen: 'support',
      platform: 'android',
      app_version: expect.stringMatching(/^\d+\./),
      logged_in: true,
    },
  });
});

test('who can’t get in is heard too, and can be reached', async ({ page, backend }) => {
  await open(page);
  await page.getByRole('button', { name: 'আমাদের জানান' }).click();
  const sheet = page.getByRole('dialog');
  const words = sheet.getByLabel('কী সমস্যা হচ্ছে?');
  await expect(words).toBeFocused();
  // With the keyboard up, the line that is being written stays above the button.
  await page.setViewportSize({ width: 360, height: 300 });
  await page.keyboard.type(`${'\n'.repeat(7)}কোড আসে না`);
  const button = sheet.getByRole('button', { name: 'পাঠান' });
  const room = async () => {
    const field = (await words.boundingBox())!;
    // The room between the field's end, less 16 pixels, and the button. A field that ends at 200
    // and a button at 190 give 190 − 184 = 6, which still passes; a button at 184 gives 0 and
    // fails.
    return (await button.boundingBox())!.y - (field.y + field.height - 16);
  };
  // While the sheet still moves, each is measured at another moment.
  await expect.poll(room).toBeGreaterThan(0);
  await sheet.getByLabel('মোবাইল নম্বর বা ইমেইল').fill(' 01700000000 ');
  await sheet.getByRole('button', { name: 'পাঠান' }).click();
  await expect(sheet).toBeHidden();
  expect(backend.world.problemReports.at(-1)).toMatchObject({
    personId: null,
    report: { category: 'LOGIN', contact: '01700000000', context: { logged_in: false } },
  });
});

withGallery('a tap on a student’s ID copies it and leaves the row alone', async ({ page }) => {
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  const tag = page.getByRole('button', { name: 'ID 104217', exact: true });
  await tag.click();
  await expect(message(page)).toHaveText('শিক্ষার্থীর আইডি কপি হয়েছে — 104217');
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe('104217');
  await message(page).click();
  await expect(message(page)).toBeHidden();

  await page.evaluate(() => {
    // With copying refused, the ID must be offered in a field, from where it can be taken by hand.
    navigator.clipboard.writeText = () => Promise.reject(new Error('refused'));
  });
  await tag.press('Enter');
  await expect(page.getByRole('dialog').getByLabel('আইডি')).toHaveValue('104217');
});

test('a message that is sent before the last one has its answer follows it', async ({
  page,
  backend: { world },
}) => {
  const about = { personId: 1, subject: 'পেমেন্ট', category: 'PAYMENT' };
  const ticket = openTicket(world, about, QUESTION);
  await openAs(page, 'student', ['ticket', { id: ticket.id, admin: false }]);
  const reply = page.getByLabel('উত্তর লিখুন…');
  const send = page.getByRole('button', { name: 'পাঠান' });
  // The first reply stays on its way while the second is written and sent; let go, both must
  // arrive, in the order of typing.
  const letGo = await holdBack(page, `POST /tickets/${ticket.id}/reply`);
  await reply.fill('প্রথম');
  await send.click();
  await reply.fill('দ্বিতীয়');
  await send.click();
  letGo();
  await expect(reply).toHaveValue('');
  expect(ticket.messages.slice(-2).map(({ body }) => body)).toEqual(['প্রথম', 'দ্বিতীয়']);
});

test('a page that was opened without a line comes when that is back', async ({ page, context }) => {
  await openAs(page, 'student');
  await context.setOffline(true);
  await page.getByRole('button', { name: 'সাপোর্ট' }).click();
  await expect(page.getByText('ইন্টারনেট দেখুন')).toBeVisible();
  // Nothing is tapped after this: the page has to notice the line and load by itself.
  await context.setOffline(false);
  await expect(page.getByText('কোনো টিকিট নেই')).toBeVisible();
});
