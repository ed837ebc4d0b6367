/*
 * Fills in the settings desk as an administrator would and checks both what the page says and what
 * `world` has stored. Most of the journeys first make a load or a save fail, to show that a form
 * never overwrites stored values it has not seen and that typed secrets are not lost. Faults are
 * queued just ahead of the press that should meet them. The payment journey also opens student
 * pages, and the last one leaves the desk and returns, to see that a saved number is used
 * everywhere at once.
 */
import type { Page } from '@playwright/test';
import { openDesk } from '../desks';
import { DEMO_COURSES, expect, message, openAs, slowLine, test } from '../kelvano';

/**
 * `exact` only matters for string names; Playwright ignores it when the name is a regular
 * expression.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });
const field = (page: Page, label: string) => page.getByLabel(label, { exact: true });

test('payment settings survive a failed load, and a new number stands wherever people pay', async ({
  page,
  browser,
  backend: { world, faults },
}) => {
  // Remembered before anything is saved. The form never got to load these instructions, so a save
  // that sent its blank field would show up as a difference.
  const { instructions } = world.payment;
  const refused = { status: 500, reply: { message: 'এখন নয়।' } } as const;
  faults.next('GET /admin/settings', refused);
  await openDesk(page, 'সেটিংস');
  await expect(page.getByText('এখন নয়।')).toBeVisible();
  await expect(page.getByRole('heading', { name: 'টেলিগ্রাম বট' })).toBeVisible();

  // Nobody can see what is stored, so nothing is sent before that is known.
  await field(page, 'বিকাশ নম্বর').fill(' ০১৭১১১১১১১১ ');
  // Enter moves on to the next field here instead of sending the form.
  await field(page, 'বিকাশ নম্বর').press('Enter');
  await expect(field(page, 'নগদ নম্বর (ঐচ্ছিক)')).toBeFocused();
  const save = button(page, 'সংরক্ষণ করুন').first();
  // Saving has to load the stored record first. With that load refused again, the press ends in
  // the error and the old number stays in `world`.
  faults.next('GET /admin/settings', refused);
  await save.click();
  await expect(message(page)).toHaveText('এখন নয়।');
  expect(world.payment.bkash).toBe('01000000099');
  await save.click();
  await expect(message(page)).toHaveText('পেমেন্ট সেটিংস সংরক্ষিত হয়েছে');
  // The number was typed in Bengali digits with a space on either side, ` ০১৭১১১১১১১১ `, and is
  // stored as `01711111111`. The instructions come through unchanged.
  expect(world.payment).toMatchObject({ bkash: '01711111111', instructions });
  await expect(field(page, 'নির্দেশনা (ধাপে ধাপে)')).toHaveValue(instructions);

  // Each pair is a page where a student can pay and the label of the button that opens the payment
  // there.
  for (const [spot, buy] of [
    [['course', { id: DEMO_COURSES.bank }], '২ জনে কিনুন'],
    [['store', { type: 'EBOOK', title: 'ইবুক' }], '৳150'],
    [['subscription'], 'সাবস্ক্রাইব'],
  ] as const) {
    // The student is opened from `browser`, not from the administrator's page, so the number shown
    // has to come from the backend. The spread turns the readonly tuple into an ordinary array.
    const student = await openAs(browser, 'student', [...spot]);
    await student.getByRole('button', { name: buy }).first().click();
    await expect(student.getByText('01711111111'), spot[0]).toBeVisible();
    // Switching to the other payment method is tried in the course only; the other two places stop
    // at the number.
    if (spot[0] !== 'course') continue;
    await button(student, 'নগদ').click();
    await expect(student.getByText('নগদ — Send Money')).toBeVisible();
    await expect(student.getByText(world.payment.nagad, { exact: true })).toBeVisible();
    await expect(student.getByText('01711111111')).toBeHidden();
  }
});

test('a channel is switched on with its key, which nobody reads again', async ({
  page,
  backend: { world, faults },
}) => {
  await openDesk(page, 'সেটিংস');
  // Several forms share button names such as the one for switching on, so the form is found by a
  // field that only it contains.
  const sms = page.locator('form', { has: field(page, 'প্রতি SMS-এর দাম (৳)') });
  const on = sms.getByRole('button', { name: 'চালু করুন' });
  const rate = field(page, 'প্রতি SMS-এর দাম (৳)');
  const key = sms.getByLabel(/API key/);
  await key.fill('secret-4321');
  await rate.fill('কম');
  await on.click();
  // `কম` is a word and not a number, so the form answers with its own error and the key is not
  // stored.
  await expect(sms.getByRole('alert')).toHaveText('সংখ্যায় লিখুন, যেমন ২.৫');
  expect(world.smsGateway.keyHint).toBe('');

  await rate.fill('০.৫');
  faults.next('POST /admin/sms', { status: 500, reply: { message: 'এখন নয়।' } });
  await on.click();
  await expect(message(page)).toHaveText('এখন নয়।');
  // After a refused save the key must still be in the field, because it cannot be read back from
  // the server and would have to be found again.
  await expect(key).toHaveValue('secret-4321');
  // A double press has to end like a single one: switched on, with the key field emptied only
  // after success and the rate kept.
  await on.dblclick();
  await expect(message(page)).toContainText('গেটওয়ে চালু');
  await expect(key).toHaveValue('');
  await expect(rate).toHaveValue('০.৫');
  // Only the end of the key comes back: `secret-4321` is shown as `••••4321`. The rate typed as
  // `০.৫` is stored as the number 0.5.
  expect(world.smsGateway).toMatchObject({ isOn: true, rate: 0.5, keyHint: '••••4321' });

  // Inside this journey the name `test` means the phone number field and hides the imported `test`
  // function.
  const test = page.getByLabel('টেস্ট পাঠান', { exact: true });
  // More than one button carries exactly this label, so the second is picked by position. Another
  // such button earlier on the page would shift it.
  const send = button(page, 'পাঠান').nth(1);
  await test.fill('017');
  await send.click();
  await expect(page.getByText('❌ সঠিক মোবাইল নম্বর দিন')).toBeVisible();
  await test.fill('০১৭১১১১১১১১');
  await send.click();
  await expect(page.getByText('✅')).toBeVisible();
  await expect(page.getByText('৳249.5', { exact: true })).toBeVisible();

  // What has been sent stands in the log with its price.
  await button(page, 'SMS তালিকা ও খরচ দেখুন').click();
  await page.getByRole('button', { name: 'টেস্ট', exact: true }).click();
  // The filter for test messages leaves just the one sent above, which shows that it was logged as
  // a test.
  await expect(page.getByRole('listitem')).toHaveCount(1);
  await expect(page.getByText('৳0.5', { exact: true })).toHaveCount(2);
  await page.getByRole('button', { name: 'সব', exact: true }).click();
  await expect(page.getByRole('listitem')).toHaveCount(30);
  await page.getByRole('button', { name: 'ব্যর্থ', exact: true }).click();
  await expect(page.getByRole('listitem')).toHaveCount(7);
  await page.getByPlaceholder('নম্বর, নাম বা বার্তার').fill('নেই এমন');
  await page.keyboard.press('Enter');
  await expect(page.getByText('কোনো SMS পাওয়া যায়নি।')).toBeVisible();
});

test('WhatsApp, mail and the bot keep what nobody touched, and a refused save restores what is stored', async ({
  page,
  backend: { world, faults },
}) => {
  // Changed before the desk opens, so the later check can tell a host kept from the store from one
  // the form made up.
  world.mail.host = 'smtp.example.com';
  for (const path of ['mail', 'telegram', 'whatsapp']) {
    // One refusal for each record, so all three forms start without their stored values.
    faults.next(`GET /admin/${path}`, { status: 500, reply: { message: 'এখন নয়।' } });
  }
  await openDesk(page, 'সেটিংস');
  const formWith = (label: string) => page.locator('form', { has: field(page, label) });

  // None of the three records is there yet: each save brings it first.
  const port = field(page, 'পোর্ট');
  const mail = formWith('পোর্ট');
  await port.fill('৪৬৫');
  await field(page, 'ইউজারনেম (পুরো ইমেইল ঠিকানা)').fill(' kelvano@example.com ');
  await field(page, 'App password').fill('ab cd');
  await mail.getByRole('button', { name: 'সংরক্ষণ করুন' }).click();
  await expect(message(page)).toContainText('SMTP বসানো হয়েছে');
  const username = 'kelvano@example.com';
  // The host was never typed and comes from the stored record. The port `৪৬৫` becomes the number
  // 465, and the sender address follows the trimmed username.
  expect(world.mail).toMatchObject({ host: 'smtp.example.com', port: 465, fromAddress: username });
  await field(page, 'ইউজারনেম (পুরো ইমেইল ঠিকানা)').fill('info@example.com');
  await mail.getByRole('button', { name: 'সংরক্ষণ করুন' }).click();
  // The notice of the first save may still be on the page, so the store itself is polled for the
  // second one. The sender moves along with the username.
  await expect.poll(() => world.mail.fromAddress, 'nobody typed it').toBe('info@example.com');

  await field(page, 'বট টোকেন (@BotFather)').fill('123:abc');
  await button(page, 'বট যুক্ত করুন').click();
  await expect(message(page)).toHaveText('@kelvano_demo_bot যুক্ত হয়েছে');
  // Once a bot is connected the token field has another label, and it is empty: the stored token
  // is not shown again.
  await expect(field(page, 'নতুন টোকেন বসাতে চাইলে')).toHaveValue('');

  const address = field(page, 'CRM-এর ঠিকানা');
  const whatsapp = formWith('CRM-এর ঠিকানা');
  await address.fill('https://crm.example.com');
  await whatsapp.getByLabel(/^API key/).fill('live_4321');
  await whatsapp.getByRole('button', { name: 'চালু করুন' }).dblclick();
  await expect(message(page)).toContainText('WhatsApp চালু');
  expect(world.whatsapp).toMatchObject({ isOn: true, keyHint: '••••4321' });
  // All seven kinds of message are on at first, so the press on marketing below switches that one
  // off.
  expect(world.whatsapp.types).toHaveLength(7);

  await button(page, 'মার্কেটিং').click();
  await whatsapp.getByRole('button', { name: 'সংরক্ষণ', exact: true }).click();
  await expect.poll(() => world.whatsapp.types).not.toContain('marketing');
  // Saving the choice of messages must not switch the channel off as a side effect.
  expect(world.whatsapp.isOn).toBe(true);
  await address.fill('https://elsewhere.example.com');
  faults.next('POST /admin/whatsapp', { status: 422, reply: { message: 'ঠিকানাটি ঠিক নয়।' } });
  await whatsapp.getByRole('button', { name: 'সংরক্ষণ', exact: true }).click();
  await expect(message(page)).toHaveText('ঠিকানাটি ঠিক নয়।');
  // A refused address does not stay in the field, where it could be taken for the one in use. The
  // stored one returns.
  await expect(address).toHaveValue('https://crm.example.com');

  // Who comes back from the replies finds what is stored, and the key that they were about to save.
  await address.fill('https://elsewhere.example.com');
  await whatsapp.getByLabel('নতুন key বসাতে চাইলে').fill('live_5555');
  await page.getByRole('button', { name: /^গ্রাহকের উত্তর/ }).click();
  await expect(page.getByRole('heading', { name: /^গ্রাহকের উত্তর/ })).toBeVisible();
  await page.goBack();
  await expect(address).toHaveValue('https://crm.example.com');
  await expect(whatsapp.getByLabel('নতুন key বসাতে চাইলে')).toHaveValue('live_5555');

  await field(page, 'টেস্ট / নম্বর যাচাই').fill('০১৭১১১১১১১০');
  await button(page, 'আছে?').click();
  await expect(page.getByText('⚠️ নম্বরটি WhatsApp-এ নেই।')).toBeVisible();
});

test('a payment number, changed over a slow line and looked at again at once, is the new one', async ({
  page,
  backend: { world },
}) => {
  // Limited to the head of the console, because the same names may appear as buttons in the desks
  // themselves.
  const desk = (name: string) => page.locator('.console-head').getByRole('button', { name });
  await openDesk(page, 'সেটিংস');
  await expect(field(page, 'বিকাশ নম্বর')).toHaveValue('01000000099');
  // Slowed only after the stored number is on the page, so the journey begins from a loaded form.
  await slowLine(page);
  await field(page, 'বিকাশ নম্বর').fill('01711111111');
  await button(page, 'সংরক্ষণ করুন').first().click();
  await expect(message(page)).toHaveText('পেমেন্ট সেটিংস সংরক্ষিত হয়েছে');
  // Going to another desk and straight back leaves little time for a fresh load. The old number
  // `01000000099` would show here if the form used what it had loaded first.
  await desk('অ্যাডমিন').last().click();
  await desk('সেটিংস').last().click();
  await expect(field(page, 'বিকাশ নম্বর')).toHaveValue('01711111111');
  await field(page, 'নগদ নম্বর (ঐচ্ছিক)').fill('01722222222');
  await button(page, 'সংরক্ষণ করুন').first().click();
  // Only the second number was edited in this save. A form still holding the old record would send
  // `01000000099` along with it and undo the first change, so both are checked together.
  await expect
    .poll(() => world.payment)
    .toMatchObject({ bkash: '01711111111', nagad: '01722222222' });
});
