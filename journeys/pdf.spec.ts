/*
 * Drives the PDF reader through broken replies, a replaced file, full storage, a turned phone and
 * a pinch. Each test opens it with openAs and the pair that reader builds from the backend's
 * world, so a fault or a changed document has to be in place before the load it is meant for. The
 * outcome is read from the badge with page and total, from the canvases inside a page and from the
 * failure text. A reload stands for a new visit, and what still shows once the API is cut off
 * cannot have come from it.
 */
import type { Page } from '@playwright/test';
import { libraryDocument, storedFile } from '../backend/documents/library';
import { pdfFile } from '../backend/documents/pdf_file';
import { scan } from '../backend/documents/scan';
import { type Backend, expect, holdBack, openAs, test } from './kelvano';

/** A document as the lists hand it to its reader. */
const reader = ({ world }: Backend, id: number) => {
  // The id has to be in the world already, since a missing document would make this destructuring
  // throw.
  const { kind, title, isDownloadable } = world.documents.find((document) => document.id === id)!;
  const doc = { id, kind, title, has_file: true, is_downloadable: isDownloadable };
  return ['pdf', { doc }] as [string, object];
};

const badge = (page: Page, text: string) => page.locator('.pdf-badge', { hasText: text });
/**
 * Exact, because the name of page ১ is also the beginning of that of page ১০. One page can hold
 * more than one canvas, so this may match several.
 */
const drawn = (page: Page, number: string) =>
  page.getByRole('img', { name: `পাতা ${number}`, exact: true }).locator('canvas');
const failure = (page: Page) => page.getByText('পিডিএফটি খোলা গেল না। ইন্টারনেট দেখে আবার চেষ্টা করুন।');

test('a PDF whose line was cut is there at the next try, and from then on without a network @core', async ({
  page,
  backend,
}) => {
  const { faults, world } = backend;
  faults.next('/doc-files/1', { cut: 'half' });
  await openAs(page, 'student', reader(backend, 1));
  await expect(failure(page)).toBeVisible();
  // A network that wants a sign-in first.
  faults.next('/doc-files/1', { reply: '<html>Sign in to this Wi-Fi</html>' });
  await page.reload();
  await expect(failure(page)).toBeVisible();

  await page.reload();
  await expect(drawn(page, '১')).toBeVisible();
  await expect(badge(page, '১ / ৬')).toBeVisible();
  const opened = world.documents.find(({ id }) => id === 1)!;
  // The reader was loaded three times by now, and the two loads that failed count as views too.
  // Polled, as the count may rise after the page is drawn.
  await expect.poll(() => opened.views).toBe(128 + 3);

  // Only calls to the API fail, so the client itself still loads while the PDF has to come from
  // what the device kept.
  await page.route('**/api/**', (route) => route.abort('internetdisconnected'));
  await page.reload();
  await expect(drawn(page, '১')).toBeVisible();
  await badge(page, '১ / ৬').click();
  await page.getByLabel('পাতার নম্বর').fill('৫');
  await page.getByRole('button', { name: 'যান', exact: true }).click();
  await expect(badge(page, '৫ / ৬')).toBeVisible();
  await expect(drawn(page, '৫')).toBeInViewport();
});

test('a PDF that was replaced reaches who has read the old one', async ({ page, backend }) => {
  const document = backend.world.documents.find(({ id }) => id === 1)!;
  await openAs(page, 'student', reader(backend, 1));
  await expect(badge(page, '১ / ৬')).toBeVisible();
  // Four pages in place of six, so the total in the badge tells which version is on the screen.
  document.file = storedFile('application/pdf', () => pdfFile(Array(4).fill(scan(1))));
  // A network that wants a sign-in first is no newer version.
  backend.faults.next('/doc-files/1', { reply: '<html>Sign in to this Wi-Fi</html>' });
  await page.reload();
  await expect(drawn(page, '১')).toBeVisible();
  // The badge would also read ৬ before the false reply has come in, so the check waits until the
  // network is quiet.
  await page.waitForLoadState('networkidle');
  await expect(badge(page, '১ / ৬')).toBeVisible();

  // With the new file held back, the reader shows the old one and can be moved to page ৩. Once
  // goOn lets the reply through, the total turns from ৬ to ৪ under the same page number, so the
  // swap must not throw the reader back to the start.
  const goOn = await holdBack(page, '/doc-files/1');
  await page.reload();
  await badge(page, '১ / ৬').click();
  await page.getByLabel('পাতার নম্বর').fill('৩');
  await page.getByRole('button', { name: 'যান', exact: true }).click();
  await expect(badge(page, '৩ / ৬')).toBeVisible();
  goOn();
  await expect(badge(page, '৩ / ৪')).toBeVisible();
  await expect(drawn(page, '৩')).toBeInViewport();
  // Without the API the total of ৪ can only come from the device, so the new version must have
  // taken the old one's place there.
  await page.route('**/api/**', (route) => route.abort('internetdisconnected'));
  await page.reload();
  await expect(badge(page, '১ / ৪')).toBeVisible();
});

