/*
 * Tests the way of photos from the picker through the outbox into the script, and the handing in
 * after it. `sit` joins the real exam, outbox and `answerPhotos` to a picker, a memory and a
 * backend that live in arrays, so a test can read what arrived and in which order. Each upload
 * takes the next entry of `fates`; once they are used up, photos simply arrive. The snack, the
 * dialogs, `Api` and `pictures` are shared by the whole module, so a test that changes the
 * sign-in, the pictures or the timers sets them back at its end.
 */
import type { ReactElement, ReactNode } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { Api } from '../../api/api';
import { scripted } from '../../api/scripted';
import { writtenCalls } from '../../api/written_calls';
import type { Photo } from '../../device/camera';
import { currentSnack } from '../../kit/layers/messenger';
import { PageRoute, rootNavigator, stagedLayers } from '../../kit/page/navigator';
import { HttpFailure } from '../../util/failure';
import type { JsonMap } from '../../util/parse';
import { WrittenExam } from '../written_exam';
import { answerPhotos } from './answer_photos';
import { PhotoOutbox } from './photo_outbox';
import { phoneMemory, photoOf, stubPage } from './photo_rig';
import { WAITING } from './photos_wait';

beforeEach(() => {
  // `told` reads this shared value, so the sentence of the test before must not be left in it.
  currentSnack.now = null;
  stubPage();
});

/** Whether the pages' pictures can be had, to be compared with photos: their address is what they show. */
const pictures = vi.hoisted(() => ({ canBeSeen: false }));
vi.mock('../../device/same_picture', () => ({
  // Null means that nothing can be said, which is neither yes nor no. A stored page has the
  // photo's text as its address, so comparing the two stands for comparing pictures.
  isSamePicture: async (address: string, photo: Blob) =>
    pictures.canBeSeen ? address === (await photo.text()) : null,
}));

/**
 * What becomes of the next photos: a flaw, the backend's no, a line that breaks before the photo is there
 * or after, or while the backend is still at it ("slow": for minutes); with "other" another phone's page
 * arrives just then.
 */
type Fate = Flaw | 'lost' | 'arrived' | 'late' | 'slow' | 'other' | number;
/**
 * The last two are flags without a sentence of their own. `__proto__` is there because a plain
 * object answers to that name even when nobody has put it in.
 */
type Flaw = 'DARK' | 'BLUR' | 'odd' | '__proto__';

/**
 * The message in the body is what comes back later as the `reason` of a refused photo.
 */
const no = (status: number) =>
  new HttpFailure(
    'badResponse',
    { method: 'POST', path: '/written/7/pages', query: {}, headers: {} },
    { status, body: '{"message":"না।"}' },
  );

/**
 * Dialogs aren't drawn here: a test calls the layer's content and reads these props from the
 * element.
 */
interface DialogText {
  title: string;
  children: ReactNode;
}

/** A photo of this name is gone from the phone. */
const GONE = '?';

