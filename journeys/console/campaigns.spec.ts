import type { Page } from '@playwright/test';
import type { World } from '../../backend/world';
import { expect, message, openAs, openDesk, test } from '../kelvano';

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });

function openChannels({ smsGateway, whatsapp }: World): void {
  Object.assign(smsGateway, { isOn: true, keyHint: '••••1' });
  Object.assign(whatsapp, { isOn: true, baseUrl: 'https://crm.example.com', keyHint: '••••1' });
}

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
  await text.fill('Hello ');
  await button(page, '{name} বসান').click();
  await expect(text).toHaveValue('Hello {name}');
  await button(page, /^প্রিমিয়াম · /).click();
  await page.getByLabel('নির্দিষ্ট পরীক্ষার অংশগ্রহণকারী (ঐচ্ছিক)').click();
  await page.getByRole('menuitemradio', { name: 'মডেল টেস্ট ০৮' }).first().click();
  const picking = page.waitForEvent('filechooser');
  await button(page, 'ফাইল বাছুন (.xlsx / .csv)').click();
  await (await picking).setFiles(NUMBERS);
  await expect(page.getByText('বাদ পড়েছে: 01212345678')).toBeVisible();
  await page.getByLabel('৪. নম্বর পেস্ট করুন').fill('01812345671, +8801712345671');
  await expect(page.getByText('২ টি বৈধ নম্বর')).toBeVisible();

  await button(page, /^শিক্ষক ও অ্যাডমিন · /).click();
  await button(page, 'ব্যবহারকারী বেছে বাদ দিন').click();
  await page.getByPlaceholder('নাম বা মোবাইল নম্বর দিয়ে খুঁজুন').fill('রাকিব');
  await expect(page.getByRole('checkbox')).toHaveCount(1);
  await page.getByRole('checkbox', { name: 'রাকিব হাসান' }).check();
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
  await page.getByLabel('৪. নম্বর পেস্ট করুন').fill('01812345671');
  await expect(go).toBeHidden();
  await check.click();

  // The answer is lost: the campaign is there all the same, once.
  faults.next('POST /admin/sms/campaigns', { cut: 'reply' });
  await go.click();
  await button(page, 'হ্যাঁ, পাঠান').click();
  await expect(page.getByText('📋 পৌঁছেছে কি না')).toBeVisible();
  expect(world.campaigns).toHaveLength(2);
  const campaign = world.campaigns[1]!;
  const all = campaign.recipients.length;
  expect(campaign.recipients.map(({ mobile }) => mobile)).toEqual(
    expect.arrayContaining(['01812345671', '01712345671', '01712345670']),
  );
  expect(campaign.recipients.some(({ name }) => name === 'রাকিব হাসান')).toBe(false);

  await button(page, 'থামান').click();
  await expect(message(page)).toHaveText('থামানো হয়েছে');
  await button(page, 'আবার চালু').click();
  await expect(message(page)).toHaveText('পাঠানো চলছে');

  // The page follows by itself.
  const later = Date.now() + 60 * 60_000;
  world.now = () => later;
  await expect(page.getByText('শেষ', { exact: true })).toBeVisible();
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
  faults.next('POST /admin/sms/campaigns/1/sms-fallback', { cut: 'reply' });
  faults.next('GET /admin/sms/campaigns/1', { ...refused, times: 2 });
  await fallback.click();
  await button(page, 'হ্যাঁ, পাঠান').click();
  await expect(page.getByText('⚠️ এখন নয়।')).toBeVisible();
  await expect(fallback).toBeDisabled();
  await expect(fallback).toBeHidden();
  expect(world.textMessages.length - before).toBe(missed);
});
