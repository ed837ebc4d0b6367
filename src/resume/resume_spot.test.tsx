/*
 * Replays restarts of the client: a test leaves a record in a fake storage, starts the client with
 * fresh modules, lets the home ask for its pages, and compares what is open and stored afterwards.
 * Starts within one test share the storage and the event target but no module state, like runs on
 * one device. The clock is faked, so frames, saves and the trial of a page move on only when a
 * test advances it.
 */
import type { ReactNode } from 'react';
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { fakeStorage } from '../api/scripted';
import type { SavedArgs } from './resumable';
// Every test starts it anew; the first would wait long for all that it needs.
import './resume_spot';

const KEY = 'resume_trail_v2';
const HOUR = 3_600_000;
const NOW = 1_800_000_000_000;

let storage: ReturnType<typeof fakeStorage>;
let events: EventTarget;

// The stubbed `requestAnimationFrame` never calls back, so waiting for a frame ends only as time
// passes.
beforeEach(() => {
  vi.useFakeTimers({ now: NOW });
  storage = fakeStorage();
  events = new EventTarget();
  vi.stubGlobal('localStorage', storage);
  vi.stubGlobal('window', events);
  vi.stubGlobal('document', { visibilityState: 'visible' });
  vi.stubGlobal('HTMLElement', class {});
  vi.stubGlobal('requestAnimationFrame', () => 0);
});

/**
 * One second covers the two frames that reopening waits for, yet stays below the 5000 ms after
 * which a page counts as alive.
 */
const frames = () => vi.advanceTimersByTimeAsync(1000);
const hide = () => events.dispatchEvent(new Event('pagehide'));
const stored = () => JSON.parse(storage.held.get(KEY) ?? 'null');

const leave = (record: object, at = NOW) =>
  storage.held.set(KEY, JSON.stringify({ at, uid: 12, trail: [], tabs: {}, ...record }));

/** The exam that somebody is sitting. */
const SAT = 40;

interface Paper {
  id: number;
  title?: string;
  guest?: boolean;
}

/** The client started anew, with a few pages that can be opened again. */
async function start({ link = '', user = 12 as number | null, isOffline = false } = {}) {
  // Only modules imported after this lack the last run's pages, tabs and trial. A test that needs
  // another module has to import it after `start` too, or it gets a different instance from the
  // client's.
  vi.resetModules();
  vi.stubGlobal('location', { search: link });
  const { rootNavigator } = await import('../kit/page/navigator');
  const { Api } = await import('../api/api');
  const { openExam } = await import('../api/open_exam');
  const { PreviewMode } = await import('../api/preview_mode');
  const { resumableFamily, resumablePage } = await import('./resumable');
  const { ResumeSpot, resumeIfAny } = await import('./resume_spot');

  const names = new Map<unknown, string>();
  // Without an id `resumeFrom` throws and the page is left out; without a title it opens with
  // "none". A guest's page gives null and is never kept.
  const PaperScreen = Object.assign((_: Paper) => null, {
    resumeAs: ({ id, title, guest }: Paper) => (guest ? null : { id, title }),
    resumeFrom: (saved: SavedArgs) => ({ id: saved.int('id'), title: saved.text('title', 'none') }),
  });
  const Invite = resumablePage('invite', async () => PaperScreen);
  const Exam = resumablePage('exam', async () =>
    Object.assign((_: Paper) => null, PaperScreen, { isSat: ({ id }: Paper) => id === SAT }),
  );
  const Result = resumablePage('result', async () => PaperScreen);
  const Guide = resumablePage('guide', async () => () => null);
  // The loader runs for each saved name with this prefix and registers the course page again each
  // time. The lookup takes the first, and all of them are named "course". Offline, its failure
  // costs only the pages of this family.
  resumableFamily('admin.', async () => {
    if (isOffline) throw new Error('offline');
    const Course = resumablePage('admin.course', async () => PaperScreen);
    names.set(Course, 'course');
  });
  // A page can say what is kept of it only once its screen has arrived. Exam is left out, so its
  // code comes only when it is opened again or a test preloads it.
  await Promise.all([Invite, Result, Guide].map((page) => page.preload()));

  // The user is set before `load`, which may save at once under that id. The home is pushed after
  // it and is the bottom page, which the trail leaves out.
  Api.userId = user;
  ResumeSpot.load();
  void rootNavigator.push('home');
  const home = rootNavigator.top!;
  for (const [page, name] of [
    [Invite, 'invite'],
    [Result, 'result'],
    [Guide, 'guide'],
    [Exam, 'exam'],
  ] as const)
    names.set(page, name);
  const shown = () =>
    rootNavigator.pages.now.slice(1).map(({ content }) => {
      const { type, props } = content as React.ReactElement<Partial<Paper>>;
      return [names.get(type), props.id, props.title]
        .filter((part) => part !== undefined)
        .join(' ');
    });
  const push = (view: ReactNode) => void rootNavigator.push(view);
  // Awaiting `resumeIfAny` directly would never end, as its frames need the clock to move: it is
  // begun, time passes, then it is awaited.
  const resume = async () => {
    const done = resumeIfAny(home);
    await frames();
    return done;
  };
  return {
    openExam,
    PreviewMode,
    ResumeSpot,
    Result,
    Guide,
    Exam,
    rootNavigator,
    home,
    push,
    shown,
    resume,
  };
}

