/*
 * Runs Grading against a scripted backend under fake timers. Each test queues answers in
 * `replies`, drives one or more Grading objects, and compares the requests noted in `asked` with
 * the expected order. Calls that take an answer from the queue do so in the order in which they
 * are sent, so a test's queue must match its calls one for one. Time moves only when a test
 * advances it, mostly through `settle`. The hooks put the shared state back between tests.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Api } from '../../api/api';
import { CheckerApi } from '../../api/checker_calls';
import { inkMarksTotal } from '../../ink/model/mark_labels';
import { strokesFromJson, textsFromJson } from '../../ink/model/page_ink';
import { MarkerSaver } from '../../ink/saving/marker_saver';
import { currentSnack } from '../../kit/layers/messenger';
import { HttpFailure } from '../../util/failure';
import type { JsonMap } from '../../util/parse';
import { Grading } from './grading';
import { scriptIdOf } from './held_item';

/** What was asked of the backend, in order. */
let asked: string[];
/**
 * Taken from the front, one for each call that goes through `reply`. An Error in the queue is
 * thrown instead of returned, hence the casts to never.
 */
let replies: JsonMap[];
/**
 * What sendInk reports: whether the ink reached the backend.
 */
let inkArrives: boolean;

/**
 * A request that failed on the connection, so it is unknown whether the backend got it. Tests that
 * need a plain failure throw an ordinary Error instead.
 */
const noLine = new HttpFailure('connectionError', {
  method: 'POST',
  path: '',
  query: {},
  headers: {},
});

/**
 * Runs on the fake clock, so it ends only when a test advances the time by 10 ms.
 */
const wait = () => new Promise((done) => setTimeout(done, 10));

/**
 * Notes the call when it is sent and answers 10 ms later. That gap lets tests act while a request
 * is under way. An empty queue answers that there is neither a next answer nor a next script.
 */
async function reply(what: string): Promise<JsonMap> {
  asked.push(what);
  await wait();
  const next = replies.shift() ?? { answer: null, script: null };
  if (next instanceof Error) throw next;
  return next;
}

/**
 * Page ids follow from the script's: script 24 has page 240. The outer `script` key is how a next
 * script comes; a claim is answered with the inner record alone.
 */
const script = (id: number): JsonMap => ({
  script: { submission: { id }, pages: [{ id: id * 10 }] },
});
/**
 * Its script has another id than the answer: answer 1 belongs to script 101.
 */
const answer = (id: number): JsonMap => ({ answer: { id, submission_id: id + 100, question: {} } });

/**
 * A spread copy of CheckerApi with the calls that matter replaced. Spying on `tools.calls`
 * therefore reaches what Grading calls through its tools, while spying on CheckerApi reaches code
 * that uses that object directly, as the ink requests do.
 */
const tools = {
  calls: {
    ...CheckerApi,
    // The id is text on purpose: only a number counts as the teacher's id. No total_mode is given,
    // so scripts are marked whole but not by one total.
    checkerStats: async () => ({ pending: 3, script_mode: true, me_id: '7' }),
    checkerScripts: async () => ({ scripts: [] }),
    checkerNext: (_: number, question?: number | null) => reply(`next answer ${question ?? 'any'}`),
    checkerNextScript: (_: number, skip: Iterable<number>) => reply(`next script but ${[...skip]}`),
    // Skips are noted at once and take nothing from `replies`, unlike returns and claims.
    checkerSkip: async (id: number) => void asked.push(`skip answer ${id}`),
    checkerSkipScript: async (id: number) => void asked.push(`skip script ${id}`),
    checkerReturn: (id: number, reason: string) => reply(`return ${id} ${reason}`),
    // Only a claim is noted and takes a reply; a plain read gives an empty record.
    checkerSubmission: async (id: number, { claim = false } = {}) =>
      claim ? reply(`claim ${id}`) : {},
  },
  // Noted after the wait, when the sending is over, whereas `reply` notes at the start. So "ink"
  // before another call in `asked` proves that the ink was finished before that call went out.
  sendInk: async () => {
    await wait();
    asked.push('ink');
    return inkArrives;
  },
  loadPhotos: async () => {},
};

/**
 * Without an id Grading works through the queue; with one it handles that script alone. Tests set
 * `page.shown` to false before they call end, as when the teacher leaves the page.
 */
