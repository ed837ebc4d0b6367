/*
 * Plays a student's way through a written exam in a real browser: starting it, photographing the
 * pages, losing the line, handing in, seeing the marks. Each journey puts an exam into the
 * backend's world and opens it as a student; where needed, things are then spoilt from outside, by
 * aborted routes, faults set for the next request, moved clocks or a failing store. What the
 * client shows is held against what the world has stored. The photos differ in width, so a list of
 * widths tells which pages arrived, in which order and how often.
 */
import { writeFile } from 'node:fs/promises';
import type { Page } from '@playwright/test';
import type { Backend } from './kelvano';
import {
  addPaperFile,
  addWrittenExam,
  expect,
  message,
  openAs,
  printedPage,
  test,
} from './kelvano';

/** Comes right after a photo's first two bytes: the picture lies on its side, and is to be turned right. */
const LYING = 'ffe100224578696600004d4d002a000000080001011200030000000100060000000000000000';

/** A page of paper as a phone takes it: 3600 pixels high, on its side. */
async function photoOfPage(page: Page, width: number) {
  // Runs in the browser, which has the canvas and the JPEG encoder. A typed array would not come
  // back from there as one, so the bytes travel as a plain array of numbers.
  const drawn = await page.evaluate(async (width) => {
    const canvas = new OffscreenCanvas(3600, width);
    const paper = canvas.getContext('2d')!;
    paper.fillStyle = '#f3efe4';
    paper.fillRect(0, 0, 3600, width);
    const blob = await canvas.convertToBlob({ type: 'image/jpeg' });
    return [...new Uint8Array(await blob.arrayBuffer())];
  }, width);
  // The mark goes between the file's first two bytes and the rest, so the picture's own data stay
  // as they were. The pixels are stored 3600 wide and `width` high; turned upright, the page is
  // `width` wide and 3600 high.
  const buffer = Buffer.from([
    ...drawn.slice(0, 2),
    ...Buffer.from(LYING, 'hex'),
    ...drawn.slice(2),
  ]);
  return { name: `${width}.jpg`, mimeType: 'image/jpeg', buffer };
}

type World = Backend['world'];
type Photos = Awaited<ReturnType<typeof photoOfPage>>[];

async function pick(page: Page, photos: Photos) {
  // The wait begins before the click and is awaited after it: the chooser may open while the click
  // is still under way, and a later wait would miss it.
  const gallery = page.waitForEvent('filechooser');
  await page.locator('[data-key=paper-gallery]').click();
  await (await gallery).setFiles(photos);
}

/** The phone says so. Without that the client tries less and less often. */
const lineIsBack = (page: Page) =>
  page.evaluate(() => void window.dispatchEvent(new Event('online')));

