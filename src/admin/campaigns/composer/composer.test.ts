/*
 * Drives a Composer through scripted backend answers, from typed choices over the estimate to the
 * start and what becomes of a start whose answer was lost. Answers are used up in the order of the
 * requests, so each script has to follow the calls exactly: a check takes one, a start first asks
 * for the list of campaigns, then sends, and asks for the list again where the answer is lost. The
 * `sent` array shows how many requests were really made. The last test leaves the composer aside
 * and looks only at what `audienceOf` makes of the choices.
 */
import { expect, test } from 'vitest';
import { campaignsCalls } from '../../../api/desks/campaigns_calls';
import { scripted } from '../../../api/scripted';
import { beginChange } from '../../../util/changes';
import { audienceOf, type Choices, NO_CHOICES } from './choices';
import { Composer, isUnsent, previewIn } from './composer';
import { sureStart } from './sure_start';

const PREVIEW = { json: { recipients: 2 } };
const list = (...rows: object[]) => ({ json: { rows } });
const lost = { failed: 'receiveTimeout' } as const;

/**
 * Hands back a composer whose first check is done: PREVIEW is already used up, and `answers` begin
 * with the second request.
 */
async function checked(...answers: Parameters<typeof scripted>) {
  const { api, sent } = scripted(PREVIEW, ...answers);
  const calls = campaignsCalls(api);
  const composer = new Composer(calls, sureStart(calls));
  composer.choose({ message: ' Friday ', groups: ['all'], pasted: '017' });
  await composer.check();
  const preview = () => previewIn(composer.state.now);
  // Without a valid preview `start` passes a new object. It is identical to no reply, so the
  // composer refuses before it sends anything.
  return { composer, sent, preview, start: () => composer.start(preview() ?? {}) };
}

test('a preview is over with every change of what it tells of, and with no other', async () => {
  const { composer, preview } = await checked();
  composer.rename('n');
  composer.go('sms');
  expect(preview()).toEqual({ recipients: 2 });
  // `choose` builds a new choices object whatever it is given, and `previewIn` compares objects,
  // not contents. Name and channel lie outside the choices, so the estimate outlives the two calls
  // above.
  composer.choose({ skipsRecent: false });
  expect(preview()).toBeNull();
});

test('what comes for choices that have changed meanwhile is not taken', async () => {
  const { composer, preview } = await checked();
  // Not awaited: `check` has taken hold of the choices by now, and the next line replaces them
  // before the reply comes.
  const checking = composer.check();
  composer.choose({ groups: ['free'] });
  await checking;
  expect(preview()).toBeNull();
});

test('nothing goes out by figures that have changed since somebody agreed to them', async () => {
  const { composer, sent, preview } = await checked({ json: { recipients: 5000 } });
  // Keeps the reply object itself, since `start` compares by identity with what stands there at
  // that moment.
  const seen = preview()!;
  await composer.check();
  expect(await composer.start(seen)).toBeNull();
  expect(composer.state.now.error).not.toBe('');
  expect(preview()).toEqual({ recipients: 5000 });
  composer.choose({ file: { token: 't' } });
  expect(await composer.start(seen)).toBeNull();
  // Both requests are estimates. The two refused starts never reached the backend.
  expect(sent).toHaveLength(2);
});

const no = { json: {}, status: 500 };
const there = list({ id: 9, message: 'Friday' });

test.each<[string, Partial<Choices>, Parameters<typeof scripted>, object | null]>([
  ['the same people', {}, [there], { id: 9, isThis: true }],
  ['the same people, whom it has not reached', {}, [list()], null],
  ['a file that was read anew', { file: { token: 't' } }, [there], { id: 9, isThis: false }],
  ['people whom a list without messages leaves open', {}, [list({ id: 9 })], { id: null }],
  ['the same people, without a line', {}, [no], { id: null }],
  ['other numbers', { pasted: '01712345679' }, [there], null],
  ['a number with a blank in it', { pasted: '01712 345679' }, [there], { id: 9 }],
  ['the same people with other words', { message: 'Sunday' }, [there], null],
])('after a start that nobody heard of, one to %s', async (_, change, answers, earlier) => {
  // The second PREVIEW is for the check below. The start then gets an empty list, a lost answer
  // and a failed look at the list, which leaves it unheard; the row's own answer is for `earlier`.
  const { composer, sent, start } = await checked(PREVIEW, list(), lost, no, ...answers);
  composer.choose({ groups: [], pasted: '01712345678' });
  await composer.check();
  expect(await start()).toBeNull();
  composer.choose(change);
  const asked = sent.length;
  const found = await composer.earlier();
  if (earlier) expect(found).toMatchObject(earlier);
  else expect(found).toBeNull();
  // One more look at the list in each row, also where it ends in null: whether the people or the
  // words overlap is judged only after that.
  expect(sent).toHaveLength(asked + answers.length);
});

