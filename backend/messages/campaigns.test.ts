/*
 * Drives the campaign routes through a running backend and checks the replies along with the world
 * behind them. One backend serves all the tests, and before each one the SMS gateway, the list of
 * campaigns and the clock are set back. WhatsApp settings and the log of text messages are not, so
 * tests that need them set them or compare with an earlier count. The last tests read number files
 * directly, without a request.
 */
import { strToU8, zipSync } from 'fflate';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { DEMO_MOBILES, personByContact } from '../accounts/people';
import { type Backend, startBackend } from '../backend';
import { MINUTE } from '../labels';
import { asker } from '../testing';
import { readNumberFile } from './campaigns/number_file';

let backend: Backend;
let ask: ReturnType<typeof asker<Record<string, never>>>;

beforeAll(async () => {
  backend = await startBackend();
});
afterAll(() => backend.stop());
// The rate of 0.35 and the balance of 250 are what the sums below rest on. The clock is put back
// because one test pins it a minute ahead.
beforeEach(() => {
  const { world } = backend;
  ask = asker(backend, personByContact(world, DEMO_MOBILES.administrator)!.id);
  Object.assign(world.smsGateway, { isOn: true, keyHint: 'k', balance: 250, rate: 0.35 });
  world.campaigns.length = 0;
  world.now = () => Date.now();
});

/**
 * Eleven digits each: 01712345010, 01712345011 and so on. The last two digits start at 10, so up
 * to 90 numbers keep that length. The final digit matters, as it decides who fails in the tests
 * below.
 */
const numbers = (count: number) =>
  Array.from({ length: count }, (_, at) => `017123450${String(at + 10)}`).join('\n');
const paste = (text: string) => [{ type: 'paste', text }];

test('a preview merges the sources, takes the exclusions out and tells what the bill will be', async () => {
  const { world } = backend;
  const student = personByContact(world, DEMO_MOBILES.student)!;
  // The message has 71 Bengali letters, one more than a single Unicode SMS holds, hence two
  // segments at 0.35 each. The pasted number is written in two ways and merges into one.
  const reply = await ask('POST /admin/sms/campaigns/preview', {
    message: 'ক'.repeat(71),
    sources: [
      { type: 'users', source: 'all' },
      { type: 'users', source: 'exam', meta: { exam_event_id: 10 } },
      ...paste('করিম 01712345678, 1712345678, 01212345678'),
    ],
    exclude: { user_ids: [student.id], text: '+8801712345678' },
  });
  // The student is taken off the people with a phone. The pasted number is left out as well, so it
  // adds nobody, but it makes the second of the two excluded.
  const all = world.people.filter(({ mobile }) => mobile).length - 1;
  expect(reply).toMatchObject({
    recipients: all,
    excluded: 2,
    invalid: ['01212345678'],
    estimate: { segments: 2, unicode: true, cost: Math.round(all * 70) / 100 },
  });
});

test.each([
  ['blanks', '01712345678 01712345678 01212345678 রোল 12'],
  ['lines', '01712345678\n01712-345678\n01212345678'],
  ['blanks, though one is written with them', '01712345678\n০১৭১২ ৩৪৫ ৬৭৮\n01212345678'],
])('numbers parted by %s: what comes twice and what is none are counted', async (_, text) => {
  // Each text names one number twice and one that is no mobile number. The 12 in the first is too
  // short to be reported as invalid.
  const sources = paste(text);
  expect(await ask('POST /admin/sms/campaigns/preview', { message: 'ক', sources })).toMatchObject({
    recipients: 1,
    duplicate: 1,
    invalid: ['01212345678'],
  });
});

test('people to leave out are found by a number in Bengali digits', async () => {
  const find = async (q: string) => {
    const reply = await ask(`GET /admin/sms/campaigns/users?q=${encodeURIComponent(q)}`);
    return (reply as unknown as { rows: { id: number }[] }).rows.map(({ id }) => id);
  };
  // The same person is found by number and by name.
  expect(await find('০১০০০০০০০০২')).toEqual([2]);
  expect(await find('হাসান রাকিব')).toEqual([2]);
});

test('a batch goes out each minute, some fail, and an empty balance stops it', async () => {
  const { world } = backend;
  // Enough for eleven messages at 0.35, which leaves 0.15, too little for a twelfth.
  world.smsGateway.balance = 4;
  const before = world.textMessages.length;
  const made = await ask('POST /admin/sms/campaigns', {
    message: 'Friday',
    sources: paste(numbers(20)),
    channel: 'sms',
    start: true,
  });
  // Starting sends the first five at once, without waiting for a minute to pass.
  expect(made).toMatchObject({ campaign: { status: 'RUNNING', total: 20, sent: 5, pending: 15 } });
  const { id } = world.campaigns[0]!;
  // Pinned to one moment, so that the requests after it bring no further batch through time alone.
  const later = Date.now() + MINUTE;
  world.now = () => later;
  // Eleven cost 3.85, and one phone was off.
  expect(await ask(`GET /admin/sms/campaigns/${id}`)).toMatchObject({
    campaign: {
      status: 'PAUSED',
      sent: 11,
      failed: 1,
      cost: 3.85,
      last_error: expect.stringContaining('ব্যালেন্স'),
    },
  });
  // Eleven sent and one failed: a failed try is logged too, though it costs nothing.
  expect(world.textMessages.length - before).toBe(12);
  world.smsGateway.balance = 100;
  // Eight still wait. Start and push get through them, and retry then takes the one that failed,
  // so all 20 are paid for: 20 × 0.35 = 7.
  await ask(`POST /admin/sms/campaigns/${id}/status`, { action: 'start' });
  await ask(`POST /admin/sms/campaigns/${id}/push`, { limit: 10 });
  await ask(`POST /admin/sms/campaigns/${id}/retry`);
  expect(await ask(`GET /admin/sms/campaigns/${id}`)).toMatchObject({
    campaign: { status: 'DONE', sent: 20, failed: 0, cost: 7, last_error: null },
  });
});

