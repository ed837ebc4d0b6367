/*
 * Takes an administrator through bulk messages: choosing recipients, pricing, starting, following
 * and stopping a campaign, and writing by SMS to those whom WhatsApp missed. Most of it is about
 * money being spent once and by current figures, so the tests lose replies, change the world
 * behind the page and then count campaigns or messages in that world. The order of the faults
 * matters, as they are used up call by call. openChannels comes before the page is opened, so that
 * both ways of sending are on when it loads.
 */
import type { Page } from '@playwright/test';
import type { World } from '../../backend/world';
import { comeIn, rest, stopClock } from '../clock';
import { openDesk } from '../desks';
import { expect, holdBack, message, openAs, test } from '../kelvano';

/**
 * Exactness counts for plain strings only; Playwright ignores it for a pattern, which therefore
 * brings its own ^ or $.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });

function openChannels({ smsGateway, whatsapp }: World): void {
  Object.assign(smsGateway, { isOn: true, keyHint: '••••1' });
  Object.assign(whatsapp, { isOn: true, baseUrl: 'https://crm.example.com', keyHint: '••••1' });
}

/**
 * Three spellings on purpose: a number without its leading zero, as spreadsheets leave it, one in
 * Bengali digits, and one that has to be turned down. The first two must end up among the
 * recipients in the usual form with 01 in front.
 */
const NUMBERS = {
  name: 'numbers.csv',
  mimeType: 'text/csv',
  buffer: Buffer.from('নাম,মোবাইল\nকরিম,1712345671\nরহিম,০১৭১২৩৪৫৬৭০\nভুল,01212345678\n'),
};

