/*
 * Opens pages of the gallery and judges them by what reaches the screen. Colors and edges are read
 * from screenshots: `colors` turns fractions of the picture into pixels, and `near` and `light`
 * compare the results. The test of the whole window relies on titles and the count of pages seen
 * instead. The last two tests measure with `look` inside the browser, before and after a change of
 * the window's size. Opening tells only that a photo is visible, so checks that depend on a page
 * at rest poll or hover first.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './gallery';

/**
 * Without `exact` a name also matches as part of a longer one, and a click whose locator finds two
 * buttons fails.
 */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

async function open(page: Page, name: string): Promise<void> {
  await press(page, name);
  await expect(page.locator('.page-photo')).toBeVisible();
}

type Color = [number, number, number];

/** The colors on the screen at these places of the picture, in fractions of its width and height. */
async function colors(page: Page, places: [number, number][]): Promise<Color[]> {
  // The box is in CSS pixels and the screenshot in device pixels, so the places fit at a device
  // scale factor of 1. With a box at x 20 that is 400 wide, 0.25 becomes 120.
  const box = (await page.locator('.page-picture').boundingBox())!;
  const shot = (await page.screenshot()).toString('base64');
  const points = places.map(([x, y]) => [box.x + x * box.width, box.y + y * box.height]);
  return page.evaluate(
    async ([shot, points]) => {
      // `atob` gives one letter per byte, so its char codes are the bytes of the PNG again.
      const bytes = Uint8Array.from(atob(shot), (letter) => letter.charCodeAt(0));
      const picture = await createImageBitmap(new Blob([bytes], { type: 'image/png' }));
      const canvas = new OffscreenCanvas(picture.width, picture.height).getContext('2d')!;
      canvas.drawImage(picture, 0, 0);
      // `getImageData` cuts a coordinate's fraction off and answers with four values; the slice
      // drops the alpha.
      return points.map(
        ([x, y]) => [...canvas.getImageData(x!, y!, 1, 1).data].slice(0, 3) as Color,
      );
    },
    [shot, points] as const,
  );
}

/**
 * Up to 3 off in each channel still counts: 216 is near 219, 215 is not.
 */
const near = (a: Color, b: Color) => a.every((part, at) => Math.abs(part - b[at]!) <= 3);
/**
 * Runs from 0 for black to 765 for white.
 */
const light = ([red, green, blue]: Color) => red + green + blue;

test('pens cross in one color, and the marker leaves dark writing dark @core', async ({ page }) => {
  await open(page, 'দাগানো পাতা');
  // Red at 235 of 255 over white paper, once the page stands.
  const red = [219, 45, 56].map((part) => expect.closeTo(part, -1));
  const pens = () =>
    colors(page, [
      [0.25, 0.3],
      [0.3, 0.3],
      [0.25, 0.33],
    ]);
  // The first place shares its height with the second and its x with the third, so the pens cross
  // there. `closeTo` with -1 allows less than 5 off. A second layer of the same ink would take
  // green from 45 to about 28 and fail.
  await expect.poll(pens).toEqual([red, red, red]);

  const writing: Color = [32, 32, 64];
  // The first two places lie at the height of the writing, without and with marker over it; the
  // other two show the marker on paper, once and twice.
  const [bar, marked, band, twice] = await colors(page, [
    [0.5, 0.125],
    [0.75, 0.125],
    [0.75, 0.2],
    [0.75, 0.3],
  ]);
  expect(near(bar!, writing)).toBe(true);
  expect(light(marked!)).toBeLessThanOrEqual(light(writing));
  expect(near(band!, [168, 211, 180])).toBe(true);
  // One layer sums to about 559, so two must stay below about 499: marker strokes do add up,
  // unlike pens.
  expect(light(twice!)).toBeLessThan(light(band!) - 60);

  // The same while they are being drawn.
  await press(page, 'মার্কার');
  const [liveOnBar, liveBand] = await colors(page, [
    [0.4, 0.14],
    [0.4, 0.2],
  ]);
  expect(light(liveOnBar!)).toBeLessThanOrEqual(light(writing));
  expect(near(liveBand!, band!)).toBe(true);
  await press(page, 'কলম');
  expect(await colors(page, [[0.25, 0.45]])).toEqual([red]);
});

test('ink has sharp edges at eight times its size', async ({ page }) => {
  await open(page, 'দাগানো পাতা');
  await press(page, '৮ গুণ');
  // Divided by the enlarged size, an offset is a number of screen pixels. The places start in the
  // ink and climb to 59 pixels above it, onto paper.
  const { width, height } = (await page.locator('.page-picture').boundingBox())!;
  // Down over the upper edge of a pen stroke, pixel by pixel.
  const places = Array.from({ length: 60 }, (_, at): [number, number] => [
    0.25 + 60 / width,
    0.3 - at / height,
  ]);
  await expect
    .poll(async () => {
      const seen = await colors(page, places);
      // Ink sums to about 320 and paper to 765. What lies between is a blended pixel, and a
      // stretched bitmap would give more than two of them.
      const between = seen.filter((color) => light(color) > 330 && light(color) < 755);
      return {
        ink: near(seen[0]!, [219, 45, 56]),
        paper: light(seen.at(-1)!),
        isSharp: between.length <= 2,
      };
    })
    .toEqual({ ink: true, paper: 765, isSharp: true });
});