test('who has said no to a second message is asked again, also after one to others', async () => {
  const { composer, start } = await checked(
    PREVIEW,
    ...[list(), lost, no, there],
    ...[PREVIEW, there, { json: { campaign: { id: 10 } } }],
  );
  const typed = async (pasted: string) => {
    composer.choose({ groups: [], pasted });
    await composer.check();
  };
  await typed('01712345678');
  await start();
  // The channel is part of what is sent, so the found campaign 9 is no longer the same as the one
  // being started, though it reaches the same number.
  composer.go('sms');
  expect(await composer.earlier()).toMatchObject({ id: 9, isThis: false });
  // The script has no list for this second call, as its next entry is a preview. The answer comes
  // from what the composer noted the first time.
  expect(await composer.earlier()).toMatchObject({ id: 9, isThis: false });
  await typed('01712345679');
  expect(await composer.earlier()).toBeNull();
  expect(await start()).toBe(10);
  composer.choose({ pasted: '01712345678' });
  // The successful start of campaign 10 in between has not wiped out the note about campaign 9.
  expect(await composer.earlier()).toMatchObject({ id: 9, isThis: false });
});

test('figures that stand there follow what was changed since, and go where they can’t', async () => {
  const { composer, preview } = await checked(PREVIEW, { json: { recipients: 5000 } }, no);
  const seen = preview();
  await composer.checkAgain();
  // An equal reply leaves the old object in place, so an agreement given to `seen` still holds for
  // `start`.
  expect(preview()).toBe(seen);
  await composer.checkAgain();
  expect(preview()).toEqual({ recipients: 5000 });
  // Begins a change and ends it at once, which puts the estimate out of date. Only then does the
  // failed renewal below take the figures away.
  beginChange()();
  await composer.checkAgain();
  expect(preview()).toBeNull();
  expect(composer.state.now.error).not.toBe('');
});

test('a started campaign uses the numbers up, and nothing is left that would be lost', async () => {
  const { composer, sent, start } = await checked(list({ id: 1 }), {
    json: { campaign: { id: 7 } },
  });
  expect(isUnsent(composer.state.now)).toBe(true);
  expect(await start()).toBe(7);
  const { choices } = composer.state.now;
  expect(choices).toMatchObject({ message: ' Friday ', groups: ['all'], pasted: '' });
  // What is left in the form has become the new `kept`, so the message that still stands there
  // doesn't count as unsent.
  expect(isUnsent(composer.state.now)).toBe(false);
  expect(sent).toHaveLength(3);
});

test.each([
  ['a refusal keeps the preview', { json: { message: 'না' }, status: 422 }, [], null, true],
  ['a lost answer is found in the list', lost, [{ id: 8, message: 'Friday' }], 8, false],
  ['what nobody knows takes the preview away', lost, [{ id: 8, message: 'other' }], null, false],
])('%s', async (_, answer, news, id, isKept) => {
  const { composer, preview, start } = await checked(
    list({ id: 1, message: 'Friday' }),
    answer,
    list(...news),
  );
  expect(await start()).toBe(id);
  // A refusal leaves nothing unheard, so the same figures may be used again. After a lost answer
  // they go, whether the campaign was found or not.
  expect(preview() !== null).toBe(isKept);
  expect(composer.state.now.error !== '').toBe(id === null);
});

test('the backend reads numbers as they were typed, and hears nothing of what is empty', () => {
  expect(audienceOf({ ...NO_CHOICES, message: ' a ', pasted: ' ', withoutNumbers: '\n' })).toEqual({
    message: 'a',
    sources: [],
    exclude: {},
    skipDays: null,
  });
  const full = audienceOf({
    message: 'a',
    groups: ['free', 'all'],
    exam: 4,
    file: { token: 't' },
    pasted: ' 017 ',
    withoutGroups: ['bought'],
    withoutPeople: [{ id: 3 }],
    withoutNumbers: ' 018 ',
    skipsRecent: true,
  });
  // The order is fixed: groups as they were chosen, the exam, the pasted text, the file. Pasted
  // text keeps its outer blanks, while the first case shows that a text of nothing but blanks is
  // dropped.
  expect(full).toEqual({
    message: 'a',
    sources: [
      { type: 'users', source: 'free' },
      { type: 'users', source: 'all' },
      { type: 'users', source: 'exam', meta: { exam_event_id: 4 } },
      { type: 'paste', text: ' 017 ' },
      { type: 'file', token: 't' },
    ],
    exclude: { bought: true, user_ids: [3], text: ' 018 ' },
    skipDays: 7,
  });
});
