import type { Locator, Page } from '@playwright/test';
import { expect, test } from './gallery';
import { message } from './kelvano';

/** So long, what has just come takes no press; a bit more than that. */
const REST = 500;

const spotOf = async (thing: Locator) => {
  await thing.scrollIntoViewIfNeeded();
  const box = await thing.boundingBox();
  return [box!.x + box!.width / 2, box!.y + box!.height / 2] as const;
};

/** As soon as a frame shows so many cards: the second press comes right after it. */
const cardsLeft = (page: Page, count: number) =>
  page.waitForFunction(
    (count) => document.querySelectorAll('[data-key=press-card]').length === count,
    count,
  );

test('a card that slides up under the finger stays @core', async ({ page }) => {
  const cards = page.locator('[data-key=press-card]');
  for (const [label, answer] of [
    ['মুছুন', 0],
    ['অনুমোদন', 300],
  ] as const) {
    const count = await cards.count();
    const [x, y] = await spotOf(cards.first().getByRole('button', { name: label }));
    await page.waitForTimeout(REST);
    await page.mouse.click(x, y);
    await cardsLeft(page, count - 1);
    await page.mouse.click(x, y);
    await page.waitForTimeout(answer + 100);
    await expect(cards, 'the press after the answer').toHaveCount(count - 1);
    await page.waitForTimeout(REST);
    await page.mouse.click(x, y);
    await expect(cards, 'one that was meant').toHaveCount(count - 2);
    if (answer === 0) await page.reload();
  }
});

test('also where the list stands at its end and slides down', async ({ page }) => {
  const cards = page.locator('[data-key=press-card]');
  await page.setViewportSize({ width: 390, height: 420 });
  await spotOf(cards.first());
  // All that follows goes, so that the page ends with them.
  await cards.first().evaluate((card) => {
    for (let box = card.parentElement!; !box.matches('.k-scroll'); box = box.parentElement!) {
      while (box.nextElementSibling) box.nextElementSibling.remove();
    }
    card.closest('.k-scroll')!.scrollTop = 1e6;
  });
  await page.waitForTimeout(REST);
  const [x, y] = await spotOf(cards.last().getByRole('button', { name: 'মুছুন' }));
  await page.mouse.click(x, y);
  await cardsLeft(page, 3);
  await page.mouse.click(x, y);
  await page.waitForTimeout(100);
  await expect(cards).toHaveCount(3);
});

test('what a timer moves away from under a finger, and what it brings there', async ({ page }) => {
  const card = page.locator('[data-key=press-card]').nth(1);
  const news = page.getByRole('button', { name: 'একটু পরে খবর' });
  await news.scrollIntoViewIfNeeded();
  const [x, y] = await spotOf(card.getByText('রাশেদ'));
  await page.waitForTimeout(REST);
  await news.click();
  await page.waitForFunction(() => document.body.textContent?.includes('নতুন খবর এসেছে'));
  await page.mouse.click(x, y);
  await page.waitForTimeout(100);
  await expect(message(page)).toHaveCount(0);
  await page.waitForTimeout(REST);
  await page.mouse.click(x, y);
  await expect(message(page)).toHaveText('মিতু খুলল');
});

test('what stood there counts each press, a button with other words does not', async ({ page }) => {
  const more = await spotOf(page.getByRole('button', { name: 'একটা বেশি' }));
  const turn = await spotOf(page.getByRole('button', { name: 'চালু করুন' }));
  await page.waitForTimeout(REST);
  for (let time = 0; time < 4; time++) await page.mouse.click(...more);
  await expect(page.getByText('১৩ কপি')).toBeVisible();
  await page.mouse.dblclick(...turn);
  await expect(page.getByText('চালু আছে')).toBeVisible();
  await page.waitForTimeout(REST);
  const button = page.getByRole('button', { name: 'বন্ধ করুন' }).filter({ hasText: /./ });
  await button.focus();
  await page.locator('body').press('Enter');
  await expect(page.getByText('চালু নেই')).toBeVisible();
});

test('a long press selects a card, and nothing else happens', async ({ page }) => {
  const card = page.locator('[data-key=press-card]').first();
  const isChosen = (yes: boolean) =>
    expect(card).toHaveAttribute('aria-pressed', yes ? 'true' : 'false');
  const name = card.getByText('মিতু');
  const [x, y] = await spotOf(name);
  await page.waitForTimeout(REST);

  await page.mouse.move(x, y);
  await page.mouse.down();
  await isChosen(true);
  await page.mouse.up();
  await name.click({ button: 'right' });
  await isChosen(false);
  await card.press('ContextMenu');
  await isChosen(true);
  await expect(message(page)).toHaveCount(0);

  const line = await page.context().newCDPSession(page);
  const touch = (type: string, ...ys: number[]) =>
    line.send('Input.dispatchTouchEvent', {
      type: type as 'touchStart',
      touchPoints: ys.map((y) => ({ x, y })),
    });
  await touch('touchStart', y);
  await isChosen(false);
  await page.waitForTimeout(300);
  await touch('touchEnd');
  // One that moves scrolls.
  await touch('touchStart', y);
  for (let way = 10; way <= 100; way += 10) await touch('touchMove', y - way);
  await page.waitForTimeout(700);
  await touch('touchEnd');
  await isChosen(false);
  expect(await page.evaluate(() => String(getSelection()))).toBe('');
  await expect(message(page)).toHaveCount(0);

  // A button inside is pressed, however long.
  const [binX, binY] = await spotOf(card.getByRole('button', { name: 'মুছুন' }));
  await page.mouse.move(binX, binY);
  await page.mouse.down();
  await page.waitForTimeout(700);
  await isChosen(false);
  await page.mouse.up();
  await expect(name).toHaveCount(0);
});