// The guest's page, the plain string and the dialog leave no trace. A missing title is written as
// null rather than dropped, and the time is that of the save one frame after the last push.
test('the record is the one that other versions read, to the letter', async () => {
  const { Result, Guide, ResumeSpot, push, rootNavigator } = await start();
  ResumeSpot.tab('home', 1);
  push(<Result id={7} />);
  push(<Result id={8} guest />);
  push('unknown to the trail');
  push(<Guide />);
  void rootNavigator.top?.dialog(() => <Result id={9} />);
  await frames();
  expect(storage.held.get(KEY)).toBe(
    `{"at":${NOW + 100},"uid":12,"trail":[{"k":"result","a":{"id":7,"title":null}},{"k":"guide","a":{}}],"tabs":{"home":1}}`,
  );

  // Two kept pages and ten new ones make twelve; the last eight are those from 22 to 29. Hiding
  // saves at once, without a frame.
  for (let id = 20; id < 30; id++) push(<Result id={id} />);
  hide();
  expect(stored().trail.map((spot: { a: Paper }) => spot.a.id)).toEqual([
    22, 23, 24, 25, 26, 27, 28, 29,
  ]);
});

const invite = (id: unknown) => ({ k: 'invite', a: { id } });
const result = (id: unknown, title?: unknown) => ({ k: 'result', a: { id, title } });
const exam = (id: number) => ({ k: 'exam', a: { id } });

// A page that fails alone is skipped, but an `a` that is no map voids the whole list. With a link
// to exam 9, the last invitation to it is at index 2, so only index 3 returns. With a link to exam
// 8 no invitation matches, and the cut falls at the sat exam, index 1, or behind the last page if
// none is sat.
test.each([
  {
    left: 'just now',
    trail: [invite(1), result('২', 't')],
    opens: ['invite 1 none', 'result 2 t'],
  },
  { left: '3:59 hours ago', at: NOW - 3.98 * HOUR, trail: [invite(1)], opens: ['invite 1 none'] },
  { left: '4:01 hours ago', at: NOW - 4.02 * HOUR, trail: [invite(1)], opens: [], tab: null },
  { left: 'by another person', user: 15, trail: [invite(1)], opens: [] },
  { left: 'by whoever it is', user: null, trail: [invite(1)], opens: ['invite 1 none'] },
  {
    left: 'with a page that lacks its id',
    trail: [result(null), { k: 'guide' }],
    opens: ['guide'],
  },
  {
    left: 'in the console',
    trail: [
      { k: 'admin.course', a: { id: '12' } },
      { k: 'admin.course', a: { id: 'x' } },
      { k: 'admin.other' },
      result(1),
    ],
    opens: ['course 12 none', 'result 1 none'],
  },
  {
    left: 'in a console that does not come',
    isOffline: true,
    trail: [{ k: 'admin.course', a: { id: 12 } }, result(1)],
    opens: ['result 1 none'],
  },
  {
    left: 'by a newer version',
    trail: [{ k: 'new', a: {} }, 5, invite(1)],
    opens: ['invite 1 none'],
  },
  { left: 'damaged', trail: [invite(1), { k: 'guide', a: 5 }], opens: [] },
  { left: 'as a map', trail: {}, opens: [] },
  {
    left: 'before a link to its exam',
    link: '?exam=9',
    trail: [invite(9), result(1), invite('9'), result(2)],
    opens: ['result 2 none'],
  },
  { left: 'before a link to another exam', link: '?exam=8', trail: [invite(9)], opens: [] },
  {
    left: 'in a running exam, before a link to another one',
    link: '?exam=8',
    trail: [invite(9), exam(SAT), result(1)],
    opens: ['exam 40 none', 'result 1 none'],
  },
  {
    left: 'in an exam that is over, before a link to another one',
    link: '?exam=8',
    trail: [exam(41)],
    opens: [],
  },
  {
    left: 'before a link that names none',
    link: '?exam=x',
    trail: [invite(9)],
    opens: ['invite 9 none'],
  },
])('pages left $left: $opens', async ({ at, link, user, isOffline, trail, opens, tab = 2 }) => {
  leave({ trail, tabs: { home: 2 } }, at);
  const client = await start({ link, user, isOffline });
  expect([client.ResumeSpot.savedTab('home'), client.ResumeSpot.savedTab('home')]).toEqual([
    tab,
    null,
  ]);
  await client.resume();
  expect(client.shown()).toEqual(opens);
  // Asking again adds nothing: the pages are taken once in a run.
  await client.resume();
  expect(client.shown()).toEqual(opens);
});

