/*
 * Opens sample documents in the gallery and measures how the browser really lays them out. The
 * checks read computed colors, widths and positions inside the page, because a document brings its
 * own markup, which may be too wide, unreadable or broken. Two samples serve them all: one full of
 * difficult content and one long enough to be drawn in parts. Requests are recorded before a
 * sample is opened, so that what it loads by itself is seen too.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './gallery';

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

/** One document of the sheet, by its title. */
const titled = (page: Page, title: string) =>
  page.getByRole('heading', { name: title, exact: true }).locator('xpath=following-sibling::*[1]');

const HINT = 'পাশে স্ক্রল করে পুরো টেবিল দেখুন';

test('nothing in a document acts, or runs off a narrow screen @core', async ({ page }) => {
  const asked: string[] = [];
  page.on('request', (request) => asked.push(new URL(request.url()).pathname));
  await page.setViewportSize({ width: 360, height: 740 });
  await press(page, 'কঠিন নথি');
  await expect(page.getByText("alert('কিছু হয় না')")).toBeVisible();
  await page.getByText('এই ঠিকানায়').click();

  // An unchanged title shows that pressing the link didn't lead away from the gallery.
  await expect(page).toHaveTitle('Kit — Kelvano');
  expect(asked).not.toContain('/app/missing.png');
  // Collects elements that reach past the right edge of their document. What lies within a
  // scrolling box or a `pre` may be wider and is left out. One pixel is allowed for rounding: with
  // the edge at 344, an element ending at 345 passes and one at 346 is reported.
  const outside = await page.locator('.html-body').evaluateAll((documents) =>
    documents.flatMap((document) => {
      const { right } = document.getBoundingClientRect();
      return [...document.querySelectorAll('*')]
        .filter((element) => !element.closest('.html-scroll > *, pre > *'))
        .filter((element) => element.getBoundingClientRect().right > right + 1)
        .map((element) => element.outerHTML.slice(0, 200));
    }),
  );
  expect(outside).toEqual([]);
});

test('a document’s own colors show where they can be read @core', async ({ page }) => {
  await press(page, 'কঠিন নথি');
  const color = (word: string) =>
    page.getByText(word, { exact: true }).evaluate((element) => getComputedStyle(element).color);
  const inks = async () => [await color('নীল'), await color('সাদা'), await color('ধূসর')];

  // On the light page blue and grey keep their own colors, while white gives way to a dark ink. On
  // the dark one it is blue that is replaced, and white stays; the grey is the same on both.
  expect(await inks()).toEqual(['rgb(21, 101, 192)', 'rgb(28, 28, 30)', 'rgb(117, 117, 117)']);
  await page.evaluate(() => {
    // The theme changes under a document already drawn, so its colors have to follow without
    // opening it again.
    document.documentElement.dataset.theme = 'dark';
  });
  expect(await inks()).toEqual(['rgb(239, 233, 220)', 'rgb(255, 255, 255)', 'rgb(117, 117, 117)']);
});

test('a table fills a wide window, and scrolls in a narrow one', async ({ page }) => {
  await press(page, 'কঠিন নথি');
  const routine = titled(page, 'রুটিন');
  const widths = () =>
    routine.evaluate((document) => [
      document.clientWidth,
      Math.round(document.querySelector('table')!.getBoundingClientRect().width),
    ]);
  await page.setViewportSize({ width: 1280, height: 800 });
  await expect(routine.getByText(HINT)).toBeHidden();
  // The precision of -0.5 below allows a difference under 10^0.5 / 2, about 1.58: one pixel
  // passes, two fail.
  const [room, table] = await widths();
  // Each of the two is rounded by itself.
  expect(table).toBeCloseTo(room!, -0.5);

  await page.setViewportSize({ width: 280, height: 800 });
  await expect(routine.getByText(HINT)).toBeVisible();
  const last = routine.getByText('১১:৩০');
  // Scrolls the table sideways to its last cell, which must then be almost wholly in sight.
  await last.evaluate((cell) => cell.scrollIntoView({ inline: 'end' }));
  await expect(last).toBeInViewport({ ratio: 0.9 });
});

test('pictures come from the web or from within; the others say that they failed', async ({
  page,
}) => {
  // The final comparison with `[undefined]` asks for two things: exactly one request went out, and
  // it didn't tell which page it came from.
  const referrers: (string | undefined)[] = [];
  await page.route('https://example.org/**', (route) => {
    referrers.push(route.request().headers().referer);
    return route.fulfill({
      contentType: 'image/svg+xml',
      body: '<svg xmlns="http://www.w3.org/2000/svg" width="2000" height="1000"/>',
    });
  });
  await press(page, 'কঠিন নথি');
  const pictures = titled(page, 'ছবি');
  await expect(pictures.getByText('ছবিটি লোড হয়নি')).toHaveCount(2);
  const sizes = () =>
    pictures
      .locator('img')
      .evaluateAll((images) =>
        images.map(({ clientWidth, clientHeight }) => +(clientWidth / clientHeight).toFixed(1)),
      );
  // Polled, as an image gets its shape only when loaded. The 2 is the picture of 2000 by 1000,
  // whose ratio must survive being scaled down.
  await expect.poll(sizes).toEqual([1, 1, 2]);
  expect(referrers).toEqual([undefined]);
});

test('a long document is there at once and grows below, its columns in place', async ({ page }) => {
  await press(page, 'দীর্ঘ নথি');
  await expect(page.getByText('অধ্যায় ১', { exact: true })).toBeInViewport();
  const widths = () =>
    page
      .locator('table tr')
      .first()
      .locator('> *')
      .evaluateAll((cells) => cells.map((cell) => cell.clientWidth));
  await expect(page.getByText('পরীক্ষার্থী ১', { exact: true })).toBeAttached();
  // Measured as soon as the first row is there, to be compared when row 200 has come: later rows
  // mustn't shift the columns under a reader's eyes.
  const early = await widths();
  await expect(page.getByText('পরীক্ষার্থী ২০০')).toBeAttached();
  expect(await widths()).toEqual(early);
});