const open = (submission: number | null = null) => {
  const page = { shown: true, close: vi.fn() };
  return { page, grading: new Grading({ examId: 1, submission }, page, tools) };
};

// Fake timers also replace the date, so the seconds spent on a script can be foretold. The snack
// is shared by all tests and would otherwise carry over.
beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('window', new EventTarget());
  vi.stubGlobal('document', { visibilityState: 'visible' });
  [asked, replies, inkArrives] = [[], [], true];
  currentSnack.now = null;
});
// The token belongs to the shared Api object, and the last test sets one.
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  Api.I.token = null;
});

/** Marks go out by this request, and no answer that was lost is found again. */
const giving = (send: (seconds: number) => Promise<JsonMap>, note?: string) => ({
  send,
  // A send that fails then counts as not received, and the save fails with it.
  hasArrived: () => false,
  note,
});

/**
 * The work has already begun when it is passed in; this gives it one second, enough for many steps
 * of 10 ms. Failures come back as results with the status "rejected" and do not throw. Work that
 * needs more than that second would never end here, since the clock stands still again.
 */
const settle = async (...work: unknown[]) => {
  const all = Promise.allSettled(work);
  await vi.advanceTimersByTimeAsync(1000);
  return all;
};

// Four calls at once let only the first save through, and its reply already brings answer 2, so no
// separate fetch follows. Then two skips and a save let only the first skip through.
test('marks go after the ink, once, and what comes next is not thrown away', async () => {
  const { grading } = open();
  replies = [answer(1), answer(2), answer(3)];
  await settle(grading.nextAnswer(5));
  // The answer comes 20 ms into the second that settle gives, which leaves 980 ms. With 95,700 ms
  // more the save starts after about 96.7 seconds, and 96 is what is handed in.
  await vi.advanceTimersByTimeAsync(95_700);
  // Marks must go out even when the ink before them did not arrive.
  inkArrives = false;
  const send = giving((seconds) => reply(`mark after ${seconds}`));
  await settle(grading.save(send), grading.save(send), grading.skip(), grading.leave());
  expect(asked).toEqual(['ink', 'next answer 5', 'ink', 'mark after 96']);
  expect(grading.state.now).toMatchObject({ held: { record: { id: 2 } }, busy: false });

  await settle(grading.skip(), grading.skip(), grading.save(send));
  // The fetch after a skip keeps to question 5, which the first call asked for.
  expect(asked.slice(4)).toEqual(['ink', 'skip answer 2', 'next answer 5']);
  expect(grading.state.now.held?.record.id).toBe(3);
});

// The minute between the two tries must not count as marking time, so the second send gets the
// same seconds as the first. Its reply has no next answer and nothing pending, which ends the
// work.
test('a save that fails leaves everything for another try, with the same time', async () => {
  const { grading } = open();
  replies = [answer(1), new Error('no line') as never, { answer: null, stats: { pending: 0 } }];
  await settle(grading.nextAnswer(null));
  const times: number[] = [];
  const send = giving((seconds) => {
    times.push(seconds);
    return reply('mark');
  });
  const [first] = await settle(grading.save(send));
  expect(first).toMatchObject({ status: 'rejected' });
  expect(grading.state.now).toMatchObject({
    held: { record: { id: 1 } },
    busy: false,
    done: false,
  });
  await vi.advanceTimersByTimeAsync(60_000);
  await settle(grading.save(send));
  expect(times[1]).toBe(times[0]);
  expect(grading.state.now).toMatchObject({ held: null, done: true, stats: { pending: 0 } });
});

// The send fails on the connection, but hasArrived says that the marks are there. The save then
// counts as done: no second send, the next script is fetched, and the note is shown with it.
test('marks that arrived though no answer came are not handed in again', async () => {
  const { grading } = open();
  replies = [script(1)];
  await settle(grading.nextScript());
  const send = vi.fn().mockRejectedValue(noLine);
  replies = [script(2)];
  await settle(grading.save({ send, hasArrived: () => true, note: '7 নম্বর সংরক্ষিত' }));
  expect(send).toHaveBeenCalledTimes(1);
  expect(grading.state.now).toMatchObject({ held: { turn: 2 }, note: '7 নম্বর সংরক্ষিত' });
});

