import type { CDPSession, Page } from '@playwright/test';
import { stopClock } from './clock';
import { expect, test } from './gallery';
import { aMoment } from './kelvano';

test.use({ hasTouch: true });

const at = (page: Page, key: string) => page.locator(`[data-key="${key}"]`);

interface Spot {
  x: number;
  y: number;
}

/** What was saved last of a page: its strokes by color and kind, and the words of its labels. */
const saved = (page: Page, id: number) =>
  page.evaluate<string[]>(`((ink) => ink
    ? [...ink.strokes.map(({ c, t, p }) => c + (t ?? '') + (p.length === 2 ? '.' : '')),
       ...ink.texts.map(({ s }) => s)]
    : [])(window.sentInk[${id}])`);

/** Hands on the page: places are parts of its room. */
async function handsOn(page: Page) {
  const browser: CDPSession = await page.context().newCDPSession(page);
  const area = page.locator('.marker-area');
  // Until the page has come in, it takes no press.
  await area.click({ trial: true });
  const room = (await area.boundingBox())!;
  const spot = ({ x, y }: Spot) => ({ x: room.x + x * room.width, y: room.y + y * room.height });
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...spots: Spot[]) =>
    browser.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: spots.map((one, id) => ({ ...spot(one), id })),
    });
  const between = (from: Spot, to: Spot, part: number) => ({
    x: from.x + (to.x - from.x) * part,
    y: from.y + (to.y - from.y) * part,
  });
  const STEPS = [0.1, 0.3, 0.5, 0.7, 0.9, 1];
  return {
    spot,
    async drag(...ways: [from: Spot, to: Spot][]) {
      // One finger lands after the other, as they do.
      for (const count of ways.keys()) {
        await touch('touchStart', ...ways.slice(0, count + 1).map(([from]) => from));
      }
      for (const part of STEPS) {
        await touch('touchMove', ...ways.map(([from, to]) => between(from, to, part)));
      }
      await touch('touchEnd');
    },
    async tap(...spots: Spot[]) {
      for (const count of spots.keys()) await touch('touchStart', ...spots.slice(0, count + 1));
      await touch('touchEnd');
    },
    async stylus(from: Spot, to: Spot) {
      const pen = (type: 'mousePressed' | 'mouseMoved' | 'mouseReleased', where: Spot) =>
        browser.send('Input.dispatchMouseEvent', {
          type,
          ...spot(where),
          pointerType: 'pen',
          button: 'left',
          buttons: type === 'mouseReleased' ? 0 : 1,
          clickCount: 1,
        });
      await pen('mousePressed', from);
      for (const part of STEPS) await pen('mouseMoved', between(from, to, part));
      await pen('mouseReleased', to);
    },
  };
}

const RED = '#D81B27';

