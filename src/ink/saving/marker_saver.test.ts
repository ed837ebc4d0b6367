/*
 * Runs the saver together with the outbox behind it against a made-up backend, device store and
 * life cycle, all on fake timers. `held` is what the backend has and `kept` what the device has;
 * both outlive a call of `start`, which loads the modules afresh and so stands for a restart
 * within one test. The tests draw, hide the client or change the backend's answers, let time pass,
 * and then compare both stores with the screen.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { luckOf } from '../../../backend/chance';
import type { JsonMap } from '../../util/parse';
import { InkStroke } from '../model/ink_stroke';
import { InkText } from '../model/ink_text';
import { type InkedPage, inkedPage } from '../model/inked_page';
import { inkOf, type PageInk } from '../model/page_ink';
import type { InkRequests } from './page_outbox';

/**
 * What the client has asked to be told of. `start` puts in new lists, so that a run that has ended
 * hears nothing more.
 */
let [hiding, showing]: (() => void)[][] = [[], []];
let isShown = true;
// Vitest lifts this call above the imports. The functions read the variables only when they are
// called, by which time those have their values.
vi.mock('../../device/life_cycle', () => ({
  isShown: () => isShown,
  onVisible: (fn: () => void) => showing!.push(fn),
  onHidden: (fn: () => void) => hiding!.push(fn),
}));
const hide = () => {
  // Set before the listeners run, so that whatever they ask sees the client as hidden already.
  isShown = false;
  for (const fn of hiding!) fn();
};
const comeBack = () => {
  isShown = true;
  for (const fn of showing!) fn();
};

/** What the device keeps over a restart. */
let kept: Map<string, string>;
vi.mock('../../device/lasting_texts', () => ({
  lastingTexts: {
    read: async (key: string) => kept.get(key) ?? null,
    keys: async (start: string) => [...kept.keys()].filter((key) => key.startsWith(start)),
    // Writing takes effect at once, while reading answers through a promise. A test can therefore
    // look into `kept` right after a stroke, without letting time pass.
    write: (key: string, text: string) => void kept.set(key, text),
    remove: (key: string) => void kept.delete(key),
  },
}));

/**
 * With 'lost' the ink never arrives; with 'cut' it does, and only the answer is missing. The
 * client sees the same connection error in both cases. A number is a refusal with that status, and
 * nothing is stored.
 */
type Answer = 'taken' | 'lost' | 'cut' | 403 | 404 | 409;

/** The ink that the backend has, by page. */
let held: Map<unknown, JsonMap>;
let told: string[];

beforeEach(() => {
  vi.useFakeTimers();
  [kept, held, told] = [new Map(), new Map(), []];
});

/** A new run of the client, with a backend that answers as it is told to. */
async function start(answer: () => Answer, after = () => 10, userId: number | null = null) {
  // Timers left over from the run before would otherwise go on sending in its name.
  vi.clearAllTimers();
  [hiding, showing, isShown] = [[], [], true];
  vi.stubGlobal('window', new EventTarget());
  // The outboxes, the retries and the signed-in user live in modules, so only fresh modules forget
  // them. What is spied on or thrown below has to be imported after this line, or the client would
  // hold other copies of it and `instanceof HttpFailure` would fail.
  vi.resetModules();
  const { Api } = await import('../../api/api');
  Object.assign(Api, { userId });
  Api.I.token = 'kept';
  const { CheckerApi } = await import('../../api/checker_calls');
  const { HttpFailure } = await import('../../util/failure');
  const { currentSnack } = await import('../../kit/layers/messenger');
  // A snack that goes away is noted too, as an empty text.
  currentSnack.watch(() => void told.push(String(currentSnack.now?.text ?? '')));
  const { MarkerSaver } = await import('./marker_saver');
  const { inkRequestsOf } = await import('./ink_requests');
  const waiting = await import('./ink_outbox');
  const asked: number[] = [];
  const request = { method: 'PUT', path: '', query: {}, headers: {} };
  vi.spyOn(CheckerApi, 'checkerAnnotate').mockImplementation(async (id, strokes, texts) => {
    asked.push(id);
    // The answer is settled when the request goes out, but the ink is stored after the delay.
    // Requests with different delays can thus land in another order than they were sent.
    const as = answer();
    await new Promise((resolve) => setTimeout(resolve, after()));
    // The whole ink of the page is replaced, so a save that lacks someone's stroke wipes it out.
    if (as === 'taken' || as === 'cut') held.set(id, { strokes, texts });
    const body = JSON.stringify({ message: `না: ${as}` });
    if (typeof as === 'number') {
      throw new HttpFailure('badResponse', request, { status: as, body });
    }
    if (as !== 'taken') throw new HttpFailure('connectionError', request);
  });
  vi.spyOn(CheckerApi, 'checkerSubmission').mockImplementation(async () => ({
    pages: [1, 2, 3].map((id) => ({ id, annotations: held.get(id) })),
  }));
  const saver = new MarkerSaver(() => inkRequestsOf(5));
  // Adds one stroke to what the page shows by now, including ink that was merged in. The saver
  // isn't told which page is meant: it must be the one opened last.
  const draw = (page: InkedPage, x: number) => {
    const { strokes, texts } = page.ink.now;
    const stroke = new InkStroke({ color: '#1C1C1C', width: 0.01, points: [{ x, y: 0.5 }] });
    saver.change({ strokes: [...strokes, stroke], texts });
  };
  return { ...waiting, Api, MarkerSaver, saver, draw, asked };
}