test('a campaign is composed from several sources, priced, started once and followed', async ({
  page,
  backend: { world, faults },
}) => {
  openChannels(world);
  await openDesk(page, 'সেটিংস');
  await button(page, 'মার্কেটিং SMS পাঠান (বাল্ক)').click();

  const text = page.getByLabel('বার্তা', { exact: true });
  // Where a button or something above it still comes in, the driver looks for it on the other tab, too.
  await expect(button(page, /^প্রিমিয়াম · /)).toBeVisible();
  await comeIn(page);
  // A part of the word would go out as it stands there.
  await text.fill('a'.repeat(997));
  // The placeholder has six characters and would bring 997 to 1003. The text has to stay as it
  // was, not end in a piece of the placeholder.
  await button(page, '{name} বসান').click();
  await expect(text).toHaveValue('a'.repeat(997));
  await text.fill('Hello ');
  await button(page, '{name} বসান').click();
  await expect(text).toHaveValue('Hello {name}');
  await button(page, /^প্রিমিয়াম · /).click();
  await page.getByLabel('নির্দিষ্ট পরীক্ষার অংশগ্রহণকারী (ঐচ্ছিক)').click();
  await page.getByRole('menuitemradio', { name: 'মডেল টেস্ট ০৮' }).first().click();
  // The wait for the file chooser starts before the press that opens it, or the event could be
  // missed.
  const picking = page.waitForEvent('filechooser');
  await button(page, 'ফাইল বাছুন (.xlsx / .csv)').click();
  await (await picking).setFiles(NUMBERS);
  await expect(page.getByText('বাদ পড়েছে: 01212345678')).toBeVisible();
  // The second number is also in the file, there without its zero and here with the country code.
  // Both count as valid in this field, whatever the other sources hold.
  await page.getByLabel('৪. নম্বর পেস্ট করুন').fill('01812345671, +8801712345671');
  await expect(page.getByText('২ টি বৈধ নম্বর')).toBeVisible();

  await button(page, /^শিক্ষক ও অ্যাডমিন · /).click();
  await button(page, 'ব্যবহারকারী বেছে বাদ দিন').click();
  await page.getByPlaceholder('নাম বা মোবাইল নম্বর দিয়ে খুঁজুন').fill('রাকিব');
  await expect(page.getByRole('checkbox')).toHaveCount(1);
  await page.getByRole('checkbox', { name: 'রাকিব হাসান' }).check();
  // A search that finds nobody must not undo the choice made under the search before: the button
  // still counts one person.
  await page.getByPlaceholder('নাম বা মোবাইল নম্বর দিয়ে খুঁজুন').fill('নেই এমন');
  await expect(page.getByText('কাউকে পাওয়া গেল না।')).toBeVisible();
  await button(page, '১ জন বাদ রাখুন').click();
  await expect(button(page, '১ জন বাছা আছে — বদলান')).toBeVisible();

  // What stands there is kept while somebody looks at the other campaigns.
  await page.getByRole('tab', { name: 'আগের ক্যাম্পেইন' }).click();
  await expect(page.getByText('শুক্রবারের মডেল টেস্ট')).toBeVisible();
  await page.getByRole('tab', { name: 'নতুন ক্যাম্পেইন' }).click();
  await expect(text).toHaveValue('Hello {name}');

  const check = button(page, 'যাচাই করুন — কতজন, কত টাকা');
  const go = button(page, 'পাঠানো শুরু করুন');
  await check.click();
  await expect(page.getByText('বেছে বাদ · ১ বাদ')).toBeVisible();
  // Other numbers make the checked figures stale, so the start button has to go until the check
  // has been run again.
  await page.getByLabel('৪. নম্বর পেস্ট করুন').fill('01812345671');
  await expect(go).toBeHidden();
  await check.click();

  // The answer is lost: the campaign is there all the same, once.
  faults.next('POST /admin/sms/campaigns', { cut: 'reply' });
  await go.click();
  await button(page, 'হ্যাঁ, পাঠান').click();
  await expect(page.getByText('📋 পৌঁছেছে কি না')).toBeVisible();
  // One campaign was there from the beginning; a second one proves the start, and a third would
  // mean that it was sent twice.
  expect(world.campaigns).toHaveLength(2);
  const campaign = world.campaigns[1]!;
  const all = campaign.recipients.length;
  expect(campaign.recipients.map(({ mobile }) => mobile)).toEqual(
    expect.arrayContaining(['01812345671', '01712345671', '01712345670']),
  );
  expect(campaign.recipients.some(({ name }) => name === 'রাকিব হাসান')).toBe(false);

  // Stopping it waits for nothing.
  const goOn = await holdBack(page, `/admin/sms/campaigns/${campaign.id}/push`);
  await button(page, 'এখনই ১০টা').click();
  await button(page, 'থামান').click();
  await expect(message(page)).toHaveText('থামানো হয়েছে');
  goOn();
  await expect(message(page)).toHaveText('ক্যাম্পেইনটি এখন চলছে না।');
  await button(page, 'আবার চালু').click();
  await expect(message(page)).toHaveText('পাঠানো চলছে');

  // The page follows by itself.
  const later = Date.now() + 60 * 60_000;
  world.now = () => later;
  await expect(page.getByText('শেষ', { exact: true })).toBeVisible();
  // The page writes its figures in Bengali digits, and bn-BD does the same here: 12 becomes ১২.
  await expect(page.getByText(`মোট ${all.toLocaleString('bn-BD')}`)).toBeVisible();
  await button(page, 'বাকি').click();
  await expect(page.getByText('কেউ নেই')).toBeVisible();
});

test('who was not reached by WhatsApp is written to by SMS once, though the answer was lost', async ({
  page,
  backend: { world, faults },
}) => {
  openChannels(world);
  const { recipients } = world.campaigns[0]!;
  const missed = recipients.filter(({ status }) => status === 'failed').length;
  const before = world.textMessages.length;
  const refused = { status: 500, reply: { message: 'এখন নয়।' } } as const;
  faults.next('GET /admin/sms/campaigns/1', refused);
  await openAs(page, 'administrator', ['admin.campaign', { id: 1 }]);
  await expect(page.getByText('⚠️ এখন নয়।')).toBeVisible();
  await button(page, 'রিফ্রেশ').click();
  const fallback = button(page, /SMS-এ পাঠান$/);
  await expect(fallback).toBeEnabled();
  await fallback.click();
  const yes = button(page, 'হ্যাঁ, পাঠান');
  await expect(yes).toBeVisible();
  // The backend sends the messages but its reply is lost, and the next two looks at the campaign
  // are refused as well. The page can't tell how it went, and still must not send again.
  faults.next('POST /admin/sms/campaigns/1/sms-fallback', { cut: 'reply' });
  faults.next('GET /admin/sms/campaigns/1', { ...refused, times: 2 });
  await yes.click();
  await expect(page.getByText('⚠️ এখন নয়।')).toBeVisible();
  // One message for each failed recipient; a second round would make it twice as many.
  expect(world.textMessages.length - before).toBe(missed);
});

