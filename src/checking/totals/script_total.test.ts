/*
 * Runs ScriptTotal with a real Grading whose backend calls are replaced. A test opens a script,
 * changes its ink with draw or its entry with type, and then submits. What counts is the state of
 * the entry, the call that carries the total, and what Grading holds or notes afterwards. Some
 * tests move the clock by hand, because a submit depends on how much time has passed.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { CheckerApi } from '../../api/checker_calls';
import { inkOf } from '../../ink/model/page_ink';
import { currentSnack } from '../../kit/layers/messenger';
import type { JsonMap } from '../../util/parse';
import { Grading } from '../grading/grading';
import { ScriptTotal } from './script_total';

/**
 * Each string becomes one mark label. Without any, the page counts as having no ink.
 */
const page = (...marks: string[]): JsonMap => ({
  annotations: { texts: marks.map((s) => ({ k: 'm', s, x: 0.1, y: 0.1 })) },
});
/**
 * The same labels with a stroke added: the ink changes, but the sum of the labels does not.
 */
const ticked = (...marks: string[]): JsonMap => ({
  annotations: { ...(page(...marks).annotations as JsonMap), strokes: [{ p: [0, 0, 1, 1] }] },
});

beforeEach(() => {
  // A bare EventTarget is enough for code that listens on the window.
  vi.stubGlobal('window', new EventTarget());
  vi.stubGlobal('document', { visibilityState: 'visible' });
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

/** A teacher has this script open; `skipped` hears what was passed over. Later the backend has it `now`. */
async function open(record: JsonMap, now: () => JsonMap = () => ({})) {
  // The record comes last, so a test can replace the id or the highest total as well.
  const script = { submission: { id: 5 }, student: { label: 'তানিয়া' }, total_max: 20, ...record };
  // Taken one by one: the first call gets the script, the next one finds that none is left.
  const replies: JsonMap[] = [{ script }, { script: null }];
  const skipped: number[] = [];
  const grading = new Grading(
    { examId: 1, submission: null },
    { shown: true, close: () => {} },
    {
      calls: {
        ...CheckerApi,
        checkerNextScript: async () => replies.shift()!,
        // Asks for the later state at each call, so a test can change what the backend has while
        // the script is open.
        checkerSubmission: async () => ({ ...script, ...now() }),
        checkerSkipScript: async (id) => void skipped.push(id),
        checkerScripts: async () => ({}),
      },
      sendInk: async () => true,
      loadPhotos: async () => {},
    },
  );
  await grading.nextScript();
  // The calls above were copied before this spy is set, so it hears only what is called on
  // CheckerApi itself.
  const send = vi.spyOn(CheckerApi, 'checkerMarkScriptTotal').mockResolvedValue({ script: null });
  const total = new ScriptTotal(grading, grading.state.now.held!, 7);
  total.followInk();
  return { grading, total, send, skipped };
}

/** The script's pages have this ink from now on. */
const draw = (total: ScriptTotal, ...records: JsonMap[]) =>
  records.forEach((record, at) => {
    // Pages beyond the given records keep their ink: one record for a script of three pages
    // changes the first page only.
    total.held.pages[at]!.ink.now = inkOf(record);
  });

/**
 * Stands for a dialog that ends without an answer.
 */
const ask = vi.fn(async () => undefined);

test('a typed total stays until the labels add up to another one', async () => {
  const { total } = await open({ pages: [page('৭½'), page()] });
  const shows = () => [total.state.now.text, total.state.now.isSum];
  expect(shows()).toEqual(['7.5', true]);
  total.type('9');
  // The labels still add up to 7.5, so the typed 9 stays.
  draw(total, ticked('৭½'), page());
  expect(shows()).toEqual(['9', false]);
  // 7.5 + 2.5 makes 10, a new sum, which takes the place of the typed 9.
  draw(total, ticked('৭½'), page('2,5'));
  expect(shows()).toEqual(['10', true]);
  // With the last label gone there is no sum, and an entry that showed one becomes empty. The
  // typed 9 below outlasts the same lack of labels.
  draw(total, ticked(), page());
  expect(shows()).toEqual(['', false]);
  total.type('9');
  draw(total, page(), page());
  expect(shows()).toEqual(['9', false]);
});

test('a stored total is not replaced by labels that were there already', async () => {
  const { total } = await open({ pages: [page('5')], manual_total: 12.25 });
  draw(total, ticked('5'));
  expect(total.state.now).toMatchObject({ text: '12.25', isSum: false });
});

test('the first examiner’s total is changed by the second one’s hand, not by labels', async () => {
  const part = { part: 'all', round: 2, first_marks: 12 };
  const { total } = await open({ pages: [page('5')], manual_total: 12, part });
  // The labels go from 5 to 7, yet the entry keeps the 12 of the first round.
  draw(total, page('5', '2'));
  expect(total.state.now.text).toBe('12');
  total.type('13');
  draw(total, page('5'));
  expect(total.state.now.text).toBe('13');
});

test('a typed total is there again after the way back, unless somebody has given another', async () => {
  // A typed total outlives the objects that took it, so this script gets an id other than the
  // usual 5.
  const record = { submission: { id: 77 }, pages: [page()] };
  const { total } = await open(record);
  total.type('11');
  expect((await open(record)).total.state.now).toMatchObject({ text: '11', isSum: false });
  expect((await open({ ...record, manual_total: 4 })).total.state.now.text).toBe('4');

  const again = await open(record);
  // The only page is blank, and a script without any ink has no missed pages, so no question comes
  // up.
  await again.total.submit(ask);
  expect((await open(record)).total.state.now.text, 'handed in').toBe('');
});

// Both ends of the range from 0 to 20 are allowed. An empty entry is refused and not taken as 0.
test.each([
  ['৭½', 7.5],
  ['7,5', 7.5],
  [' 7 .5', 7.5],
  ['½', 0.5],
  ['০', 0],
  ['20', 20],
  ['', 'মোট নম্বর লিখুন (কিছুই না লিখে থাকলে ০)।'],
  ['সাত', 'মোট নম্বর লিখুন (কিছুই না লিখে থাকলে ০)।'],
  ['-1', 'মোট নম্বর ০ থেকে 20-এর মধ্যে হবে।'],
  ['20.25', 'মোট নম্বর ০ থেকে 20-এর মধ্যে হবে।'],
])('the total "%s" is %s', async (typed, read) => {
  // Without pages there is neither a sum nor a missed page, so the typed text alone decides.
  const { total, send } = await open({ pages: [] });
  total.type(typed);
  await total.submit(ask);
  if (typeof read === 'number') expect(send.mock.calls[0]).toMatchObject([5, { total: read }]);
  else {
    expect(send).not.toHaveBeenCalled();
    expect(total.state.now.message).toBe(read);
  }
});

test('pages without ink are asked about by the ink that is there now', async () => {
  const { grading, total, send, skipped } = await open({ pages: [page(), page(), page()] });
  // On opening, all three pages were blank and none counted as missed. Ink on the first one makes
  // 2 and 3 missed.
  draw(total, page('5'));
  const asked = vi.fn(async (): Promise<'back' | 'leave' | undefined> => undefined);
  await total.submit(asked);
  await total.submit(asked.mockResolvedValue('back'));
  // No answer and "back" have the same effect: the script stays open, and the next submit asks
  // again.
  expect(asked.mock.calls).toEqual([[[2, 3]], [[2, 3]]]);
  expect(grading.state.now.held).toBe(total.held);
  await total.submit(asked.mockResolvedValue('leave'));
  expect(send).not.toHaveBeenCalled();
  expect(skipped).toEqual([5]);
  expect(grading.state.now).toMatchObject({
    held: null,
    note: 'তানিয়া — ২ পাতা অন্যের জন্য রাখা হলো',
  });
  // A dialog that outlived its script says nothing about the next one.
  await total.submit(asked.mockResolvedValue('leave'));
  expect(skipped).toEqual([5]);
});

test('marks that were written with another device are seen before a total goes out', async () => {
  // Only the performance clock stands still; promises and timers run as usual.
  vi.useFakeTimers({ toFake: ['performance'] });
  const pages = (...marks: string[][]) => marks.map((of, id) => ({ id: 50 + id, ...page(...of) }));
  let now: JsonMap = {};
  const { grading, total, send } = await open({ pages: pages(['৫'], []) }, () => now);
  now = { pages: pages(['৫'], ['৪']) };
  vi.advanceTimersByTime(4000);
  await total.submit(ask);
  // The 4 from the other device makes the sum 9. The teacher hasn't seen that yet, so the submit
  // shows it and stops before sending or asking.
  expect([send.mock.calls.length, ask.mock.calls.length]).toEqual([0, 0]);
  expect(total.state.now).toMatchObject({ text: '9', isSum: true });
  expect(total.state.now.message).toContain('নতুন মোট');

  // The second half of a double press has not seen it either.
  await total.submit(ask);
  expect(send).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1000);
  now = { pages: pages(['৫'], ['৪']), manual_total: 7 };
  vi.advanceTimersByTime(4000);
  await total.submit(ask);
  expect(send, 'a total that was given there is seen first, too').not.toHaveBeenCalled();
  // The stored 7 came in with the record that Grading holds now, so a ScriptTotal built on it
  // starts from 7 and not from the labels' 9.
  const shown = grading.state.now.held!;
  expect(shown.record.manual_total).toBe(7);
  vi.advanceTimersByTime(1000);
  await new ScriptTotal(grading, shown, 7).submit(ask);
  expect(send.mock.lastCall).toMatchObject([5, { total: 7 }]);
});

test('who marks a script that an administrator has given to somebody else reads that nothing is left', async () => {
  vi.useFakeTimers({ toFake: ['performance'] });
  const { grading, total, send } = await open({ pages: [] }, () => ({ readonly: true }));
  total.type('7');
  vi.advanceTimersByTime(4000);
  await total.submit(ask);
  // The typed 7 is dropped: the newly read record allows reading only, and the teacher learns it
  // from a snack.
  expect(send).not.toHaveBeenCalled();
  expect(currentSnack.now?.text).toContain('আর কিছু বাকি নেই');
  expect(grading.state.now.held?.record.readonly).toBe(true);
});

test('the total that goes out is the one in the entry', async () => {
  const { total, send, grading } = await open({ pages: [page('৫')] });
  // Ink is sent before the marks: then a page is read that has got another label meanwhile.
  const late = total.submit(ask);
  // Drawn while the submit is under way: the sum goes from 5 to 9, so what was asked to go out is
  // no longer what the entry shows.
  draw(total, page('৫', '৪'));
  await late;
  expect(send).not.toHaveBeenCalled();
  expect(total.state.now).toMatchObject({ text: '9', message: expect.stringContaining('নতুন মোট') });

  // Gets replaced by the promise's resolve, so the test decides when the backend answers.
  let answer = (_: JsonMap) => {};
  send.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  total.type('৭½');
  // The new total was shown just now, and a submit right after that would be held back like a
  // double press.
  vi.spyOn(performance, 'now').mockReturnValue(performance.now() + 1000);
  const sent = total.submit(ask);
  // The next typing must come while the request is out, since from then on the entry has to stay
  // as sent.
  await vi.waitFor(() => expect(send).toHaveBeenCalled());
  total.type('৮½');
  expect(total.state.now.text, 'too late').toBe('৭½');
  answer({ script: null });
  await sent;
  expect(grading.state.now.note).toContain('7.5');
});

test('a part is sent with its round and never asked about; a failure keeps the total', async () => {
  // The second page is blank, but whoever has only a part isn't asked about it. The label has no
  // author, so it counts towards the part's total.
  const part = { part: 'general', label: 'সাধারণ অংশ', round: 2 };
  const { grading, total, send } = await open({ pages: [page('5'), page()], part });
  send.mockRejectedValueOnce(new Error('no line'));
  await total.submit(ask);
  expect(ask).not.toHaveBeenCalled();
  expect(total.state.now).toMatchObject({ text: '5', message: expect.stringContaining('no line') });
  // The entry still holds 5 after the failure, so the second try needs no typing.
  await total.submit(ask);
  expect(send.mock.lastCall).toEqual([
    5,
    { total: 5, seconds: 0, next: true, part: 'general', round: 2, skip: grading.skipped },
  ]);
  expect(grading.state.now.note).toBe('তানিয়া (সাধারণ অংশ) — 5 নম্বর সংরক্ষিত');
});