const written = ({ strokes, texts }: PageInk) => ({
  strokes: strokes.map((stroke) => stroke.toJson()),
  texts: texts.map((text) => text.toJson()),
});
const onScreen = ({ ink }: InkedPage) => written(ink.now);

/** Where the strokes on a page stand, as the backend has them. */
const places = (id: number) =>
  inkOf({ annotations: held.get(id) })
    .strokes.map(({ points }) => points[0]!.x)
    .sort();

/**
 * Long enough for the pause after a stroke, which ends between 690 and 720 ms as the burst test
 * shows, and for the usual answer after 10 ms.
 */
const soon = () => vi.advanceTimersByTimeAsync(900);

test('saves that fail, take long or whose answers are lost lose nothing', async () => {
  for (let seed = 1; seed <= 60; seed++) {
    const random = luckOf(seed);
    held = new Map();
    let isCalm = false;
    // Of the requests 60 % are taken, 28 % lost (0.4 * 0.7) and 12 % cut (0.4 * 0.3). With delays
    // of up to 3 s and steps of up to 1.5 s, saves often overlap the drawing.
    const at = await start(
      () => (isCalm || random() < 0.6 ? 'taken' : random() < 0.7 ? 'lost' : 'cut'),
      () => random() * 3000,
    );
    const pages = [1, 2, 3].map((id) => inkedPage({ id }));
    let shown = 0;
    at.saver.open(pages[0]!);
    for (let step = 0; step < 60; step++) {
      if (random() < 0.2) {
        shown = Math.floor(random() * pages.length);
        // Loaded anew, with the ink that the backend has by now.
        if (random() < 0.3) {
          // A new page object without the strokes that are still unsent: opening it has to bring
          // them back.
          pages[shown] = inkedPage({ id: shown + 1, annotations: held.get(shown + 1) });
        }
        at.saver.open(pages[shown]!);
      } else {
        // Each step has its own place, so no two strokes of a run look alike and a lost or doubled
        // one shows.
        at.draw(pages[shown]!, step / 100);
      }
      if (random() < 0.1) hide();
      await vi.advanceTimersByTimeAsync(random() * 1500);
    }
    // From here on every request is taken, so whatever is still missing at the end was lost by the
    // client.
    isCalm = true;
    await vi.runAllTimersAsync();
    // Not awaited yet: its time limits run on the fake clock, which moves only with the next line.
    const settled = at.sendWaitingInk();
    await vi.runAllTimersAsync();
    expect(await settled, `seed ${seed}`).toBe(true);
    expect(at.saver.status.now).toBe('saved');
    for (const page of pages) {
      const there = written(inkOf({ annotations: held.get(page.id) }));
      // Only the order may differ, since merged ink is put behind what was there.
      const sorted = ({ strokes }: typeof there) => strokes.map(({ p }) => String(p)).sort();
      expect(sorted(there), `seed ${seed}`).toEqual(sorted(onScreen(page)));
    }
  }
});