test('no page is lost, doubled or out of order on a line that breaks; marks come back on them @core', async ({
  page,
  backend: { world, faults },
}) => {
  const exam = addWrittenExam(world, { title: 'বাংলা রচনা' });
  addPaperFile(world, exam, { bytes: printedPage('রচনা', ['নদী']) });
  await openAs(page, 'student', ['written', { id: exam.id }]);
  await page.getByRole('button', { name: 'পরীক্ষা শুরু করুন' }).click();
  const paper = page.getByAltText('প্রশ্নপত্রের পাতা');
  await expect(paper).toBeVisible();
  await expect(page.locator('[data-key=written-clock-left]').last()).toBeVisible();

  // Starting the exam makes the script, so it is looked up only once the paper is in sight. The
  // backend changes this same object, which is why its status can be read again further down.
  const script = world.scripts.at(-1)!;
  // A function, so that each call sees the pages stored by then. They are not sorted: their order
  // in the world is part of what is checked.
  const pages = () => world.scriptPages.filter(({ scriptId }) => scriptId === script.id);
  const sizes = () => pages().map(({ width, height }) => `${width} × ${height}`);
  const photos: Photos = [];
  for (const width of [1800, 1890, 1980, 2070, 2160, 2250]) {
    photos.push(await photoOfPage(page, width));
  }
  const sending = `**/written/${exam.id}/pages`;
  let more = 3;
  // Counts down with each request: at 3, 2 and 1 it goes through, from 0 on it is aborted. So
  // three of the six photos arrive and the fourth meets a dead line.
  await page.route(sending, (route) => (more-- > 0 ? route.fallback() : route.abort()));
  await pick(page, photos);
  await expect(message(page)).toContainText('3 টি ছবি উঠেছে, তারপর থেমে গেছে: ');
  await expect(page.locator('[data-key=paper-submit-note]')).toContainText('৩ টি ছবি এখনো যায়নি');
  // The others wait on the device, also when they are picked again. This time only an answer is lost.
  await pick(page, photos.slice(4));
  await expect(message(page)).toContainText('সংযোগ করা যায়নি');
  // Set while the route still aborts, so the first upload that gets through is the one that loses
  // its answer. The backend then has a page of which the client doesn't know, and sending it again
  // must not store it twice.
  faults.next(`POST /written/${exam.id}/pages`, { cut: 'reply' });
  await page.unroute(sending);
  await lineIsBack(page);
  // Still 3, though two of the waiting photos were picked twice and one upload went unanswered.
  await expect(message(page)).toHaveText('3 টি ছবি উঠেছে।');
  // The long side of 3600 comes down to 1600, and the width by the same share: 1800 × 1600 / 3600
  // = 800, and 2250 gives 1000. A photo that was not turned would have the two numbers the other
  // way round.
  const upright = [800, 840, 880, 920, 960, 1000].map((width) => `${width} × 1600`);
  expect(sizes()).toEqual(upright);

  // Its photos can't be seen beside the paper, and there is time left.
  await page.locator('[data-key=paper-submit]').click();
  await expect(page.getByRole('dialog', { name: '৬ পাতার খাতা জমা দেবেন?' })).toBeVisible();
  // The first press only asks; until the student confirms, the script must stay a draft.
  expect(script.status).toBe('DRAFT');
  await page.locator('[data-key=paper-submit-sure]').click();
  await expect(message(page)).toContainText('খাতা জমা হয়েছে।');
  await expect(paper).toHaveCount(0);
  await expect(page.getByText('শিক্ষক দেখে নম্বর দিলে এখানেই দেখতে পাবেন।')).toBeVisible();

  // Stands in for the teacher's work by writing straight into the world. The client hears nothing
  // of it, hence the reload below.
  Object.assign(script, { status: 'PUBLISHED', awardedMarks: 71.5 });
  const strokes = [{ c: '#E53935', w: 0.006, p: [0.2, 0.2, 0.6, 0.2] }];
  // Index 2 is the third page, and the only one with strokes. The check for the flag expects one
  // element that reads page 3, so a flag on a second page would fail it too.
  pages()[2]!.annotations = { v: 1, strokes };
  await page.reload();
  await expect(page.getByText('71.5 / 100')).toBeVisible();
  const marked = page.locator('[data-key=written-marked-pages]');
  await expect(marked.locator('[data-flagged]')).toHaveText('পাতা ৩');
  await marked.getByRole('button', { name: 'পাতা ৩' }).click();
  await expect(page.getByRole('heading', { name: /দেখা খাতা.*পাতা ৩ \/ ৬/ })).toBeVisible();
});

test('a phone that clears its memory under the open camera still gives the photo', async ({
  page,
  backend: { world },
}, info) => {
  const exam = addWrittenExam(world);
  await openAs(page, 'student', ['written', { id: exam.id }]);
  await page.getByRole('button', { name: 'পরীক্ষা শুরু করুন' }).click();
  // The photo has to lie on the disk, since the browser's protocol takes paths of files and not
  // their bytes.
  const photo = info.outputPath('page.jpg');
  await writeFile(photo, (await photoOfPage(page, 1800)).buffer);

  // Playwright's own way would hold on to what the browser is to forget.
  const browser = await page.context().newCDPSession(page);
  await browser.send('DOM.enable');
  await browser.send('Page.enable');
  // The browser reports the chooser instead of showing it. The report carries the number of the
  // input's node, which doesn't keep the element itself alive.
  await browser.send('Page.setInterceptFileChooserDialog', { enabled: true });
  const opened = new Promise<number | undefined>((resolve) => {
    browser.once('Page.fileChooserOpened', ({ backendNodeId }) => resolve(backendNodeId));
  });
  await page.getByRole('button', { name: 'ক্যামেরায় ছবি তুলুন' }).click();
  const backendNodeId = await opened;
  // Comes between the opening of the camera and the photo, the moment in which nothing but the
  // client's own code can hold the input. If the client let go of it, the photo would reach nobody
  // and page 1 would not appear.
  await browser.send('HeapProfiler.collectGarbage');
  await browser.send('DOM.setFileInputFiles', { backendNodeId, files: [photo] });
  await expect(page.getByRole('button', { name: 'পাতা 1', exact: true })).toBeVisible();
  await browser.detach();
});