/** An exam whose script the test holds, and a gallery that gives photos by their names. */
function sit({ fates = [] as (Fate | null)[], event = {} as JsonMap, general = true } = {}) {
  const script: string[] = [];
  /** The question that each page belongs to. */
  const places: (number | null)[] = [];
  const shown: unknown[] = [];
  const owners: string[] = [];
  const dropped: string[] = [];
  const photo = (name: string) => {
    const { read, drop } = photoOf(name, name, () => void dropped.push(name));
    // `drop` is handed on unchanged for a photo that can't be read, so `dropped` would show if it
    // were let go.
    return { read: async () => (name === GONE ? Promise.reject(new Error(name)) : read()), drop };
  };
  const phone = {
    picked: [] as string[],
    lost: [] as string[],
    hasLine: true,
    /** Happens while the next photo, or the script, is on its way. */
    meanwhile: async () => {},
  };
  const pass = async () => {
    // The hook is taken out before it runs. It may itself start an upload or a submission, which
    // would otherwise run it again.
    const { meanwhile } = phone;
    phone.meanwhile = async () => {};
    await meanwhile();
  };
  const give = (names: string[]) => async (pick: { owner: string }) => {
    owners.push(pick.owner);
    // `splice` empties the very array that the test fills, so a photo is given once. Names still
    // left in `phone.picked` therefore prove that the picker was not opened. Push to these arrays;
    // a new array would not be seen here.
    return names.splice(0).map(photo);
  };
  const picker = {
    alwaysAnswers: false,
    take: give(phone.picked),
    choose: give(phone.picked),
    lost: give(phone.lost),
  };
  const memory = phoneMemory();

  const submitted: string[][] = [];
  const removed: number[] = [];
  // A page's id is its index in `script`, so `places` has to grow in step with it. A removed page
  // stays in both and is only filtered out here, or the ids behind it would shift.
  const pagesAt = (place: number | null) =>
    script
      .map((url, id) => ({ id, url }))
      .filter(({ id }) => places[id] === place && !removed.includes(id));
  /** How often the record was asked for, and how often that still works. */
  const load = {
    count: 0,
    failsAfter: Number.POSITIVE_INFINITY,
    failure: new Error('cut'),
    hangs: false,
  };
  /** What the backend is at when it is asked for the record, and for minutes. */
  const [unfinished, slow] = [[] as (() => void)[], [] as (() => void)[]];
  const calls = {
    ...writtenCalls(scripted().api),
    writtenRemovePage: async (_: number, id: number) => {
      removed.push(id);
      return {};
    },
    writtenSubmit: async () => {
      await pass();
      // The copy shows what the script held when it was handed in, after anything that `meanwhile`
      // did.
      submitted.push([...script]);
      return { event };
    },
    writtenExam: async () => {
      load.count += 1;
      // With `failsAfter` at 1 the next request still works (0 is left) and the one after it fails
      // (-1). Infinity stays Infinity, so by default none fails.
      load.failsAfter -= 1;
      // This promise never settles, even if `hangs` is turned off later; that helps only requests
      // made afterwards.
      if (load.hangs) await new Promise(() => {});
      if (!phone.hasLine || load.failsAfter < 0) throw load.failure;
      const record = {
        event,
        general_pages: pagesAt(null),
        questions: [{ id: 3, pages: pagesAt(3) }],
        general_max_pages: general ? 12 : null,
        submission: { can_upload: true, pages_count: script.length },
      };
      // The record above is built first, so this answer still lacks a "late" page and the next one
      // has it. Pages in `slow` wait until the test finishes them itself.
      for (const finish of unfinished.splice(0)) finish();
      return record;
    },
    writtenUploadPage: async (
      _: number,
      questionId: number | null,
      bytes: Uint8Array,
      name: string,
      onProgress?: (sent: number, total: number) => void,
    ) => {
      // `outbox` is declared further down, which works because no upload happens before `sit` has
      // returned.
      shown.push(questionId === null ? outbox.shelf.progress.general.now : name);
      onProgress?.(1, 4);
      if (questionId !== null) shown.push(outbox.shelf.progress.questions.now.get(questionId));
      // The fate is taken before `pass`, so an upload that starts inside the hook gets the
      // following one and not this one.
      const fate = fates.shift();
      await pass();
      if (typeof fate === 'number') throw no(fate);
      if (fate === 'other') {
        script.push('x');
        places.push(questionId);
      }
      // These two break at 1 of 4, so the photo was not sent in full; "arrived", "late" and "slow"
      // break after 4 of 4.
      if (fate === 'lost' || fate === 'other') throw new Error('cut');
      onProgress?.(4, 4);
      const keep = () => {
        script.push(new TextDecoder().decode(bytes));
        places.push(questionId);
      };
      if (fate === 'late') unfinished.push(keep);
      else if (fate === 'slow') slow.push(keep);
      else keep();
      if (fate === 'arrived' || fate === 'late' || fate === 'slow') throw new Error('cut');
      // An upload without a fate gets a reply that names no page. A fate of null also means
      // success, but with the page's id and an empty flag.
      return fate === undefined ? {} : { page: { id: script.length - 1, quality_flag: fate } };
    },
  };
  const page = new PageRoute(null, rootNavigator);
  // Another `WrittenExam` on the same backend stands for the page being opened anew: it knows
  // nothing of the old one's record, while the outbox is shared by both.
  const newExam = () =>
    new WrittenExam(7, { shown: true, tell: () => {}, openPaper: async () => {} }, calls);
  const exam = newExam();
  const outbox = new PhotoOutbox(exam, calls, memory);
  const openAgain = (another: PageRoute) => answerPhotos(newExam(), another, calls, picker, outbox);
  return {
    ...{
      exam,
      page,
      phone,
      script,
      shown,
      owners,
      dropped,
      picker,
      memory,
      submitted,
      removed,
      load,
      slow,
    },
    outbox,
    photos: answerPhotos(exam, page, calls, picker, outbox),
    openAgain,
    async comeBack() {
      page.end(undefined);
      // The new page opens only after the old one has closed, as when a student leaves and
      // returns.
      await page.closed;
      return openAgain(new PageRoute(null, rootNavigator));
    },
    told: () => currentSnack.now?.text,
  };
}