test('a burst of strokes is sent once, and at once when the page is left or hidden', async () => {
  const { saver, draw, asked } = await start(() => 'taken');
  const [one, two] = [inkedPage({ id: 1 }), inkedPage({ id: 2 })];
  saver.open(one);
  for (const x of [0.1, 0.2, 0.3]) {
    draw(one, x);
    // Each stroke comes before the pause of the last one is over and starts it anew: after 2070 ms
    // nothing has been sent.
    await vi.advanceTimersByTimeAsync(690);
  }
  expect([asked, saver.status.now]).toEqual([[], 'saving']);
  await vi.advanceTimersByTimeAsync(30);
  expect([asked, saver.status.now]).toEqual([[1], 'saved']);

  draw(one, 0.4);
  saver.open(two);
  // No time passes between opening the other page and this check, so leaving a page must send
  // within the same call.
  expect(asked).toEqual([1, 1]);
  draw(two, 0.1);
  hide();
  expect(asked).toEqual([1, 1, 2]);
  // The pause that was running when the client was hidden must not send the same ink again.
  await vi.runAllTimersAsync();
  expect(asked).toEqual([1, 1, 2]);
  expect(held.get(1)).toEqual(onScreen(one));
});

test('a page is saved once at a time; only the last save waits for nobody', async () => {
  const { saver, draw, asked } = await start(
    () => 'taken',
    () => 5000,
  );
  const page = inkedPage({ id: 1 });
  saver.open(page);
  draw(page, 0.1);
  await soon();
  draw(page, 0.2);
  await soon();
  saver.save();
  // The first save is still out for 5 s, so neither the pause after the second stroke nor an
  // explicit save may send beside it.
  expect(asked).toEqual([1]);
  hide();
  // Hiding may be the last chance to send, so this one doesn't wait for the answer.
  expect(asked).toEqual([1, 1]);
  hide();
  await vi.runAllTimersAsync();
  // Nobody knows which of them came last.
  expect(asked.length).toBeGreaterThan(2);
  expect(places(1)).toEqual([0.1, 0.2]);
});

test('a client that is hidden twice on a slow line keeps its newest ink', async () => {
  // Delays by order of sending. If both hidings send at once, the third save lands 2900 ms before
  // the second, whose older ink then overwrites 0.3 on the backend. The client has to put it back.
  const times = [1000, 3000, 100];
  const { saver, draw } = await start(
    () => 'taken',
    () => times.shift() ?? 10,
  );
  const page = inkedPage({ id: 1 });
  saver.open(page);
  draw(page, 0.1);
  await soon();
  for (const x of [0.2, 0.3]) {
    draw(page, x);
    hide();
  }
  await vi.runAllTimersAsync();
  expect(places(1)).toEqual([0.1, 0.2, 0.3]);
});

test('ink that waited wipes out nobody else’s, and goes out by itself', async () => {
  let answer: Answer = 'lost';
  const { saver, draw, unsentPages } = await start(() => answer);
  const page = inkedPage({ id: 1 });
  saver.open(page);
  draw(page, 0.1);
  await soon();
  expect([saver.status.now, [...unsentPages.now]]).toEqual(['failed', [1]]);
  const theirs = { c: '#1F44B0', w: 0.01, p: [0.9, 0.5] };
  // Nothing of the first stroke has arrived, so the backend now has only the other's. Sending the
  // page as it stands here would wipe that out.
  held.set(1, { strokes: [theirs] });
  answer = 'taken';
  // Nobody draws, saves or reopens here: the retry has to come from the client's own timers.
  await vi.runAllTimersAsync();
  expect(places(1)).toEqual([0.1, 0.9]);
  expect(onScreen(page).strokes, 'it is seen here, too').toHaveLength(2);
  expect([saver.status.now, unsentPages.now.size]).toEqual(['saved', 0]);
});

test.each([
  ['with the hand off the page', 3100, () => {}],
  ['with the client left', 0, comeBack],
])('what a teacher draws on a tablet meanwhile stays: %s', async (_, pause, back) => {
  const { saver, draw, asked } = await start(() => 'taken');
  const page = inkedPage({ id: 1 });
  saver.open(page);
  draw(page, 0.1);
  await soon();
  const onTablet = { c: '#1F44B0', w: 0.01, p: [0.9, 0.5] };
  // The tablet had the first stroke and adds its own, of which this client hasn't heard. The next
  // save replaces the page, so the page must be read before that, after a rest of the hand or on
  // coming back.
  held.set(1, { strokes: [...(held.get(1)!.strokes as []), onTablet] });
  await vi.advanceTimersByTimeAsync(pause);
  back();
  draw(page, 0.2);
  await soon();
  expect(places(1)).toEqual([0.1, 0.2, 0.9]);
  // Two strokes drawn here make two saves: taking in the tablet's ink must not cause a third.
  expect([asked.length, onScreen(page).strokes.length]).toEqual([2, 3]);
});