test('who has no WhatsApp is written to by SMS afterwards', async () => {
  const { world } = backend;
  Object.assign(world.whatsapp, { isOn: true, baseUrl: 'u', keyHint: 'k' });
  await ask('POST /admin/sms/campaigns', {
    message: 'Friday',
    sources: paste('01712345670 01712345671'),
    channel: 'wa',
    start: true,
  });
  const { id } = world.campaigns[0]!;
  // The number ending in 0 has no WhatsApp here. The other message is seconds old, so it counts as
  // awaiting and not yet as delivered.
  expect(await ask(`GET /admin/sms/campaigns/${id}?status=undelivered`)).toMatchObject({
    campaign: { status: 'DONE', sent: 1, failed: 1 },
    report: { failed: 1, via_wa: 2, awaiting: 1, cost: 0 },
    rows: [{ mobile: '01712345670', delivery: 'failed' }],
  });
  await ask(`POST /admin/sms/campaigns/${id}/sms-fallback`);
  // The report counts failures among WhatsApp messages; the one that failed now belongs to SMS, so
  // none is left and one SMS is paid for.
  expect(await ask(`GET /admin/sms/campaigns/${id}`)).toMatchObject({
    campaign: { status: 'DONE', sent: 2, failed: 0 },
    report: { failed: 0, sms_sent: 1, cost: 0.35 },
  });
});

// The last value is how many still wait: a pause keeps the ten who had no turn, a cancellation
// drops them.
test.each([
  ['pause', 'PAUSED', 10],
  ['cancel', 'CANCELLED', 0],
])(
  'after "%s" a second try reaches nobody who had no turn yet',
  async (action, status, pending) => {
    const { world } = backend;
    Object.assign(world.whatsapp, { isOn: true, baseUrl: 'u', keyHint: 'k' });
    await ask('POST /admin/sms/campaigns', {
      message: 'Friday',
      sources: paste(numbers(15)),
      channel: 'wa',
      start: true,
    });
    const campaign = world.campaigns[0]!;
    const path = `/admin/sms/campaigns/${campaign.id}`;
    expect(await ask(`POST ${path}/status`, { action })).toMatchObject({
      campaign: { status, pending, sent: 4, failed: 1 },
    });
    expect(await ask(`POST ${path}/sms-fallback`)).toMatchObject({
      campaign: { pending, sent: 5, failed: 0 },
    });
    await ask(`POST ${path}/retry`);
    // The first batch had five people. Neither the fallback nor the retry may raise that number,
    // whatever the replies say.
    expect(campaign.recipients.filter(({ tries }) => tries > 0)).toHaveLength(5);
  },
);

/**
 * Holds just the two parts that the reader looks at. The second shared string is split into two
 * runs, which have to be joined to give +8801812345678.
 */
const sheet = (rows: string) =>
  zipSync({
    'xl/sharedStrings.xml': strToU8(
      '<sst><si><t>মোবাইল</t></si><si><r><t>+880</t></r><r><t>1812345678</t></r></si></sst>',
    ),
    'xl/worksheets/sheet1.xml': strToU8(`<worksheet><sheetData>${rows}</sheetData></worksheet>`),
  });

test.each([
  [
    'a.xlsx',
    sheet(
      '<row r="1"><c r="A1" t="s"><v>0</v></c></row>' +
        '<row r="2"><c r="A2"/><c r="B2"><v>1.712345678E9</v></c></row>' +
        '<row r="3"><c r="B3" t="s"><v>1</v></c><c r="C3" t="inlineStr"><is><t>01212345678</t></is></c></row>',
    ),
  ],
  ['a.csv', strToU8('নাম,মোবাইল\r\nকরিম,"1712345678"\r\n01212345678,০১৮১২-৩৪৫৬৭৮\r\n')],
])('%s: the numbers of any column are read', (name, bytes) => {
  // The heading counts as a row, the blank end of the text file does not. 1.712345678E9 has to
  // come out as 1712345678 before it can be read as a number.
  expect(readNumberFile(bytes, name)).toMatchObject({
    rows: 3,
    numbers: ['01712345678', '01812345678'],
    invalid: ['01212345678'],
  });
});