// Each photo is one letter, so the script reads as a word. In the second row with "lost", `a`
// arrives, `b` breaks off and `c` is not tried, which leaves "a" and two waiting.
test.each<[photos: string, fates: (Fate | null)[], script: string, told: string | undefined]>([
  ['a', [], 'a', undefined],
  ['abc', [], 'abc', '3 টি ছবি উঠেছে।'],
  ['abc', [null, 'lost'], 'a', '1 টি ছবি উঠেছে, তারপর থেমে গেছে: ত্রুটি: cut'],
  ['abc', ['lost'], '', 'ত্রুটি: cut'],
  // Sent once more, it would be there twice.
  ['abc', [null, 'arrived'], 'abc', '3 টি ছবি উঠেছে।'],
  ['ab', [null, 'arrived'], 'ab', '2 টি ছবি উঠেছে।'],
  ['a', ['arrived'], 'a', undefined],
  ['abc', [null, 'DARK', 'BLUR'], 'abc', 'ছবিটা অন্ধকার — আলোতে আবার তুলে দিলে ভালো হয়।'],
  ['abc', ['DARK', 'lost'], 'a', '1 টি ছবি উঠেছে, তারপর থেমে গেছে: ত্রুটি: cut'],
  ['a', ['odd'], 'a', undefined],
  ['a', ['__proto__'], 'a', undefined],
])('of %j with %j arrives %j', async (names, fates, script, told) => {
  const at = sit({ fates });
  await at.exam.load();
  at.phone.picked.push(...names);
  await at.photos.pickMany();
  expect(at.script.join('')).toBe(script);
  expect(at.told()).toBe(told);
  expect(at.shown[0]).toEqual({ current: 1, total: names.length });
  expect(at.photos.general.now).toBeNull();
  // The phone's own copy isn't needed any more: the others wait here, and go before new ones.
  expect(at.dropped).toEqual([...names]);
  // One letter is one page, so the difference in length is the number of photos still to go.
  expect(at.photos.waiting.now).toHaveLength(names.length - script.length);
  at.phone.picked.push('z');
  await at.photos.shootGeneral();
  // For "abc" with only `a` there, the new photo pushes `b` and `c` out first, then follows as
  // `z`.
  expect(at.script.join('')).toBe(`${names}z`);
});

test('a photo that waits is not sent twice when it is picked again', async () => {
  const at = sit({ fates: [null, 'lost'] });
  await at.exam.load();
  at.phone.picked.push('a', 'b', 'c');
  await at.photos.pickMany();
  // `b` and `c` still wait from the first time, so of these three only `d` is new.
  at.phone.picked.push('b', 'c', 'd');
  await at.photos.pickMany();
  expect(at.script.join('')).toBe('abcd');
});

