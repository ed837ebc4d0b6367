/*
 * Takes an offer of a free exam through its life: made at the desk, signed up for by a visitor,
 * joined to an exam, announced by text message and deleted. The browser shows the steps while the
 * backend's world shows what was stored and sent, and the journeys also write to that world to
 * stand for other people. Two more journeys check that an edit starts from the newest record and
 * that the list of sign-ups grows and can be searched.
 */
import type { Page } from '@playwright/test';
import { openDesk } from '../desks';
import { addExam, aMoment, expect, message, signUp, slowLine, test } from '../kelvano';

const at = (page: Page, key: string) => page.locator(`[data-key="${key}"]`);
/**
 * Not exact: a string matches any button whose name contains it, so the name has to be distinctive
 * on its page.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

const HOUR = 3_600_000;
const DAY = 24 * HOUR;

test('who signs up for a free exam is reminded, and the link leads into it', async ({
  page,
  browser,
  backend: { world, faults },
}) => {
  // The gateway is switched on before anything else, as the journey later reads the reminder from
  // the messages sent.
  Object.assign(world.smsGateway, { isOn: true, keyHint: '••••' });
  await openDesk(page, 'ফ্রি পরীক্ষার অফার');
  await at(page, 'offer-new').click();
  const save = at(page, 'offer-save');
  await save.click();
  await expect(page.getByText('অফারের নাম লিখুন।')).toHaveCount(1);
  await at(page, 'offer-title').fill('ফ্রি ব্যাংক টেস্ট');
  // A word is no goal and is refused with a hint at whole numbers, while a Bengali digit is
  // accepted.
  await at(page, 'offer-goal').fill('অনেক');
  await save.click();
  await expect(message(page)).toContainText('পূর্ণসংখ্যায়');
  await at(page, 'offer-goal').fill('২');
  // A second one would have a page and a list of its own.
  const before = world.offers.length;
  faults.next('POST /admin/exam-offers', { cut: 'reply' });
  await save.click();
  await expect(message(page)).toContainText('অফার তৈরি');
  // Exactly one more, although the reply to the creation was lost: the desk has to find out that
  // the offer exists and not create it again.
  expect(world.offers).toHaveLength(before + 1);
  const offer = world.offers.at(-1)!;
  const card = at(page, `offer-${offer.id}`);
  await expect(card).toContainText('আসল পরীক্ষা এখনো জোড়া হয়নি');

  // Waiting for the popup starts before the press that opens it, or the event could be missed.
  const opened = page.waitForEvent('popup');
  await card.getByRole('button', { name: 'পাতাটা খুলে দেখুন' }).click();
  const visitor = await opened;
  // The leading equals sign is deliberate: it comes back in the copied list further down.
  await visitor.getByLabel('নাম').fill('=সাদিয়া');
  await visitor.getByLabel('মোবাইল নম্বর').fill('০১৭১১১১১১১১');
  await visitor.getByRole('button', { name: 'আমি পরীক্ষা দিতে চাই' }).click();
  await expect(visitor.getByRole('status')).toContainText('নাম লেখা হয়েছে');
  await visitor.close();

  // The exam is joined later, and has a time of its own.
  const exam = addExam(world, {
    title: 'ফ্রি ব্যাংক পরীক্ষা',
    startsAt: world.now() + HOUR,
    endsAt: world.now() + DAY,
  });
  await at(page, `offer-list-${offer.id}`).click();
  await expect(page.getByText('01711111111 · ')).toBeVisible();
  await aMoment(page);
  await button(page, 'ফিরে যান').click();
  // The total and today's growth stand side by side without a space in the text, hence the odd
  // pattern.
  await expect(at(page, `offer-count-${offer.id}`)).toHaveText(/১জন নাম লিখিয়েছেনআজ \+১/);
  await at(page, `offer-edit-${offer.id}`).click();
  await at(page, 'offer-exam').click();
  await page.getByRole('menuitemradio', { name: exam.title }).click();
  await save.click();
  await expect(card).toContainText('পরীক্ষা:');
  await expect(card).toContainText('গেছে ১');

  // The latest message to this number is taken, as an earlier one can have gone out before the
  // exam was joined.
  const sent = world.textMessages.findLast(({ mobile }) => mobile === '01711111111')!;
  // Cuts out the path from /app/ up to the next blank, so the words around the link do not matter.
  const link = /\/app\/\?j=\S+/.exec(sent.message)![0];
  // A page from browser.newPage has a context of its own, like a phone on which nobody has signed
  // in. The link alone has to lead to the exam.
  const phone = await browser.newPage();
  await phone.goto(link);
  await expect(phone.getByRole('heading', { name: exam.title })).toBeVisible();
  await phone.close();

  await at(page, `offer-list-${offer.id}`).click();
  await expect(page.getByText('01711111111 · ')).toContainText('লিংকে ঢুকেছেন');
  await expect(page.getByRole('img', { name: 'পরীক্ষার দিনের: গেছে' })).toBeVisible();
  // Needed for the readText below, which the browser would refuse without it.
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  await button(page, 'নাম+নম্বর কপি (Excel)').click();
  await expect(message(page)).toHaveText('১ জনের নাম+নম্বর কপি হয়েছে — Excel-এ পেস্ট করুন');
  const copied = await page.evaluate(() => navigator.clipboard.readText());
  expect(copied.split('\n')[1]).toMatch(/^'=সাদিয়া\t01711111111\t/);
  await button(page, 'ফিরে যান').click();

  await card.getByRole('button', { name: 'নিজের নম্বরে পরখ' }).click();
  const dialog = page.getByRole('dialog');
  await dialog.getByLabel('মোবাইল নম্বর').fill('০১৭১১১১১১১৯');
  await dialog.getByRole('button', { name: 'পাঠান' }).click();
  await expect(dialog.getByRole('status')).toContainText('SMS-এ গেছে। (নম্বরটা তালিকায় নেই');
  await dialog.getByRole('button', { name: 'বন্ধ' }).click();

  await at(page, `offer-edit-${offer.id}`).click();
  // Signed up behind the desk's back, which last showed one person. The question before deleting
  // has to speak of 2, so it can't rely on the number already in view.
  signUp(world, offer, { name: 'রাশেদ', mobile: '01711111112' });
  await button(page, 'অফারটা মুছুন').click();
  await expect(dialog).toContainText('নাম লেখানো ২ জনের তালিকাও মুছে যাবে');
  faults.next(`DELETE /admin/exam-offers/${offer.id}`, { cut: 'reply' });
  await dialog.getByRole('button', { name: 'মুছুন' }).click();
  await expect(message(page)).toHaveText('অফার মোছা হয়েছে');
  await expect(card).toHaveCount(0);
});

test('an offer that is opened again at once, over a slow line, is the new one', async ({
  page,
  backend: { world },
}) => {
  await openDesk(page, 'ফ্রি পরীক্ষার অফার');
  const [offer] = world.offers;
  // Each change waits for its confirmation, so the next opening of the editor comes after the save
  // has been answered.
  const change = async (key: string, value: string) => {
    await at(page, key).fill(value);
    await at(page, 'offer-save').click();
    await expect(message(page)).toContainText('সংরক্ষণ হয়েছে');
  };
  await slowLine(page);
  await at(page, `offer-edit-${offer!.id}`).click();
  await change('offer-gift', 'দুটি বই');
  await at(page, `offer-edit-${offer!.id}`).click();
  await expect(at(page, 'offer-gift')).toHaveValue('দুটি বই');
  await change('offer-goal', '70');
  expect(offer).toMatchObject({ gift: 'দুটি বই', goal: 70 });

  // A colleague has written more since the list was loaded.
  await expect(at(page, `offer-${offer!.id}`)).toContainText('৭০');
  offer!.gift = 'তিনটি বই';
  await at(page, `offer-edit-${offer!.id}`).click();
  await expect(at(page, 'offer-gift')).toHaveValue('তিনটি বই');
  await change('offer-goal', '80');
  // Saving the goal must leave the colleague's gift alone. An editor filled from the old list
  // would have written two books over three.
  expect(offer).toMatchObject({ gift: 'তিনটি বই', goal: 80 });
});

test('the list of sign-ups grows, and a search asks for its own', async ({
  page,
  backend: { world, faults },
}) => {
  await openDesk(page, 'ফ্রি পরীক্ষার অফার');
  const [, offer] = world.offers;
  await at(page, `offer-list-${offer!.id}`).click();
  // The list comes in portions of 30, and the button brings the remaining 7 of 37.
  await expect(page.getByRole('listitem')).toHaveCount(30);
  await button(page, 'আরও দেখুন').click();
  await expect(page.getByRole('listitem')).toHaveCount(37);
  const search = page.getByPlaceholder('নাম বা নম্বর দিয়ে খুঁজুন');
  await search.fill('সাদিয়া');
  // Typing alone asks for nothing: all 37 stay until the search button is pressed.
  await expect(page.getByRole('listitem')).toHaveCount(37);
  faults.next(`/admin/exam-offers/${offer!.id}/signups`, {
    status: 500,
    reply: { message: 'এখন নয়।' },
  });
  await button(page, 'খুঁজুন').click();
  await expect(page.getByText('এখন নয়।')).toBeVisible();
  // The retry repeats the failed search with its word, so 7 people come back and not the whole
  // list.
  await button(page, 'আবার চেষ্টা').click();
  await expect(page.getByRole('heading', { name: 'নাম লিখিয়েছেন — ৭ জন' })).toBeVisible();
  await expect(page.getByRole('listitem')).toHaveCount(7);
});