test('the question that costs money follows the figures, and takes no press meant for others', async ({
  page,
  backend: { world },
}) => {
  openChannels(world);
  const campaign = world.campaigns[0]!;
  const isMissed = ({ way, status }: (typeof campaign.recipients)[number]) =>
    way === 'wa' && status === 'failed';
  const before = campaign.recipients.filter(isMissed).length;
  Object.assign(campaign, { status: 'RUNNING', batchAt: world.now() + 60 * 60_000 });
  const sent = world.textMessages.length;
  // Installed before the page is opened, as stopClock further down works through this clock.
  await page.clock.install();
  await openAs(page, 'administrator', ['admin.campaign', { id: campaign.id }]);
  await button(page, /SMS-এ পাঠান$/).click();
  const dialog = page.getByRole('dialog');
  await expect(dialog).toContainText(`সেই ${before.toLocaleString('bn-BD')} জনকে`);
  // The place is kept as coordinates because a locator's click would wait until the button takes
  // presses. A press of the mouse lands there at once, as a hand already on its way would.
  const yes = (await dialog.getByRole('button', { name: 'হ্যাঁ, পাঠান' }).boundingBox())!;
  const press = () => page.mouse.click(yes.x + yes.width / 2, yes.y + yes.height / 2);

  // Now everybody counts as missed, so the open question must change its figure and with it the
  // sum that a yes would cost.
  for (const one of campaign.recipients) Object.assign(one, { way: 'wa', status: 'failed' });
  // Six seconds more let the page ask for the new figures; then its time stands, so the pause
  // after the change can't run out before the press.
  await stopClock(page, 6000);
  const all = campaign.recipients.length;
  await expect(dialog).toContainText(`সেই ${all.toLocaleString('bn-BD')} জনকে`);
  await press();
  // This time passes for the driver and the backend, not for the page: a message wrongly set off
  // by the press would have a chance to show up.
  await page.waitForTimeout(200);
  await expect(dialog).toBeVisible();
  expect(world.textMessages).toHaveLength(sent);
  // Lets 500 milliseconds pass on the page, in two parts, after which the same press at the same
  // place has to count.
  await rest(page);
  await press();
  await expect.poll(() => world.textMessages.length).toBeGreaterThan(sent);
});