test('a paper opens at the page that was tapped, and closes when its time is over', async ({
  page,
  backend: { world },
}) => {
  const exam = addWrittenExam(world, { durationMins: 30 });
  for (const line of ['নদী', 'পাহাড়', 'সাগর']) {
    addPaperFile(world, exam, { bytes: printedPage('রচনা', [line]) });
  }
  // Has to come before the client is opened, so that the timers it sets are already those of the
  // clock that is moved below.
  await page.clock.install();
  await openAs(page, 'student', ['written', { id: exam.id }]);
  await page.getByRole('button', { name: 'পরীক্ষা শুরু করুন' }).click();
  const title = (text: string) => page.getByRole('heading', { name: text, exact: true });
  await expect(title('প্রশ্নপত্র · 1/3')).toBeVisible();
  await page.getByRole('button', { name: 'পরের পাতা' }).click();
  await page.getByRole('button', { name: 'পরের পাতা' }).click();
  await expect(title('প্রশ্নপত্র · 3/3')).toBeVisible();
  await expect(page.getByRole('button', { name: 'পরের পাতা' })).toBeDisabled();
  await page.getByRole('button', { name: 'ফিরে যান' }).click();
  await page.getByRole('button', { name: 'পাতা 2' }).click();
  await expect(title('প্রশ্নপত্র · 2/3')).toBeVisible();

  // The backend and the browser each have a clock, and both must pass the 30 minutes: 31 puts them
  // one minute beyond. The backend goes first, so whatever the client asks as its own time jumps
  // is answered as too late.
  const before = world.now;
  world.now = () => before() + 31 * 60_000;
  await page.clock.fastForward(31 * 60_000);
  await expect(message(page)).toContainText('প্রশ্নপত্র বন্ধ হয়েছে');
  await expect(title('প্রশ্নপত্র · 2/3')).toHaveCount(0);
  await expect(page.locator('[data-key=written-paper-gone]')).toBeVisible();
});

test('photos of a dead line outlive the client, stay in sight, and go out when it is back @core', async ({
  page,
  backend: { world, faults },
}) => {
  const exam = addWrittenExam(world);
  await openAs(page, 'student', ['written', { id: exam.id }]);
  await page.getByRole('button', { name: 'পরীক্ষা শুরু করুন' }).click();
  const shoot = async (width: number) => {
    const camera = page.waitForEvent('filechooser');
    await page.getByRole('button', { name: 'ক্যামেরায় ছবি তুলুন' }).click();
    await (await camera).setFiles(await photoOfPage(page, width));
  };
  const waiting = page.locator('[data-key=written-waiting]');
  const clock = page.locator('[data-key=written-clock-left]');
  const api = '**/api/**';
  // Cuts off the whole API, not just the uploads: the clock and the paper must stay in sight from
  // what the client already has.
  await page.route(api, (route) => route.abort());
  await shoot(1800);
  await expect(waiting).toContainText('1 টি ছবি এখনো যায়নি');
  await shoot(1890);
  await expect(waiting).toContainText('2 টি ছবি এখনো যায়নি');
  await expect(clock).toBeVisible();
  await expect(page.getByText('পুরো প্রশ্নপত্র')).toBeVisible();

  // The client is ended, and starts without a line.
  await page.reload();
  // Nothing can be fetched at this point, so the count can only come from what the device kept
  // over the reload.
  await expect(waiting).toContainText('2 টি ছবি এখনো যায়নি');
  await page.unroute(api);
  faults.next(`POST /written/${exam.id}/pages`, { cut: 'reply' });
  await lineIsBack(page);
  await expect(page.getByRole('button', { name: 'পাতা 2', exact: true })).toBeVisible();
  await expect(waiting).toHaveCount(0);
  const pages = world.scriptPages.filter(({ scriptId }) => scriptId === world.scripts.at(-1)!.id);
  // Two widths and no third entry: the page whose answer was lost was not stored again when it was
  // resent.
  expect(pages.map(({ width }) => width)).toEqual([800, 840]);
});