test('without room for it a photo stays with the phone until it has arrived', async () => {
  const at = sit({ fates: ['lost'] });
  await at.exam.load();
  // A full memory can't take a copy, so the phone's own must not be dropped yet: `isKept` is false
  // until the upload works.
  at.memory.isFull = true;
  at.phone.picked.push('a');
  await at.photos.shootGeneral();
  expect([at.dropped, at.photos.waiting.now[0]?.isKept]).toEqual([[], false]);
  await at.photos.sendWaiting();
  expect([at.dropped, at.script]).toEqual([['a'], ['a']]);
});

test('the script is handed in once all photos are there', async () => {
  // The first "lost" hits the sending after the shot, the second the one inside `handIn`, which
  // then must not submit. The next attempt finds no fate left and gets through.
  const at = sit({ fates: ['lost', 'lost'] });
  await at.exam.load();
  at.phone.picked.push('a');
  await at.photos.shootGeneral();
  await at.photos.handIn();
  expect(at.submitted).toEqual([]);
  expect(at.told()).toBe('খাতা জমা হয়নি, 1 টি ছবি এখনো যায়নি: ত্রুটি: cut');
  await at.photos.handIn();
  expect(at.submitted).toEqual([['a']]);
});

test('where the picker always answers, one is open at a time and handing in waits for it', async () => {
  const at = sit();
  await at.exam.load();
  // One page has to be there first, so that there is a script to hand in.
  at.phone.picked.push('a');
  await at.photos.shootGeneral();
  // Each call of `take` puts its own resolver here, so `answer` reaches the latest picker only.
  let answer = (_: Photo[]) => {};
  const take = vi.fn(() => new Promise<Photo[]>((resolve) => (answer = resolve)));
  const press = async (alwaysAnswers: boolean) => {
    Object.assign(at.picker, { alwaysAnswers, take });
    void at.photos.shootGeneral();
    void at.photos.shootGeneral();
    void at.photos.pick(3, 'camera');
    await at.photos.handIn();
    answer([]);
    // A turn of the event loop lets what follows the answer finish before the calls are counted.
    await new Promise((resolve) => setTimeout(resolve));
  };
  await press(true);
  expect([take.mock.calls.length, at.submitted.length]).toEqual([1, 0]);
  // A browser may never say that nobody chose.
  await press(false);
  // The first round opened the picker once for three presses; the second adds three, which makes
  // 4, and its handing in goes through.
  expect([take.mock.calls.length, at.submitted.length]).toEqual([4, 1]);
});

test('a question’s photo shows how much of it has been sent', async () => {
  const at = sit({ fates: ['BLUR', 'lost', 'arrived'] });
  at.phone.picked.push('a');
  await at.photos.pick(3, 'gallery');
  // The name is noted as the upload starts, and 0.25 is 1 of 4 parts sent.
  expect(at.shown).toEqual(['a', 0.25]);
  expect(at.told()).toContain('ঝাপসা');
  at.phone.picked.push('b');
  await at.photos.pick(3, 'camera');
  expect(at.told()).toBe('ত্রুটি: cut');
  expect(at.photos.questions.now.size).toBe(0);

  // It goes first now. Only the reply is lost: the page is there, and nobody should send it again.
  currentSnack.now = null;
  at.phone.picked.push('c');
  await at.photos.pick(3, 'camera');
  expect(at.script.join('')).toBe('abc');
  expect(at.exam.record.now?.questions[0]?.pages).toHaveLength(3);
  expect(at.told()).toBe('2 টি ছবি উঠেছে।');
});

test('photos that come late go into their own exam, behind those on their way', async () => {
  const at = sit();
  at.phone.lost.push('a', 'b');
  // Without a line the record can't be loaded, and the photos found wait instead of going up
  // blindly.
  at.phone.hasLine = false;
  await at.photos.recoverLostPhotos();
  expect([at.photos.waiting.now.length, at.script]).toEqual([2, []]);
  at.phone.hasLine = true;
  at.phone.picked.push('c');
  await at.photos.shootGeneral();
  expect(at.script.join('')).toBe('abc');
  // An owner ends in the exam's 7, with the 3 added where the photos belong to that question; this
  // is how late photos find their place.
  expect(new Set(at.owners)).toEqual(new Set(['0-7', '0-7-3']));
});