test('a script is marked over the whole window, and read', async ({ page }) => {
  await open(page, 'পুরো পর্দায় দাগানো');
  const seen = page.locator('[data-key="pages-seen"]');
  await expect(seen).toHaveText('০/১২ দেখা');
  const title = (name: string) => page.getByRole('heading', { name, exact: true });
  await expect(title('খাতা — পাতা ২ / ১২')).toBeVisible();

  // Waits until the page has come to a stand.
  await page.locator('.marker-area').hover({ position: { x: 150, y: 250 } });
  // `hover` counted its position from the corner of the area; `page.mouse` counts from the corner
  // of the window.
  await page.mouse.down();
  await page.mouse.move(260, 360, { steps: 6 });
  await page.mouse.up();
  await expect(seen).toHaveText('১/১২ দেখা');
  await expect(page.getByTitle('পাতা ২ — দেখা হয়েছে')).toBeVisible();

  // Keys of the chips count from zero, so 9 belongs to page ১০.
  const chip = page.locator('[data-key="page-chip-9"]');
  await chip.click();
  await expect(title('খাতা — পাতা ১০ / ১২')).toBeVisible();
  await expect(chip).toHaveAttribute('aria-current', 'page');
  await press(page, 'বন্ধ করুন');
  await expect(page.getByText('শেষে পাতা ১০')).toBeVisible();

  await press(page, 'পুরো পর্দায় পড়া');
  await expect(title('দেখা খাতা — পাতা ৪ / ১২')).toBeVisible();
  // Who reads it learns nothing of how far the teacher is, and draws nothing.
  await expect(seen).toBeHidden();
  await page.locator('.marker-area').hover({ position: { x: 150, y: 250 } });
  await page.mouse.down();
  await page.mouse.move(260, 310, { steps: 6 });
  await page.mouse.up();
  await press(page, 'বন্ধ করুন');
  await press(page, 'পুরো পর্দায় দাগানো');
  // Still one: neither looking at page ১০ nor the strokes tried while reading have counted.
  await expect(seen).toHaveText('১/১২ দেখা');
});

/** Which part of the room shows paper, and which height of the paper stands in the room's middle. */
const look = (page: Page, room: string, picture: string) =>
  page.evaluate(
    ([room, picture]) => {
      const box = document.querySelector(room)!.getBoundingClientRect();
      const shown = document.querySelector(picture)!;
      const place = shown.getBoundingClientRect();
      // An image stands whole in its place.
      const { naturalWidth = place.width, naturalHeight = place.height } =
        shown as HTMLImageElement;
      // The smaller ratio fits the whole image in. One of 1000 by 1400 in a place of 390 by 844
      // gets 0.39, so it is 390 by 546 and starts 149 below the top of the place. What is no image
      // has no natural size and keeps a scale of 1.
      const scale = Math.min(place.width / naturalWidth, place.height / naturalHeight);
      const [width, height] = [naturalWidth * scale, naturalHeight * scale];
      const left = place.left + (place.width - width) / 2;
      const top = place.top + (place.height - height) / 2;
      const across = Math.min(box.right, left + width) - Math.max(box.left, left);
      const down = Math.min(box.bottom, top + height) - Math.max(box.top, top);
      // Without the clamps, paper that misses the room both across and down would give two
      // negative lengths and a positive area.
      return {
        paper: (Math.max(0, across) * Math.max(0, down)) / (box.width * box.height),
        middle: (box.top + box.height / 2 - top) / height,
      };
    },
    [room, picture] as const,
  );

test.describe('a page that is seen from close by stays where it was when the device is turned', () => {
  const [upright, lying] = [
    { width: 390, height: 844 },
    { width: 700, height: 390 },
  ];
  for (const [where, road, room, picture] of [
    ['of a script', ['পুরো পর্দায় পড়া'], '.marker-area', '.page-picture'],
    [
      'of a question paper',
      ['ছবির পাতা', 'পাতা 1'],
      '.picture-dialog .k-zoomable',
      '.picture-dialog img',
    ],
  ] as const) {
    test(where, async ({ page }) => {
      await page.setViewportSize(upright);
      for (const name of road) await press(page, name);
      // Waits until the page has come to a stand.
      await page.locator(room).hover({ position: { x: 200, y: 420 } });
      await page.mouse.dblclick(200, 420);
      const paper = async () => (await look(page, room, picture)).paper;
      await expect.poll(paper).toBeGreaterThan(0.95);
      // Taken once, before the first turn, so that small shifts can't add up unnoticed over the
      // two turns.
      const { middle } = await look(page, room, picture);
      for (const size of [lying, upright]) {
        await page.setViewportSize(size);
        await expect.poll(paper).toBeGreaterThan(0.95);
        // With one digit, less than 0.05 of the paper's height may be lost.
        expect((await look(page, room, picture)).middle).toBeCloseTo(middle, 1);
      }
    });
  }
});