// The first save starts at 10 s and its send takes 40 s, so it lands at about 50 s. The second
// page saves at about 21 s and needs 100 ms. If it did not wait for the first, 6 would land before
// 8, and the older marks would have the last word.
test('marks go out after older ones for the same script that hang though their page was left', async () => {
  const there: number[] = [];
  const give = async (marks: number, ms: number) => {
    const { grading, page } = open(1);
    replies = [script(1)];
    grading.start();
    await vi.advanceTimersByTimeAsync(10_000);
    const send = async () => {
      await new Promise((done) => setTimeout(done, ms));
      there.push(marks);
      return {};
    };
    void grading.save(giving(send));
    await vi.advanceTimersByTimeAsync(1000);
    page.shown = false;
    void grading.end();
  };
  await give(8, 40_000);
  await give(6, 100);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(there).toEqual([8, 6]);
});

// The skip itself succeeds and only the fetch after it fails. Script 1 is already given back by
// then, so it may not stay open; the failure is kept in the state.
test('a script that was passed over closes, also when no next one comes', async () => {
  const { grading } = open();
  replies = [script(1), new Error('no line') as never];
  await settle(grading.nextScript());
  await settle(grading.skip());
  expect(grading.state.now).toMatchObject({ held: null, busy: false });
  expect(grading.state.now.error).toContain('no line');
});

// In the first half the page is left during a skip: the script is given back once, not by both the
// skip and the end, and no next one is fetched.
test('whoever leaves the page gives its script back, also in the middle of a fetch', async () => {
  const { grading, page } = open();
  replies = [script(1), script(2)];
  await settle(grading.nextScript());
  const skipped = grading.skip();
  page.shown = false;
  void grading.end();
  await settle(skipped);
  expect(asked).not.toContain('next script but 1');
  expect(asked.filter((call) => call === 'skip script 1')).toHaveLength(1);

  const late = open();
  replies = [script(3)];
  const fetched = late.grading.nextScript();
  // The ink takes 10 ms and the reply another 10, so after 15 ms the request is out but
  // unanswered. Script 3 arrives at a page that is gone and must be given back.
  await vi.advanceTimersByTimeAsync(15);
  late.page.shown = false;
  void late.grading.end();
  await settle(fetched);
  expect(asked).toContain('skip script 3');
});

// Both skip and leave give a script back, but only skip adds it to the ids to be left out. Script
// 1 is therefore named in the last request and script 2 is not.
test('what was passed over is not offered again; what was only left may be', async () => {
  const { grading } = open();
  replies = [script(1), script(2), script(3)];
  await settle(grading.nextScript());
  await settle(grading.skip('২ পাতা রাখা হলো'));
  expect(grading.state.now.note).toBe('২ পাতা রাখা হলো');
  grading.leave();
  expect(grading.state.now).toMatchObject({ held: null, note: null });
  // The script is given away before the next one is asked for: it may be the same.
  await settle(grading.nextScript());
  expect(asked).toEqual([
    // What an earlier visit could not send belongs to the script, and its marks to the total.
    'ink',
    'next script but ',
    'ink',
    'skip script 1',
    'next script but 1',
    'ink',
    'skip script 2',
    'ink',
    'next script but 1',
  ]);
});

// Script 1 is passed over and one script is still pending when the queue gives none, so the work
// is not done. A new start then asks with an empty list of ids and gets script 1 again. Only the
// reply with none pending sets `done`.
test('what was passed over comes again for who starts anew once nothing else is left', async () => {
  const { grading } = open();
  const none = (left: number) => ({ script: null, stats: { scripts_pending: left } });
  replies = [script(1), script(2), none(1), script(1), none(0)];
  await settle(grading.nextScript());
  await settle(grading.skip());
  await settle(grading.save(giving(() => reply('marks'))));
  expect(grading.state.now, 'nobody says that all are done').toMatchObject({
    held: null,
    done: false,
  });
  asked = [];
  await settle(grading.nextScript());
  await settle(grading.save(giving(() => reply('marks'))));
  expect(asked).toEqual(['ink', 'next script but ', 'ink', 'marks']);
  expect(grading.state.now.done).toBe(true);
});