test('after the deadline the page still says that they have not arrived', async () => {
  const at = sit({ event: { closed: true } });
  at.phone.lost.push('a');
  await at.exam.load();
  await at.photos.recoverLostPhotos();
  // The record still says `can_upload`, but the event is closed: the photo is neither sent nor
  // forgotten.
  expect([at.script, at.photos.waiting.now.length, at.told()]).toEqual([[], 1, undefined]);
});

test.each([400, 404, 413, 415, 422])(
  'a photo that the backend answers with %i stands aside, and the others go on',
  async (status) => {
    // `a` arrives, `b` is refused for good, and `c` and `d` follow without a pause, since sending
    // the same bytes again would not change the answer.
    const at = sit({ fates: [null, status] });
    await at.exam.load();
    at.phone.picked.push('a', 'b', 'c', 'd');
    await at.photos.pickMany();
    expect(at.script.join('')).toBe('acd');
    expect(at.told()).toBe('3 টি ছবি উঠেছে, 1 টি নেওয়া যায়নি: না।');
    expect(at.photos.waiting.now).toEqual([]);
    expect(at.photos.refused.now).toMatchObject([{ file: { name: 'b' }, reason: 'না।' }]);
    // Another one gets through, and doesn't take the blame.
    at.phone.picked.push('e');
    await at.photos.shootGeneral();
    await at.photos.sendWaiting();
    // `sendWaiting` leaves the refused photo alone; only `sendRefused` tries it again, and it then
    // lands behind `e`.
    expect([at.script.join(''), at.photos.refused.now.length]).toEqual(['acde', 1]);
    await at.photos.sendRefused();
    expect([at.script.join(''), at.photos.refused.now.length]).toEqual(['acdeb', 0]);
  },
);

// These answers say nothing against the photo itself, so `b` keeps its place and `c` stays behind
// it, which preserves the order of the pages.
test.each([401, 403, 408, 409, 429, 500])('after %i a photo waits', async (status) => {
  const at = sit({ fates: [null, status] });
  await at.exam.load();
  at.phone.picked.push('a', 'b', 'c');
  await at.photos.pickMany();
  expect([at.script.join(''), at.photos.refused.now]).toEqual(['a', []]);
  expect(at.photos.waiting.now).toHaveLength(2);
});

test('a photo that the phone can’t hand over keeps none behind it from being sent', async () => {
  const at = sit();
  await at.exam.load();
  at.phone.picked.push('a', GONE, 'b');
  await at.photos.pickMany();
  expect(at.script.join('')).toBe('ab');
  expect(at.photos.refused.now[0]?.reason).toContain('পড়া যাচ্ছে না');
  // The phone keeps it: it may be readable later.
  expect(at.dropped).not.toContain(GONE);
});

test('before the script is handed in the question names the refused photo alone', async () => {
  const at = sit({ fates: [null, 422] });
  await at.exam.load();
  at.phone.picked.push('a', 'b', 'c');
  await at.photos.pickMany();
  // Not awaited yet: `handIn` waits for the dialog that is answered below.
  const handing = at.photos.handIn();
  await vi.waitFor(() => expect(stagedLayers.now).toHaveLength(1));
  const { layer } = stagedLayers.now[0]!;
  const { title, children } = (layer.content(layer.close) as ReactElement<DialogText>).props;
  expect(title).toBe('1 টি ছবি নেওয়া যায়নি');
  expect(JSON.stringify(children)).toContain('না। এটি বাদ দিয়ে');
  layer.close(true);
  await handing;
  expect(at.submitted).toEqual([['a', 'c']]);
});