// While pages wait, a save writes them under the old uid, 12, and not the guide that person 15
// opened. Tabs are merged: home 0 replaces 2, admin 3 stays.
test('until they are open again the pages are kept, and stay with who left them', async () => {
  leave({ trail: [result(1)], tabs: { home: 2, admin: 3 } });
  const first = await start({ user: 15 });
  first.ResumeSpot.tab('home', 0);
  first.push(<first.Guide />);
  await frames();
  hide();
  const kept = { uid: 12, trail: [{ k: 'result', a: { id: 1 } }], tabs: { home: 0, admin: 3 } };
  expect(stored()).toMatchObject(kept);

  const second = await start({ user: null });
  await second.resume();
  expect(second.shown()).toEqual(['result 1 none']);
  second.home.navigator.top?.close();
  await frames();
  expect(stored()).toMatchObject({ uid: 12, trail: [] });
});

// Loading names 12 as the last user, so a text begun with nobody known survives when 12 signs in
// and is dropped for 15.
test('what is begun where nobody can say who is there is theirs who were there last', async () => {
  leave({});
  for (const [user, left] of [
    [12, 1],
    [15, 0],
  ] as const) {
    await start({ user: null });
    const { Api } = await import('../api/api');
    const { ownThings } = await import('../util/own_things');
    const texts = ownThings<string>().set('reply', 'half written');
    Api.I.rememberUser({ id: user });
    expect(texts.size, `for ${user}`).toBe(left);
  }
});

describe('a page that hangs', () => {
  /** Starts the client, which is ended so many seconds after its pages have come, or would have. */
  async function startFor(seconds: number, sign = '') {
    const client = await start();
    const tab = client.ResumeSpot.savedTab('home');
    await client.resume();
    if (sign) events.dispatchEvent(new Event(sign));
    await vi.advanceTimersByTimeAsync(seconds * 1000);
    // The ended client's timer must not fire during the next start, where it would wipe the count
    // of tries.
    vi.clearAllTimers();
    return [tab, ...client.shown()];
  }
  // The title matters: without it the reopened page would be saved with "none", and the changed
  // trail would start a new count.
  const left = { trail: [result(1, 't')], tabs: { home: 1 } };
  const opened = [1, 'result 1 t'];

  // The starts store 1, then 2 tries; the third finds 2, clears the count and saves an empty
  // trail, so the record has to be left anew.
  test('is opened twice; then the home opens alone, and the page has new tries', async () => {
    leave(left);
    expect(await startFor(3)).toEqual(opened);
    expect(await startFor(3)).toEqual(opened);
    expect(await startFor(3)).toEqual([null]);
    expect(stored()).toMatchObject({ uid: 12, trail: [] });
    leave(left);
    expect(await startFor(3)).toEqual(opened);
  });

  // The second start clears its count, so the two after it store 1 and 2 and both open the page.
  // Otherwise the third would open the home alone.
  test.each([
    ['lives', 6, ''],
    ['takes a press', 3, 'click'],
    ['hears that it is put away', 3, 'pagehide'],
  ])('is none that %s', async (_, seconds, sign) => {
    leave(left);
    expect(await startFor(3)).toEqual(opened);
    expect(await startFor(seconds, sign)).toEqual(opened);
    expect(await startFor(3)).toEqual(opened);
    expect(await startFor(3)).toEqual(opened);
  });

  test('leaves others their tries', async () => {
    for (const id of [1, 2, 3]) {
      leave({ trail: [result(id, 't')] });
      expect(await startFor(3)).toEqual([null, `result ${id} t`]);
    }
  });
});

// The home is gone before its frames are over, so the pages are not taken and the next save writes
// them again.
test('a session that ended meanwhile keeps the pages for the next sign-in', async () => {
  leave({ trail: [result(1)] });
  const { rootNavigator, resume, shown } = await start();
  void rootNavigator.replaceAll('sign-in');
  await resume();
  hide();
  expect(shown()).toEqual([]);
  expect(stored().trail).toHaveLength(1);
});

test('nothing is opened again in the student view, nor over an exam begun meanwhile', async () => {
  leave({ trail: [result(1)] });
  const { PreviewMode, resume, shown } = await start();
  PreviewMode.asGuest.now = true;
  await resume();
  expect(shown()).toEqual([]);

  const another = await start();
  another.openExam.id = 7;
  await another.resume();
  expect(another.shown()).toEqual([]);

  leave({ trail: [exam(SAT)] });
  // `isSat` is read from the loaded screen, hence the preload. A second copy would show as "exam
  // 40 none", since a reopened page gets a title.
  const { Exam, ...written } = await start();
  await Exam.preload();
  written.push(<Exam id={SAT} />);
  await written.resume();
  expect(written.shown(), 'once').toEqual(['exam 40']);
});

// Loading removes the old key at once; from then on the page lives in the waiting trail, where
// `extra` has become `sub`.
test('the one page that an older version kept comes first, once', async () => {
  leave({ trail: [result(2)] });
  const older = { at: NOW, kind: 'result', id: 1, title: 't', extra: 5 };
  storage.held.set('resume_spot_v1', JSON.stringify(older));
  const { resume, shown } = await start();
  expect(storage.held.has('resume_spot_v1')).toBe(false);
  hide();
  expect(stored().trail[0]).toEqual({ k: 'result', a: { id: 1, title: 't', sub: 5 } });
  await resume();
  expect(shown()).toEqual(['result 1 t', 'result 2 none']);
});