// After forty minutes a save claims the script again before it hands in marks. The reply has page
// 11 besides page 10, so the save fails and the new pages are put on the table. The next save goes
// through without another claim.
test('marks for photos that their student has replaced meanwhile are not handed in', async () => {
  const { grading } = open();
  const renewed = { submission: { id: 1 }, pages: [{ id: 10 }, { id: 11 }] };
  replies = [script(1), renewed];
  await settle(grading.nextScript());
  await vi.advanceTimersByTimeAsync(40 * 60_000);
  asked = [];
  const save = () => settle(grading.save(giving(() => reply('marks'))));
  expect((await save())[0]).toMatchObject({ status: 'rejected' });
  expect(grading.state.now.held?.pages).toHaveLength(2);
  await save();
  expect(asked).toEqual(['ink', 'claim 1', 'ink', 'marks']);
});

// Two reports about the same held script lead to one claim. A later report about the old item is
// ignored, because another item has taken its place by then.
test('ink that finds its photo gone brings what the student has sent since', async () => {
  const { grading } = open();
  const renewed = { submission: { id: 1 }, pages: [{ id: 11 }] };
  replies = [script(1), renewed];
  await settle(grading.nextScript());
  const old = grading.state.now.held!;
  asked = [];
  await settle(grading.photoGone(old), grading.photoGone(old));
  expect([asked, grading.state.now.held?.pages]).toMatchObject([['claim 1'], [{ id: 11 }]]);
  await settle(grading.photoGone(old));
  expect(asked, 'what was said of the old ones is over').toHaveLength(1);

  // In place of an answer another student's may come: not by itself, under the teacher's pen.
  replies = [answer(1), answer(2)];
  // For an answer the report alone fetches nothing, as the reply could be someone else's work. The
  // next save does it instead: it fetches, fails and tells the teacher that the marks were not
  // taken.
  await settle(grading.nextAnswer(null));
  asked = [];
  await settle(grading.photoGone(grading.state.now.held!));
  expect([asked, grading.state.now.held?.record.id]).toEqual([[], 1]);
  const save = () => grading.save(giving(() => reply('mark')));
  const [end] = await settle(save());
  expect(end).toMatchObject({ status: 'rejected' });
  expect(asked.slice(0, 2)).toEqual(['ink', 'next answer any']);
  expect(asked, 'no mark goes out').not.toContain('mark');
  expect(currentSnack.now?.text).toContain('আগের উত্তরের নম্বর নেওয়া হয়নি');
});

// The new photos can arrive just before a press that was meant for the old ones. That first save
// sends nothing at all, not even ink; a further press counts for what is now shown.
test('a second press on marks for old photos gives none to the new ones', async () => {
  const { grading } = open();
  const renewed = { submission: { id: 1 }, pages: [{ id: 11 }] };
  replies = [script(1), renewed];
  await settle(grading.nextScript());
  asked = [];
  const save = () => grading.save(giving(() => reply('marks')));
  void grading.photoGone(grading.state.now.held!);
  // The claim is answered after 10 ms, so the new page is there but has only just come.
  await vi.advanceTimersByTimeAsync(20);
  expect(grading.state.now.held?.pages).toMatchObject([{ id: 11 }]);
  await settle(save());
  expect(asked).toEqual(['claim 1']);
  await settle(save());
  expect(asked).toEqual(['claim 1', 'ink', 'marks']);
});

// Giving back fails once on the connection. Script 21 is tried again within the next five seconds.
// Script 22 is opened by a new page before that, and the pending try must be dropped, or it would
// release a script that is being marked; ten minutes prove that it does not come later.
test('a script that was left without a line is given back once there is one, unless it is open again', async () => {
  const skip = vi.spyOn(tools.calls, 'checkerSkipScript');
  const dead = () => {
    asked.push('lost');
    return Promise.reject(noLine);
  };
  const leave = async (id: number) => {
    const { grading } = open();
    replies = [script(id)];
    await settle(grading.nextScript());
    asked = [];
    skip.mockImplementationOnce(dead);
    grading.leave();
    await settle();
  };
  await leave(21);
  expect(asked).toEqual(['ink', 'lost']);
  await vi.advanceTimersByTimeAsync(5000);
  expect(asked).toEqual(['ink', 'lost', 'ink', 'skip script 21']);

  await leave(22);
  replies = [script(22)];
  await settle(open().grading.nextScript());
  await vi.advanceTimersByTimeAsync(600_000);
  expect(asked).not.toContain('skip script 22');
  skip.mockRestore();
});