test('what has arrived counts though the record can’t be had, and is looked for until it can', async () => {
  // Only these two are faked, so promises go on as usual while the waiting between attempts is
  // skipped.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const at = sit({ fates: [null, null] });
  await at.exam.load();
  const { load } = at;
  at.phone.picked.push('a', 'b');
  // One more look at the record works and the next fails. The pages 0 and 1 must then come from
  // the replies to the uploads.
  load.failsAfter = 1;
  await at.photos.pickMany();
  expect(at.exam.record.now).toMatchObject({ pagesCount: 2, generalPages: [{ id: 0 }, { id: 1 }] });
  const asked = load.count;
  await vi.advanceTimersByTimeAsync(10_000);
  // More than one further request means that it keeps trying, not just once again.
  expect(load.count).toBeGreaterThan(asked + 1);
  load.failsAfter = Number.POSITIVE_INFINITY;
  await vi.advanceTimersByTimeAsync(60_000);
  const { count } = load;
  await vi.advanceTimersByTimeAsync(600_000);
  // Once the record has been had, the asking stops: ten minutes add no request.
  expect(load.count).toBe(count);
  expect(at.exam.record.now?.pagesCount).toBe(2);
  vi.useRealTimers();
});

test('a page of another phone is not taken for the photo inside which the line broke', async () => {
  const at = sit({ fates: [null, 'other'] });
  await at.exam.load();
  at.phone.picked.push('a', 'b');
  await at.photos.pickMany();
  // The script grew from 1 page to 2 although `b` is missing, so a higher count alone must not
  // pass for its arrival.
  expect([at.script.join(''), at.photos.waiting.now.length]).toEqual(['ax', 1]);
  await at.photos.sendWaiting();
  expect(at.script.join('')).toBe('axb');
});

test('photos that have arrived are not sent again when they are picked once more', async () => {
  const at = sit({ fates: [null, 'arrived', null] });
  await at.exam.load();
  at.phone.picked.push('a', 'b');
  await at.photos.pickMany();
  at.phone.picked.push('a', 'b', 'c');
  await at.photos.pickMany();
  // The second round sends `c` alone: `a` was confirmed, and `b` was found in the script after its
  // reply had been lost.
  expect(at.script.join('')).toBe('abc');
  // Who has taken a page away wants its photo back.
  void at.photos.removePage(0);
  await vi.waitFor(() => expect(stagedLayers.now).toHaveLength(1));
  stagedLayers.now[0]!.layer.close(true);
  await vi.waitFor(() => expect(at.removed).toEqual([0]));
  at.phone.picked.push('a');
  await at.photos.shootGeneral();
  // The removed page still stands in the array, so the photo sent again shows as a second `a`.
  expect(at.script.join('')).toBe('abca');
});

test('who leaves the page reads that the photos go on, and then that they are there', async () => {
  Api.I.token = 'a token';
  const at = sit({ fates: [null, 'lost'] });
  await at.exam.load();
  at.phone.picked.push('a', 'b');
  const sending = at.photos.pickMany();
  // Waits by microtasks until the first photo is under way, since leaving earlier would find
  // nothing to promise.
  while (!at.photos.general.now) await Promise.resolve();
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  at.page.end(undefined);
  await vi.advanceTimersByTimeAsync(0);
  expect(at.told()).toBe('2 টি ছবি এখনো যাচ্ছে, পাতা ছাড়লেও যাবে। অ্যাপ খোলা রাখুন।');
  await sending;
  expect(at.script).toEqual(['a']);
  // `b` broke off, and the outbox sends it by itself within these four seconds, with the page long
  // closed.
  await vi.advanceTimersByTimeAsync(4000);
  expect(at.script).toEqual(['a', 'b']);
  expect(at.told()).toBe('খাতার সব ছবি উঠেছে। পরীক্ষার পাতায় গিয়ে খাতা জমা দিন।');
  vi.useRealTimers();
  Api.I.token = null;
});