test('without free space a PDF opens from memory', async ({ page, backend }) => {
  await page.addInitScript(() => {
    // Opening the file for writing succeeds and the first write fails, so the reader meets the
    // lack of space halfway through storing. It runs as an init script, since the replacement must
    // be there before the client's own code.
    FileSystemFileHandle.prototype.createWritable = async () => {
      const full = () => {
        throw new DOMException('', 'QuotaExceededError');
      };
      return new WritableStream({ write: full }) as FileSystemWritableFileStream;
    };
  });
  await openAs(page, 'student', reader(backend, 1));
  await expect(drawn(page, '১')).toBeVisible();
});

test('a phone that is turned shows the same lines', async ({ page, backend }) => {
  // A slow one: its timers run before it sees that a box has another size.
  await page.addInitScript(() => {
    globalThis.ResizeObserver = class extends ResizeObserver {
      constructor(tell: ResizeObserverCallback) {
        super((...news) => setTimeout(tell, 200, ...news));
      }
    };
  });
  await openAs(page, 'student', reader(backend, 1));
  await expect(drawn(page, '১')).toBeVisible();
  const view = page.getByRole('region', { name: 'পিডিএফ' });
  /** How many pages lie above the view's upper edge, the last one in part. */
  const place = () =>
    view.evaluate(({ scrollTop }) => {
      const pages = [...document.querySelectorAll<HTMLElement>('.pdf-page')];
      // The first page whose lower edge is below the view's upper edge. With scrollTop 1300 and a
      // fourth page at 1200 that is 400 high, the result is 3 + 100 / 400 = 3.25. As a share of
      // the page's height it stays comparable when the turn changes all sizes.
      const at = pages.findIndex((page) => page.offsetTop + page.offsetHeight > scrollTop);
      return at + (scrollTop - pages[at]!.offsetTop) / pages[at]!.offsetHeight;
    });
  await view.evaluate((view) => view.scrollTo(0, 1300));
  await expect(badge(page, '৪ / ৬')).toBeVisible();
  const before = await place();
  for (const [width, height] of [
    [844, 390],
    [390, 844],
  ] as const) {
    await page.setViewportSize({ width, height });
    // Polled, because the delayed observer reports the new size 200 ms late. Two digits allow a
    // difference of less than 0.005 of a page.
    await expect.poll(place).toBeCloseTo(before, 2);
  }
});

test.describe('with two fingers', () => {
  test.use({ hasTouch: true });

  test('a long scan holds few pages at a time, and what is zoomed stays where the fingers are', async ({
    page,
    backend,
  }) => {
    const sheet = scan(1);
    // Has to come before reader, which looks the document up by its id.
    backend.world.documents.push(
      libraryDocument({
        id: 300,
        kind: 'pdf',
        title: 'লম্বা স্ক্যান',
        file: storedFile('application/pdf', () => pdfFile(Array(60).fill(sheet))),
        createdAt: 0,
      }),
    );
    await openAs(page, 'student', reader(backend, 300));
    await expect(drawn(page, '১')).toBeVisible();
    const view = page.getByRole('region', { name: 'পিডিএফ' });
    for (const part of [0.2, 0.5, 0.8, 1]) {
      await view.evaluate((view, part) => {
        view.scrollTop = part * (view.scrollHeight - view.clientHeight);
      }, part);
      // Waits for a second drawn page, as the count below would also pass while nothing is drawn
      // yet.
      await expect(page.locator('.pdf-page:has(canvas)').nth(1)).toBeAttached();
      expect(await page.locator('.pdf-page canvas').count()).toBeLessThan(6);
    }
    await expect(badge(page, '৬০ / ৬০')).toBeVisible();
    await expect(drawn(page, '৬০')).toBeVisible();

    const devtools = await page.context().newCDPSession(page);
    const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', apart: number, y = 400) =>
      devtools.send('Input.dispatchTouchEvent', {
        type,
        touchPoints:
          type === 'touchEnd'
            ? []
            : [0, 1].map((id) => ({ id, x: 150 + (id ? apart : -apart), y })),
      });
    /** Which spot of the last page lies between the fingers, in parts of its size. */
    const between = (y: number) =>
      page
        .locator('.pdf-page')
        .last()
        .evaluate((sheet, y) => {
          const { left, top, width, height } = sheet.getBoundingClientRect();
          return { x: (150 - left) / width, y: (y - top) / height };
        }, y);
    const before = await between(400);
    await touch('touchStart', 40);
    for (const apart of [60, 80, 100, 120]) await touch('touchMove', apart, 380);
    // Measured at 380, where the fingers have moved from 400, so the spot has to follow them as
    // well as the zoom. It is taken once before the release and once after, since letting go must
    // not shift the page.
    const during = await between(380);
    await touch('touchEnd', 120);
    const after = await between(380);
    for (const spot of [during, after]) {
      expect(spot.x).toBeCloseTo(before.x, 2);
      expect(spot.y).toBeCloseTo(before.y, 2);
    }
    const width = () =>
      drawn(page, '৬০')
        .last()
        .evaluate((canvas) => canvas.clientWidth / (canvas as HTMLCanvasElement).width);
    // After the zoom the page gets a second canvas, and width looks at that last one. A ratio near
    // 1 means that its pixels are shown at their own size, while a canvas merely stretched to
    // three times its width would give 3.
    await expect(drawn(page, '৬০')).toHaveCount(2);
    expect(await width()).toBeCloseTo(1, 1);
  });
});