// The request to give back hangs for six seconds, and the teacher opens the script again without
// waiting for it to end. When it does land, the backend has released the script, so it must be
// claimed once more.
test('a script that is opened again while it is being given back stays with its teacher', async () => {
  const { grading } = open();
  replies = [script(23)];
  await settle(grading.nextScript());
  let land = () => {};
  const skip = vi.spyOn(tools.calls, 'checkerSkipScript').mockImplementationOnce(
    () =>
      new Promise((done) => {
        // Lets the test choose when the hanging request is answered.
        land = () => done(undefined);
      }),
  );
  grading.leave();
  await vi.advanceTimersByTimeAsync(6000);
  replies = [script(23)];
  await settle(grading.nextScript());
  asked = [];
  land();
  await settle();
  expect(asked).toEqual(['claim 23']);
  skip.mockRestore();
});

// The same ink requests outlive the visit. While script 24 is held, a read of its page 240 also
// claims the script; after leaving, it must read without a claim, or it would take back what was
// just given away.
test('ink takes the script again that another device has given back, while it is open here', async () => {
  const { grading } = open();
  replies = [script(24)];
  await settle(grading.nextScript());
  const read = vi.spyOn(CheckerApi, 'checkerSubmission').mockResolvedValue({ pages: [] });
  const saves = grading.inkRequestsOf(grading.state.now.held!);
  await settle(saves.onRead!(240));
  grading.leave();
  await settle(saves.onRead!(240));
  expect(read.mock.calls.map(([, options]) => options)).toEqual([
    { claim: true },
    { claim: false },
  ]);
  read.mockRestore();
});

// The other device has written a 4 on the page, while here only a stroke without marks is drawn.
// When the page is closed, both are brought together in one write, and the page's ink gives a
// total of 4.
test('marks from another device count at once, also on a page that has been turned', async () => {
  const { grading } = open();
  replies = [script(25)];
  await settle(grading.nextScript());
  const { pages } = grading.state.now.held!;
  const there = { id: 250, annotations: { texts: [{ k: 'm', s: '৪', x: 0, y: 0 }] } };
  const read = vi.spyOn(CheckerApi, 'checkerSubmission').mockResolvedValue({ pages: [there] });
  const write = vi.spyOn(CheckerApi, 'checkerAnnotate').mockResolvedValue(undefined);
  const saver = new MarkerSaver(() => grading.inkRequestsOf(grading.state.now.held!));
  saver.open(pages[0]!);
  await vi.advanceTimersByTimeAsync(5000);
  saver.change({ strokes: strokesFromJson({ strokes: [{ p: [0, 0] }] }), texts: [] });
  const sums: unknown[] = [];
  // Watched only after the stroke was drawn, so the list holds just the totals that follow from
  // the saving.
  pages[0]!.ink.watch(() => sums.push(inkMarksTotal([pages[0]!.ink.now], null)));
  saver.close();
  await settle();
  expect([sums, write.mock.calls.length]).toEqual([[4], 1]);
  for (const spy of [read, write]) spy.mockRestore();
});

// Callers share a request only while it is under way. Once it has been answered, the next call
// asks anew, so the list does not grow stale.
test('who asks for the exam’s scripts at the same time gets one reply', async () => {
  const { grading } = open();
  const list = vi.spyOn(tools.calls, 'checkerScripts');
  await settle(grading.scripts(), grading.scripts());
  expect(list).toHaveBeenCalledTimes(1);
  await settle(grading.scripts());
  expect(list).toHaveBeenCalledTimes(2);
  list.mockRestore();
});

// Two pages for the same script: the second claim must go out after the first page's release. In
// the other order the release would take the script from the page that has just opened it.
test('a script that is opened again is not given away by its page before', async () => {
  const [first, again] = [open(9), open(9)];
  // Bare records, since both are answers to claims.
  replies = [script(9).script as JsonMap, script(9).script as JsonMap];
  first.grading.start();
  await settle();
  first.grading.leave();
  again.grading.start();
  await settle();
  expect(asked).toEqual(['ink', 'claim 9', 'ink', 'skip script 9', 'ink', 'claim 9']);
});