test('photos wait for whoever took them, and go nowhere while nobody is signed in', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const as = (person: number, token: string | null) => {
    Api.userId = person;
    Api.I.token = token;
  };
  as(5, 'a token');
  // The 401 leaves the photo waiting under person 5.
  const at = sit({ fates: [401] });
  await at.exam.load();
  at.phone.picked.push('a');
  await at.photos.shootGeneral();
  const asked = at.load.count;
  // Neither the timers nor a direct `goOn` may ask the backend for anything, be it that nobody is
  // signed in or somebody else.
  for (const [person, token] of [
    [5, null],
    [6, 'another token'],
  ] as const) {
    as(person, token);
    await vi.advanceTimersByTimeAsync(100_000);
    await at.outbox.goOn();
    expect([at.load.count, at.script]).toEqual([asked, []]);
  }
  as(5, 'a new token');
  await at.outbox.goOn();
  expect(at.script).toEqual(['a']);
  Object.assign(Api, { userId: null });
  Api.I.token = null;
  vi.useRealTimers();
});

test('who leaves while the last photos go up has not handed the script in', async () => {
  const at = sit({ fates: ['lost'] });
  await at.exam.load();
  at.phone.picked.push('a', 'b');
  await at.photos.pickMany();
  const handing = at.photos.handIn();
  at.phone.picked.push('c');
  // Nothing joins a script that is being handed in.
  await at.photos.pick(3, 'camera');
  at.page.end(undefined);
  await handing;
  // `c` was not even taken from the picker, and the last photos went up, but with the page gone
  // nothing was submitted.
  expect([at.phone.picked, at.script, at.submitted]).toEqual([['c'], ['a', 'b'], []]);
});

test('who comes back while the script is handed in takes no photo that it would go without', async () => {
  const at = sit();
  await at.exam.load();
  at.phone.picked.push('a');
  await at.photos.shootGeneral();
  // This runs inside `writtenSubmit`, just before the script is copied: a photo taken now would
  // come too late for it.
  at.phone.meanwhile = async () => {
    at.phone.picked.push('b');
    await (await at.comeBack()).shootGeneral();
  };
  await at.photos.handIn();
  expect([at.phone.picked, at.submitted]).toEqual([['b'], [['a']]]);
});

test('who comes back before the script has gone out hands it in from there', async () => {
  const at = sit();
  await at.exam.load();
  // The page is exchanged while `handIn` looks for lost photos, so the old page must not submit
  // any more.
  at.picker.lost = async () => {
    await at.comeBack();
    return [];
  };
  await at.photos.handIn();
  expect(at.submitted).toEqual([]);
});

test('a page that the backend was still at when it was looked for is there once', async () => {
  const at = sit({ fates: [null, 'late'] });
  await at.exam.load();
  at.phone.picked.push('a', 'b', 'c');
  await at.photos.pickMany();
  await at.photos.sendWaiting();
  // The first look at the record misses `b` and a later one finds it, so it isn't uploaded a
  // second time.
  expect([at.script.join(''), at.photos.waiting.now]).toEqual(['abc', []]);
});

test('a page that was sent again, as the backend took minutes for it, is handed in once', async () => {
  pictures.canBeSeen = true;
  // `b` is stored nowhere when it is looked for, so it is sent again with the third fate, and `c`
  // takes the fourth.
  const at = sit({ fates: [null, 'slow', null, null] });
  await at.exam.load();
  at.phone.picked.push('a', 'b', 'c');
  await at.photos.pickMany();
  await at.photos.sendWaiting();
  for (const finish of at.slow) finish();
  expect(at.script.join('')).toBe('abcb');
  await at.photos.handIn();
  // The ids run a 0, b 1, c 2 and the delayed b 3; the later copy is removed before the script is
  // submitted.
  expect([at.removed, at.submitted.length]).toEqual([[3], 1]);
  pictures.canBeSeen = false;
});