test('after a dead line ink counts once the teacher’s other device has not wiped it out', async () => {
  let answer: Answer = 'lost';
  const { saver, draw } = await start(() => answer);
  const page = inkedPage({ id: 1 });
  saver.open(page);
  draw(page, 0.1);
  await soon();
  answer = 'taken';
  window.dispatchEvent(new Event('online'));
  await vi.advanceTimersByTimeAsync(100);
  expect(places(1)).toEqual([0.1]);
  // Another device replaces the page without 0.1, although that save was answered. This is why the
  // status is still 'failed' after the answer: the ink counts as saved only after a later look,
  // which here puts 0.1 back beside 0.9.
  held.set(1, { strokes: [{ p: [0.9, 0.5] }] });
  expect(saver.status.now).toBe('failed');
  await vi.runAllTimersAsync();
  expect([places(1), saver.status.now]).toEqual([[0.1, 0.9], 'saved']);
});

test('a line that ends as the client is hidden goes out at once', async () => {
  const { saver, draw, asked } = await start(() => 'taken', undefined, 1);
  const page = inkedPage({ id: 1 });
  saver.open(page);
  // The system takes the pointer away after it has hidden the client, which it may stop right then.
  hide();
  draw(page, 0.1);
  // Checked without letting time pass: both the request and the copy on the device must be made
  // within the call that draws.
  expect([asked, kept.size]).toEqual([[1], 1]);
});

test('ink that was drawn as the session ended goes out once its teacher has signed in again', async () => {
  const { saver, draw, Api, sendWaitingInk } = await start(() => 'taken', undefined, 1);
  // Reads the device while it is still empty. Since that is done once per user and run, the later
  // sign-in has to send what is in memory.
  await sendWaitingInk();
  const page = inkedPage({ id: 1 });
  saver.open(page);
  draw(page, 0.1);
  Api.I.token = null;
  saver.close();
  await soon();
  Api.I.token = 'another';
  // Signing in is all that happens here; the sending has to follow from it.
  Api.I.rememberUser({ id: 1 });
  await vi.runAllTimersAsync();
  expect([places(1), kept.size]).toEqual([[0.1], 0]);
});

test('ink outlives a restart under its owner’s name, and under no other', async () => {
  const first = await start(() => 'cut', undefined, 1);
  const page = inkedPage({ id: 1 });
  first.saver.open(page);
  first.draw(page, 0.1);
  await soon();
  // The first stroke did arrive, though the client was told otherwise, and someone has added
  // another. After the restart 0.1 must not be doubled nor 0.9 lost.
  held.set(1, { strokes: [...(held.get(1)!.strokes as []), { p: [0.9, 0.5] }] });
  first.draw(page, 0.2);
  hide();
  expect(await first.isWaitingInkKept()).toBe(true);

  const other = await start(() => 'taken', undefined, 2);
  const settled = other.sendWaitingInk();
  await soon();
  // Another teacher's ink on the device counts neither as sent nor as waiting: nothing goes out,
  // and the answer is still true.
  expect([await settled, other.asked]).toEqual([true, []]);
  const same = inkedPage({ id: 1 });
  other.saver.open(same);
  expect([other.saver.status.now, same.ink.now.strokes]).toEqual(['saved', []]);

  const again = await start(() => 'taken', undefined, 1);
  void again.takeUpKeptInk();
  await vi.runAllTimersAsync();
  void again.sendWaitingInk();
  await vi.runAllTimersAsync();
  expect([places(1), kept.size]).toEqual([[0.1, 0.2, 0.9], 0]);
});