// Both claims are held open and answered in the wrong order: first the new page's, then that of
// the page that was left. The late answer may not release the script, nor cut the new page off
// from its ink; a 5 written afterwards must still count.
test('a reply to a page that was left takes neither ink nor script from the one that has it open now', async () => {
  const claims: ((script: JsonMap) => void)[] = [];
  const claim = vi
    .spyOn(tools.calls, 'checkerSubmission')
    .mockImplementation(() => new Promise((done) => claims.push(done)));
  const record = { submission: { id: 31 }, pages: [{ id: 310 }] };
  const [first, again] = [open(31), open(31)];
  first.grading.start();
  await settle();
  first.page.shown = false;
  void first.grading.end();
  again.grading.start();
  // The first claim is still unanswered, and the second page has sent its own by the end of these
  // six seconds.
  await vi.advanceTimersByTimeAsync(6000);
  claims[1]!(record);
  await settle();
  const held = again.grading.state.now.held!;
  const saver = new MarkerSaver(() => again.grading.inkRequestsOf(held));
  saver.open(held.pages[0]!);

  claims[0]!(record);
  await settle();
  saver.change({ strokes: [], texts: textsFromJson({ texts: [{ k: 'm', s: '৫', x: 0, y: 0 }] }) });
  expect(inkMarksTotal([held.pages[0]!.ink.now], null)).toBe(5);
  expect(asked).not.toContain('skip script 31');
  claim.mockRestore();
  await settle(again.grading.leave());
  expect(asked).toContain('skip script 31');
});

// The first call names script 1 while script 2 is held, so nothing is sent. The second matches and
// goes out after the ink. Script 2 is not among the ids left out of the next request, as it was
// returned and not passed over.
test('only the script that the question was about goes back to its student', async () => {
  const { grading } = open();
  replies = [script(1), script(2), {}, script(3), {}, new Error('no line') as never];
  await settle(grading.nextScript());
  const first = grading.state.now.held!;
  await settle(grading.skip());
  asked = [];
  await settle(grading.sendBack(first, 'ঝাপসা'));
  expect(asked).toEqual([]);
  await settle(grading.sendBack(grading.state.now.held!, 'ঝাপসা'));
  expect(asked).toEqual(['ink', 'return 2 ঝাপসা', 'next script but 1']);

  // Nothing comes after it: then it does not stay on the table either.
  await settle(grading.sendBack(grading.state.now.held!, 'ঝাপসা'));
  expect(grading.state.now).toMatchObject({ held: null, busy: false });
  expect(grading.state.now.error).toContain('no line');
});

// The return fails on the connection, so the exam's list is asked. It shows script 1 as RETURNED,
// which makes the return count as done, and the next script is fetched.
test('a script is with its student though no answer told so', async () => {
  const { grading } = open();
  replies = [script(1), noLine as never, script(2)];
  await settle(grading.nextScript());
  const list = vi.spyOn(tools.calls, 'checkerScripts');
  list.mockResolvedValueOnce({ scripts: [{ id: 1, status: 'RETURNED' }] } as never);
  await settle(grading.sendBack(grading.state.now.held!, 'ঝাপসা'));
  expect(scriptIdOf(grading.state.now.held!)).toBe(2);
  list.mockRestore();
});

// Here a finished save closes the page with true instead of fetching another script. The note has
// no page left to appear on and is shown as a snack.
test('a single script closes the page once it is finished', async () => {
  const { grading, page } = open(9);
  // The numeric id in the claim's answer counts, unlike the text "7" in the statistics.
  replies = [{ submission: { id: 9 }, pages: [], me_id: 4 }];
  grading.start();
  await settle();
  // An id that came as text is none.
  expect(grading.state.now).toMatchObject({ meId: 4, setup: { byScript: true, byTotal: false } });
  await settle(grading.save(giving(() => reply('mark'), 'তানিয়া — 7 নম্বর সংরক্ষিত')));
  expect(page.close.mock.calls).toEqual([[true]]);
  expect(currentSnack.now?.text).toBe('তানিয়া — 7 নম্বর সংরক্ষিত');

  // Ink that could not be sent when the page ends is told to the teacher in another snack.
  inkArrives = false;
  Api.I.token = 'kept';
  await settle(grading.end());
  expect(currentSnack.now?.text).toContain('দাগ');
});