test('after a start that nobody heard of, others get their own, and who may be the same is asked about', async ({
  page,
  backend: { world, faults },
}) => {
  openChannels(world);
  const list = 'GET /admin/sms/campaigns';
  faults.next(`${list}/options`, { status: 500, reply: { message: 'এখন নয়।' } });
  await openAs(page, 'administrator', ['admin.bulksms']);
  await expect(page.getByText('এখন নয়।')).toHaveCount(1);
  await button(page, 'আবার চেষ্টা').click();
  await page.getByLabel('বার্তা', { exact: true }).fill('Friday');

  const dialog = page.getByRole('dialog');
  // Goes as far as the question and leaves it open, so that a test can read its wording before it
  // answers yes or turns it down.
  const ask = async (numbers: string, channel: string) => {
    await page.getByLabel('৪. নম্বর পেস্ট করুন').fill(numbers);
    await button(page, 'যাচাই করুন — কতজন, কত টাকা').click();
    await page.getByRole('radio', { name: channel }).click();
    await button(page, 'পাঠানো শুরু করুন').click();
    await expect(dialog).toContainText('সত্যিই পাঠাব?');
  };
  const yes = () => dialog.getByRole('button', { name: 'হ্যাঁ, পাঠান' }).click();
  // Needs the question to be open. The campaign is started, but neither the reply nor the list
  // tells the page, so it can only report that no answer came.
  const unheard = async () => {
    // The list is there before the start, and not after it.
    faults.next(list, { stallMs: 1 });
    faults.next(list, { cut: true, times: 3 });
    faults.next('POST /admin/sms/campaigns', { cut: 'reply' });
    await yes();
    await expect(page.getByText('❌ উত্তর আসেনি')).toBeVisible();
  };
  // Leaves out the campaign that was there from the start; what remains is the numbers reached,
  // one list for each start.
  const reached = () =>
    world.campaigns.slice(1).map(({ recipients }) => recipients.map(({ mobile }) => mobile));

  await ask('01812345671', 'WhatsApp, বাকিদের SMS');
  await unheard();
  await ask('01812345672', 'WhatsApp, বাকিদের SMS');
  // Another number can't be the same campaign, so no warning is due, although the start before it
  // is still unsettled.
  await expect(dialog).not.toContainText('একবার');
  await yes();
  await expect(page.getByText('📋 পৌঁছেছে কি না')).toBeVisible();
  expect(reached()).toEqual([['01812345671'], ['01812345672']]);

  await button(page, 'ফিরে যান').click();
  await ask('01812345673', 'WhatsApp, বাকিদের SMS');
  await unheard();
  // The same number by another channel may still be the same person written to twice, so the
  // question has to say so. Turned down, it leaves three campaigns.
  await ask('01812345673', 'শুধু SMS');
  await expect(dialog).toContainText('এই বার্তা একবার পাঠানো হয়ে গেছে');
  await dialog.getByRole('button', { name: 'থাক' }).click();
  expect(reached()).toHaveLength(3);

  // Who comes back from the list reads that it has worked, and starts nothing twice.
  await ask('01812345674', 'শুধু SMS');
  await unheard();
  await page.getByRole('tab', { name: 'আগের ক্যাম্পেইন' }).click();
  await expect(page.getByText('শুক্রবারের মডেল টেস্ট')).toBeVisible();
  await page.getByRole('tab', { name: 'নতুন ক্যাম্পেইন' }).click();
  await expect(message(page)).toHaveText('পাঠানো চলছে');
  // The field is emptied with the good news, so the numbers already reached are not standing there
  // ready for another start.
  await expect(page.getByLabel('৪. নম্বর পেস্ট করুন')).toHaveValue('');
});

test('a campaign is started by the figures of now, also after a change elsewhere', async ({
  page,
  backend: { world },
}) => {
  openChannels(world);
  await openAs(page, 'administrator', ['admin.bulksms']);
  await page.getByLabel('বার্তা', { exact: true }).fill('Friday');
  await button(page, /^সব ব্যবহারকারী · /).click();
  await page.getByRole('switch', { name: /^গত ৭ দিনে/ }).click();
  await button(page, 'যাচাই করুন — কতজন, কত টাকা').click();
  const figure = page.getByText(/ জন পাবেন$/);
  const before = await figure.textContent();

  // Who has just been written to is left out.
  const campaign = world.campaigns[0]!;
  await page.getByRole('tab', { name: 'আগের ক্যাম্পেইন' }).click();
  await page.getByText(campaign.name).click();
  await button(page, /টা আবার চেষ্টা$/).click();
  await expect(message(page)).toHaveText('ব্যর্থগুলো আবার সারিতে');
  // Everybody in the world gets an entry sent just now. The first person's number is changed only
  // after this loop; changed before it, the new number would be entered too and nobody would be
  // left.
  for (const { mobile } of world.people) {
    campaign.recipients.push({ ...campaign.recipients[0]!, mobile, sentAt: world.now() });
  }
  world.people[0]!.mobile = '01999999999';
  await button(page, 'ফিরে যান').click();
  await page.getByRole('tab', { name: 'নতুন ক্যাম্পেইন' }).click();
  // Just the changed number has not been written to, so one remains. The line below makes sure
  // that the figure was another one before, or the old figure could have passed for the new.
  await expect(figure).toHaveText('১ জন পাবেন');
  expect(before).not.toBe('১ জন পাবেন');
  await button(page, 'পাঠানো শুরু করুন').click();
  await expect(page.getByRole('dialog')).toContainText('১ জনকে');
});