test('ink that was drawn where nobody could say whose it is goes out for who was there last', async () => {
  let answer: Answer = 'lost';
  const { Api, saver, draw, asked, sendWaitingInk } = await start(() => answer);
  // Nobody is signed in, so the ink can only be put down to the last user known, which has to be
  // set before the page is opened.
  Api.lastUserId = 1;
  const page = inkedPage({ id: 1 });
  saver.open(page);
  draw(page, 0.1);
  await soon();
  answer = 'taken';
  const tries = asked.length;
  // The counts run on from `tries`: none once 2 is there, one in all after 1 has come.
  for (const [user, sent] of [
    [2, 0],
    [1, 1],
  ] as const) {
    Api.userId = user;
    void sendWaitingInk();
    await vi.runAllTimersAsync();
    expect(asked.length - tries, `by ${user}`).toBe(sent);
  }
});

test('who may not draw there reads why once, and it goes when the script is open again', async () => {
  let answer: Answer = 409;
  const { saver, draw, asked } = await start(() => answer, undefined, 1);
  const pages = [inkedPage({ id: 1 }), inkedPage({ id: 2 })];
  for (const page of pages) {
    saver.open(page);
    draw(page, 0.1);
    await soon();
  }
  saver.close();
  // Ten minutes without another try: unlike a dead line, a refusal isn't retried by time.
  await vi.advanceTimersByTimeAsync(600_000);
  expect(asked).toEqual([1, 2]);
  // Two pages were refused but belong to one script, so there is one message; the empty text is
  // its going away.
  expect(told).toEqual([expect.stringContaining('না: 409'), '']);

  answer = 'taken';
  const later = await start(() => answer, undefined, 1);
  void later.sendWaitingInk();
  await vi.runAllTimersAsync();
  // The refusal is kept with the ink, so a restart neither sends it nor tells of it again.
  expect([later.asked, told.length], 'nor after a restart').toEqual([[], 2]);
  // The records hold no ink, yet both pages show their stroke at once, before the backend has it.
  // Opening the script is also what sends it again.
  const opened = later.addOwnInk(5, [{ id: 1 }, { id: 2 }], performance.now());
  expect(opened.map((page) => onScreen(page).strokes.length)).toEqual([1, 1]);
  await soon();
  expect([places(1), places(2), kept.size]).toEqual([[0.1], [0.1], 0]);

  answer = 404;
  later.saver.open(opened[0]!);
  later.draw(opened[0]!, 0.2);
  await vi.runAllTimersAsync();
  // With no page left to take the ink, it is dropped from the device instead of waiting for ever.
  expect([later.saver.status.now, kept.size], 'its photo has gone').toEqual(['gone', 0]);
});

test('all that is drawn on a page is one change, told once the page is left', async () => {
  const { saver, draw, asked } = await start(() => 'taken');
  const { changes } = await import('../../util/changes');
  const page = inkedPage({ id: 1 });
  saver.open(page);
  for (const x of [0.1, 0.2]) {
    draw(page, x);
    await soon();
  }
  draw(page, 0.3);
  expect([asked.length, changes.ended.now]).toEqual([2, 0]);
  saver.close();
  // Closing alone doesn't end the change: it is told only when the last save has been answered, 10
  // ms later.
  expect(changes.ended.now, 'the last stroke is on its way').toBe(0);
  await soon();
  expect([asked.length, changes.ended.now]).toEqual([3, 1]);
  saver.open(page);
  // Opening and closing without a stroke must leave the count as it was.
  saver.close();
  expect(changes.ended.now, 'nothing was drawn').toBe(1);
});

test('a screen without labels sends the strokes, and one that saves nothing asks nobody', async () => {
  const { MarkerSaver } = await start(() => 'taken');
  const onSave = vi.fn().mockResolvedValue(null);
  const savesBy = (saves: InkRequests) => new MarkerSaver(() => saves);
  const saver = savesBy({ onSave });
  const page = inkedPage({ id: 5 });
  saver.open(page);
  const about = { at: { x: 0.5, y: 0.5 }, height: 0.03, color: '#D81B27' };
  saver.change({ strokes: [], texts: [new InkText({ kind: 'm', text: '৫', ...about })] });
  await vi.runAllTimersAsync();
  // `onSave` gets the page and its strokes only. The label is left out of the request but stays on
  // the screen.
  expect(onSave.mock.calls).toEqual([[5, []]]);
  expect(onScreen(page).texts).toHaveLength(1);

  // Without any way to save there is nothing to wait for, so the status is 'saved' from the start.
  const reader = savesBy({});
  reader.open(page);
  reader.save();
  expect(reader.status.now).toBe('saved');
});