test('a device without room says so while the photo can still be sent', async ({
  page,
  backend: { world },
}) => {
  // Put in place before the client's own scripts run. The request is made as usual and then its
  // transaction is aborted, as when storage fails late: a client that trusts the request alone
  // would believe the photo kept.
  await page.addInitScript(() => {
    const { add } = IDBObjectStore.prototype;
    IDBObjectStore.prototype.add = function (...photo) {
      const request = add.apply(this, photo);
      this.transaction.abort();
      return request;
    };
  });
  const exam = addWrittenExam(world);
  await openAs(page, 'student', ['written', { id: exam.id }]);
  await page.getByRole('button', { name: 'পরীক্ষা শুরু করুন' }).click();
  const sending = `**/written/${exam.id}/pages`;
  await page.route(sending, (route) => route.abort());
  const camera = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'ক্যামেরায় ছবি তুলুন' }).click();
  await (await camera).setFiles(await photoOfPage(page, 1800));
  await expect(page.locator('[data-key=written-waiting]')).toContainText('ফোনে জায়গা নেই');
  await page.unroute(sending);
  await page.getByRole('button', { name: 'খাতা জমা দিন (1 টি ছবি)' }).click();
  await expect(message(page)).toContainText('খাতা জমা হয়েছে।');
  expect(world.scriptPages.at(-1)).toMatchObject({ width: 800 });
});

test('photos beyond the limit do not keep the others from being handed in', async ({
  page,
  backend: { world },
}) => {
  const exam = addWrittenExam(world, {}, { maxPages: 1 });
  addPaperFile(world, exam, { bytes: printedPage('রচনা', ['নদী']) });
  await openAs(page, 'student', ['written', { id: exam.id }]);
  await page.getByRole('button', { name: 'পরীক্ষা শুরু করুন' }).click();
  // With room for one page, the first photo is taken and the second refused. The refusal must hold
  // up neither the first nor the handing in, which asks once more whether to leave the refused one
  // out.
  await pick(page, [await photoOfPage(page, 1800), await photoOfPage(page, 1890)]);
  await expect(message(page)).toContainText('1 টি ছবি উঠেছে, 1 টি নেওয়া যায়নি: সর্বোচ্চ 1 পাতা');
  await page.locator('[data-key=paper-submit]').click();
  await page.locator('[data-key=paper-submit-sure]').click();
  await page.getByRole('button', { name: 'বাদ দিয়ে জমা দিন' }).click();
  await expect(message(page)).toContainText('খাতা জমা হয়েছে।');
  await expect(page.locator('[data-key=written-refused]')).toHaveCount(0);
  expect(world.scripts.at(-1)).toMatchObject({ examId: exam.id, status: 'SUBMITTED' });
});

/** The exam's page, just started, with its photos by their width as the backend has them. */
async function begin(page: Page, world: World, part: { maxPages?: number } = {}) {
  const exam = addWrittenExam(world, { title: 'রচনা' }, part);
  await openAs(page, 'student', ['written', { id: exam.id }]);
  await page.getByRole('button', { name: 'পরীক্ষা শুরু করুন' }).click();
  const gallery = page.getByRole('button', { name: 'গ্যালারি থেকে সব পাতা একসাথে দিন' });
  await expect(gallery).toBeVisible();
  const script = world.scripts.at(-1)!;
  const widths = () =>
    world.scriptPages.filter(({ scriptId }) => scriptId === script.id).map(({ width }) => width);
  // Returns when the files are handed over, not when they have arrived; callers have to wait for a
  // message or poll `widths`.
  const add = async (photos: Photos) => {
    const chooser = page.waitForEvent('filechooser');
    await gallery.click();
    await (await chooser).setFiles(photos);
  };
  return { exam, script, widths, add };
}

test('a file that is no photo steps aside with its reason, and the script goes in without it', async ({
  page,
  backend: { world },
}) => {
  const { script, widths, add } = await begin(page, world);
  // The bytes are plain text, so no browser can read them as a picture. It stands between two good
  // photos to show that the one after it still goes out.
  const heic = { name: 'page.heic', mimeType: 'image/heic', buffer: Buffer.from('no picture') };
  await add([await photoOfPage(page, 1800), heic, await photoOfPage(page, 1890)]);
  await expect(message(page)).toHaveText('2 টি ছবি উঠেছে, 1 টি নেওয়া যায়নি: ফাইলটি ছবি নয়।');
  const refused = page.locator('[data-key=written-refused]');
  await expect(refused).toContainText('ফাইলটি ছবি নয়।');
  // A later photo that succeeds must not wipe away the notice about the refused one.
  await add([await photoOfPage(page, 1980)]);
  await expect.poll(widths).toEqual([800, 840, 880]);
  await expect(refused).toContainText('1 টি ছবি নেওয়া যায়নি');

  await page.getByRole('button', { name: 'খাতা জমা দিন (3 টি ছবি)' }).click();
  const question = page.getByRole('dialog', { name: '1 টি ছবি নেওয়া যায়নি' });
  await expect(question).toContainText('ফাইলটি ছবি নয়। এটি বাদ দিয়ে বাকি খাতা জমা দেবেন?');
  await question.getByRole('button', { name: 'বাদ দিয়ে জমা দিন' }).click();
  await expect(message(page)).toContainText('খাতা জমা হয়েছে।');
  await expect(refused).toHaveCount(0);
  expect([script.status, widths()]).toEqual(['SUBMITTED', [800, 840, 880]]);
});