test('a teacher marks a page with finger, stylus and mouse, and finds it so again @core', async ({
  page,
}) => {
  await page.getByRole('button', { name: 'খাতা দেখা' }).click();
  await expect(at(page, 'ink-hint')).toBeVisible();
  const hands = await handsOn(page);

  // A finger draws, and the first press sends the hint away.
  await hands.drag([
    { x: 0.2, y: 0.4 },
    { x: 0.6, y: 0.45 },
  ]);
  await expect(at(page, 'ink-hint')).toBeHidden();
  await at(page, 'ink-tool-marker').click();
  await hands.drag([
    { x: 0.2, y: 0.5 },
    { x: 0.6, y: 0.5 },
  ]);
  await expect.poll(() => saved(page, 1)).toEqual([RED, `${RED}h`]);

  // Two fingers that tap take the last one back.
  await hands.tap({ x: 0.3, y: 0.5 }, { x: 0.6, y: 0.5 });
  await expect(page.getByText('↶ শেষ দাগ ফেরানো হলো')).toBeVisible();
  await expect.poll(() => saved(page, 1)).toEqual([RED]);

  // A mark where a finger taps; another tap on it changes it.
  await at(page, 'ink-tool-mark').click();
  await hands.tap({ x: 0.8, y: 0.4 });
  await aMoment(page);
  // Whoever taps and types needs no second tap on the field.
  await page.keyboard.type('abc');
  await expect(at(page, 'ink-text-field')).toHaveValue('abc');
  await expect(at(page, 'ink-text-field')).toHaveCSS('color', 'rgb(216, 27, 39)');
  await at(page, 'ink-text-ok').click();
  await expect(page.getByText('শুধু সংখ্যা লিখুন — যেমন ৫, ২.৫ বা ৭½')).toBeVisible();
  await at(page, 'ink-text-field').fill('৭');
  await at(page, 'ink-mark-half').click();
  await at(page, 'ink-text-ok').click();
  await expect.poll(() => saved(page, 1)).toEqual([RED, '৭½']);
  await hands.tap({ x: 0.8, y: 0.4 });
  await at(page, 'ink-mark-8').click();
  await expect.poll(() => saved(page, 1)).toEqual([RED, '৮']);

  // The stylus stamps, and from now on a hand that rests on the page does nothing.
  await at(page, 'ink-tool-stamp').click();
  await hands.stylus({ x: 0.5, y: 0.6 }, { x: 0.505, y: 0.6 });
  await hands.tap({ x: 0.5, y: 0.7 });
  await at(page, 'ink-tool-pen').click();
  await hands.stylus({ x: 0.2, y: 0.65 }, { x: 0.4, y: 0.65 });
  await expect.poll(() => saved(page, 1)).toEqual([RED, RED, RED, '৮']);

  // The mouse rubs the first line out.
  await page.keyboard.press('e');
  const from = hands.spot({ x: 0.4, y: 0.35 });
  const to = hands.spot({ x: 0.4, y: 0.5 });
  await page.mouse.move(from.x, from.y);
  await page.mouse.down();
  await page.mouse.move(to.x, to.y, { steps: 10 });
  await page.mouse.up();
  await expect.poll(() => saved(page, 1)).toEqual([RED, RED, '৮']);
  await page.keyboard.press('Control+z');
  await expect.poll(() => saved(page, 1)).toEqual([RED, RED, RED, '৮']);

  // To the next page and back: the ink is where it was, and the eraser was laid down.
  await at(page, 'page-next-side').click();
  await expect(at(page, 'page-label')).toHaveText('পাতা ২ / ৩');
  await expect(at(page, 'ink-tool-pen')).toHaveAttribute('aria-pressed', 'true');
  await page.keyboard.press('ArrowLeft');
  await expect(at(page, 'page-label')).toHaveText('পাতা ১ / ৩');
  await expect(page.locator('.page-ink-pens path')).toHaveCount(3);
  await expect(at(page, 'ink-texts')).toContainText('৮');
});

test('a practised hand puts mark after mark, without a pause over the figures', async ({
  page,
}) => {
  await page.clock.install();
  await page.reload();
  await page.getByRole('button', { name: 'খাতা দেখা' }).click();
  const hands = await handsOn(page);
  await at(page, 'ink-tool-mark').click();
  await stopClock(page);
  const eight = at(page, 'ink-mark-8');
  for (const y of [0.3, 0.4, 0.5]) {
    await hands.tap({ x: 0.6, y });
    await page.clock.runFor(50);
    await expect(page.locator('.k-layer')).toHaveCSS('pointer-events', 'auto');
    const box = (await eight.boundingBox())!;
    await page.mouse.click(box.x + 9, box.y + 9);
    await page.clock.runFor(1000);
    await expect(eight).toHaveCount(0);
  }
  await expect.poll(() => saved(page, 1)).toEqual(['৮', '৮', '৮']);
});

test('a note that is being written is not lost by a press beside it', async ({ page }) => {
  await page.getByRole('button', { name: 'খাতা দেখা' }).click();
  const hands = await handsOn(page);
  await at(page, 'ink-tool-note').click();
  await hands.tap({ x: 0.5, y: 0.3 });
  const field = at(page, 'ink-text-field');
  await aMoment(page);
  await page.keyboard.type('উদাহরণ আরও দিতে হবে');
  const beside = hands.spot({ x: 0.5, y: 0.1 });
  await page.mouse.click(beside.x, beside.y);
  await page.getByRole('button', { name: 'লিখতে থাকি' }).click();
  await expect(field).toHaveValue('উদাহরণ আরও দিতে হবে');
  await at(page, 'ink-text-ok').click();
  await expect.poll(() => saved(page, 1)).toEqual(['উদাহরণ আরও দিতে হবে']);

  // One that nobody has begun goes without a question.
  await hands.tap({ x: 0.5, y: 0.2 });
  await aMoment(page);
  await page.mouse.click(beside.x, beside.y);
  await expect(field).toHaveCount(0);
});