test('photos don’t wait for a look at the record that hangs', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const at = sit();
  await at.exam.load();
  at.phone.picked.push('a');
  at.load.hangs = true;
  void at.photos.shootGeneral();
  await vi.advanceTimersByTimeAsync(10_000);
  at.load.hangs = false;
  // The first request still hangs, so the photo can only have gone up because the outbox stopped
  // waiting for it.
  await vi.advanceTimersByTimeAsync(30_000);
  expect(at.script).toEqual(['a']);
  vi.useRealTimers();
});

test('after a restart photos are known to wait though a sending ended under the open gallery', async () => {
  const at = sit({ fates: ['lost'] });
  await at.exam.load();
  const choose = at.picker.choose;
  at.picker.choose = async (asked) => {
    // A sending that ends while the gallery is open must not clear the note under which the photos
    // chosen next are found after a restart.
    await at.outbox.send();
    return choose(asked);
  };
  at.phone.picked.push('a');
  await at.photos.pickMany();
  expect(await at.memory.texts.keys(WAITING)).toHaveLength(1);
});

test('nobody’s photos are looked for in the script of who signs in meanwhile', async () => {
  const as = (person: number | null, token: string | null) => {
    Api.userId = person;
    Api.I.token = token;
  };
  as(5, 'a token');
  const at = sit({ fates: ['arrived'] });
  await at.exam.load();
  at.phone.picked.push('a', 'b');
  let asked = 0;
  at.phone.meanwhile = async () => {
    as(6, 'another token');
    // The count is taken at the moment the other person signs in; the usual look for a photo whose
    // reply was lost must not raise it.
    asked = at.load.count;
  };
  await at.photos.pickMany();
  expect([at.load.count, at.photos.waiting.now.length]).toEqual([asked, 2]);
  // Nor do they read of them when the page goes.
  at.page.end(undefined);
  await at.page.closed;
  expect(at.told()).toBeUndefined();
  as(5, 'a new token');
  await at.outbox.goOn();
  // Back with person 5, `a` is found in the script and not sent twice, and `b` follows.
  expect(at.script.join('')).toBe('ab');
  as(null, null);
});

test('a photo that is given up while it goes up is not in the script', async () => {
  const at = sit({ fates: ['lost', 'odd'] });
  await at.exam.load();
  at.phone.picked.push('a');
  await at.photos.shootGeneral();
  const [photo] = at.photos.waiting.now;
  let end: Promise<void> | undefined;
  at.phone.meanwhile = async () => {
    // The promise is kept and awaited outside: the hook has to return for the upload to finish,
    // and `giveUp` may depend on that.
    end = at.photos.giveUp(photo!);
    await vi.waitFor(() => expect(stagedLayers.now).toHaveLength(1));
    stagedLayers.now[0]!.layer.close(true);
  };
  await at.photos.sendWaiting();
  await end;
  // The upload did succeed as page 0, so giving the photo up also has to take that page away.
  expect([at.removed, at.photos.waiting.now]).toEqual([[0], []]);
});

test('a page that a link has opened over the same exam leaves the one below in order', async () => {
  const at = sit();
  await at.exam.load();
  const above = new PageRoute(null, rootNavigator);
  at.openAgain(above);
  above.end(undefined);
  await above.closed;
  at.phone.picked.push('a', 'b');
  await at.photos.pickMany();
  // Closing the upper page must not cut the lower one off from the shared outbox: its record and
  // its message still follow the sending.
  expect([at.exam.record.now?.pagesCount, at.told()]).toEqual([2, '2 টি ছবি উঠেছে।']);
});

test('photos of an exam that is gone ask for it no more, and nobody is promised anything', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const at = sit();
  at.phone.lost.push('a');
  Api.I.token = 'a token';
  // With 0 left, the very next request fails with the 404.
  Object.assign(at.load, { failsAfter: 0, failure: no(404) });
  at.page.end(undefined);
  await at.outbox.takeUp();
  const { count } = at.load;
  await vi.advanceTimersByTimeAsync(600_000);
  // A 404 is final, so ten minutes bring no further request, and the student who left is told
  // nothing.
  expect([at.load.count, at.told()]).toEqual([count, undefined]);
  Api.I.token = null;
  vi.useRealTimers();
});