test('photos count once they have arrived, though the record can’t be had', async ({
  page,
  backend: { world },
}) => {
  const { exam, widths, add } = await begin(page, world);
  // The first look belongs to the sending, and gets through.
  let looks = 1;
  const record = `**/written/${exam.id}?peek=1`;
  // Lets one look through and aborts those after it. `looks` falls to 0 with the first and below 0
  // with the second, which is how the poll further down knows that a look has really failed.
  await page.route(record, (route) => (looks-- > 0 ? route.fallback() : route.abort()));
  await add([await photoOfPage(page, 1800), await photoOfPage(page, 1890)]);
  await expect(page.getByRole('button', { name: 'খাতা জমা দিন (2 টি ছবি)' })).toBeEnabled();
  const second = page.getByRole('button', { name: 'পাতা 2', exact: true }).locator('img');
  // Until the record can be had, the page shows the picture from the device; once it is there, the
  // address changes to the backend's.
  await expect(second).toHaveAttribute('src', /^blob:/);
  await expect.poll(() => looks).toBeLessThan(0);
  await page.unroute(record);
  await lineIsBack(page);
  await expect(second).toHaveAttribute('src', /^http/);
  expect(widths()).toEqual([800, 840]);
});

test('who leaves the page reads that the photos go on, also after a restart', async ({
  page,
  backend: { world },
}) => {
  const { exam, widths, add } = await begin(page, world);
  const sending = `**/written/${exam.id}/pages`;
  let isHeld = true;
  // Holds each upload open instead of failing it, so the student can leave while photos are under
  // way. Once `isHeld` is false, the held requests go on to the backend.
  await page.route(sending, async (route) => {
    await expect.poll(() => isHeld, { timeout: 60_000 }).toBe(false);
    await route.fallback();
  });
  await add([await photoOfPage(page, 1800), await photoOfPage(page, 1890)]);
  await expect(page.getByText('ছবি যাচ্ছে… 1 / 2')).toBeVisible();
  await page.getByRole('button', { name: 'ফিরে যান' }).click();
  await expect(message(page)).toContainText('2 টি ছবি এখনো যাচ্ছে, পাতা ছাড়লেও যাবে।');
  isHeld = false;
  await expect(message(page)).toContainText('খাতার সব ছবি উঠেছে।');
  expect(widths()).toEqual([800, 840]);
  await page.unroute(sending);

  await openAs(page, 'student', ['written', { id: exam.id }]);
  await page.route(sending, (route) => route.abort());
  await add([await photoOfPage(page, 1980)]);
  await expect(page.locator('[data-key=written-waiting]')).toBeVisible();
  await page.getByRole('button', { name: 'ফিরে যান' }).click();
  await expect(message(page)).toContainText('1 টি ছবি এখনো যাচ্ছে');
  await page.unroute(sending);
  // No exam is named this time: the photo left waiting must go out without its page being opened
  // again.
  await openAs(page, 'student');
  await expect(message(page)).toContainText('খাতার সব ছবি উঠেছে।');
  expect(widths()).toEqual([800, 840, 880]);
});

test('an exam that hangs while it opens is asked for anew when it is opened again', async ({
  page,
  backend: { world, faults },
}) => {
  const exam = addWrittenExam(world, { title: 'রচনা' });
  const record = `/written/${exam.id}?peek=1`;
  // The answer never comes, so the request can end only by being given up.
  faults.next(`GET /written/${exam.id}`, { stallMs: Number.POSITIVE_INFINITY });
  const asked = page.waitForRequest((request) => request.url().endsWith(record));
  await openAs(page, 'student', ['writtenlist'], ['written', { id: exam.id }]);
  // The browser would hold the next one back until this one has ended.
  const hanging = await asked;
  // Compares the request itself and not its address, so that another one for the same record can't
  // pass for it. Leaving the page has to cancel the request that hangs.
  const givenUp = page.waitForEvent('requestfailed', {
    predicate: (request) => request === hanging,
    timeout: 30_000,
  });
  await page.getByRole('button', { name: 'ফিরে যান' }).click();
  await givenUp;
});
