/*
 * Checks which presses count when things move under a finger, using the gallery's press cards with
 * the page's clock stopped. openStill sets that up, spotOf turns an element into fixed
 * coordinates, and the mouse then presses those coordinates whatever lies there by now. rest
 * stands between the steps wherever the next press is meant to count. Time for the page's timers
 * passes through runFor, whereas waitForTimeout is real time that lets an unwanted effect show
 * itself.
 */
import type { Locator, Page } from '@playwright/test';
import { rest, stopClock } from './clock';
import { expect, test } from './gallery';
import { message } from './kelvano';

/**
 * Gives the middle in coordinates of the viewport: a box at x 20 that is 100 wide gives 70. The
 * spot does not follow the element, so any later scrolling or shift leaves it pointing at
 * something else, which is what these tests rely on.
 */
const spotOf = async (thing: Locator) => {
  await thing.scrollIntoViewIfNeeded();
  const box = await thing.boundingBox();
  return [box!.x + box!.width / 2, box!.y + box!.height / 2] as const;
};

/** The gallery, where time passes only when the journey says so. */
async function openStill(page: Page): Promise<void> {
  // Before the reload, so that the page's scripts start with the replaced timers.
  await page.clock.install();
  await page.reload();
  await expect(page.getByRole('button', { name: 'চালু করুন' })).toBeVisible();
  await stopClock(page);
  // Its fonts move the page, and so the spots to press.
  await rest(page);
}

const cardsOn = (page: Page) => page.locator('[data-key=press-card]');

test('a card that slides up under the finger stays', async ({ page }) => {
  await openStill(page);
  const cards = cardsOn(page);
  // The label to press, the milliseconds until the card goes, and the cards left after it. The
  // second press on the spot comes before the answer and the third after it, when the next card
  // has slid there. Neither may remove another one, so four cards become three and then two.
  for (const [label, answer, left] of [
    ['বাদ দিন', 0, 3],
    ['অনুমোদন', 300, 2],
  ] as const) {
    const [x, y] = await spotOf(cards.first().getByRole('button', { name: label }));
    await rest(page);
    await page.mouse.click(x, y);
    await page.mouse.click(x, y);
    await page.clock.runFor(answer);
    await expect(cards).toHaveCount(left);
    await page.mouse.click(x, y);
    await page.clock.runFor(answer);
    await expect(cards).toHaveCount(left);
  }
  await rest(page);
  await page.mouse.click(...(await spotOf(cards.first().getByRole('button', { name: 'বাদ দিন' }))));
  await expect(cards, 'one that was meant').toHaveCount(1);
});

test('also where the list stands at its end and slides down', async ({ page }) => {
  await openStill(page);
  await page.setViewportSize({ width: 390, height: 420 });
  const cards = cardsOn(page);
  await spotOf(cards.first());
  // All that follows goes, so that the page ends with them.
  await cards.first().evaluate((card) => {
    // Starts at the parent, so the cards beside this one stay and only what follows their list is
    // removed, level by level up to the scrolling box.
    for (let box = card.parentElement!; !box.matches('.k-scroll'); box = box.parentElement!) {
      while (box.nextElementSibling) box.nextElementSibling.remove();
    }
    // Far more than there is to scroll, which the browser limits to the very end.
    card.closest('.k-scroll')!.scrollTop = 1e6;
  });
  await rest(page);
  const [x, y] = await spotOf(cards.last().getByRole('button', { name: 'বাদ দিন' }));
  await page.mouse.click(x, y);
  // At the end of the scroll range the shorter list pulls the view back, so the cards above come
  // down to the finger.
  await expect(cards).toHaveCount(3);
  await page.mouse.click(x, y);
  await page.waitForTimeout(100);
  await expect(cards).toHaveCount(3);
});

test('what a timer moves away from under a finger, and what it brings there', async ({ page }) => {
  await openStill(page);
  const card = cardsOn(page).nth(1);
  const [x, y] = await spotOf(card.getByText('রাশেদ'));
  const before = await card.boundingBox();
  await rest(page);
  await page.mouse.click(...(await spotOf(page.getByRole('button', { name: 'একটু পরে খবর' }))));
  await page.clock.runFor(1010);
  await expect.poll(async () => (await card.boundingBox())!.y).toBeGreaterThan(before!.y + 40);
  // Nobody presses before it is drawn, and a picture waits for that.
  await page.screenshot();
  // The spot where the second card stood now shows the first. This press comes too soon after the
  // shift and must open nothing, while the same press after a rest opens that card.
  await page.mouse.click(x, y);
  await page.waitForTimeout(100);
  await expect(message(page)).toHaveCount(0);
  await rest(page);
  await page.mouse.click(x, y);
  await expect(message(page)).toHaveText('মিতু খুলল');
});

test('the first of many cards that moved, of which the browser names the largest', async ({
  page,
}) => {
  await openStill(page);
  const news = page.getByRole('button', { name: 'একটু পরে খবর' });
  // Scrolled before the card is measured, so that finding the button's spot later need not move
  // the page again.
  await news.evaluate((button) => button.scrollIntoView());
  const card = cardsOn(page).first();
  const before = (await card.boundingBox())!;
  await rest(page);
  await page.mouse.click(...(await spotOf(news)));
  await page.clock.runFor(1010);
  await expect.poll(async () => (await card.boundingBox())!.y).toBeGreaterThan(before.y + 40);
  await page.screenshot();
  // There the second one stood.
  await page.mouse.click(before.x + 60, before.y + before.height + 30);
  await page.waitForTimeout(100);
  await expect(message(page)).toHaveCount(0);
});

test('what stood there counts each press, a button with other words does not', async ({ page }) => {
  await openStill(page);
  const more = await spotOf(page.getByRole('button', { name: 'একটা বেশি' }));
  // Both spots are taken in advance, because this button changes its words when pressed and could
  // not be found by the old name.
  const turn = await spotOf(page.getByRole('button', { name: 'চালু করুন' }));
  await rest(page);
  for (let time = 0; time < 4; time++) await page.mouse.click(...more);
  await expect(page.getByText('১৩ কপি')).toBeVisible();
  // The first press turns it on and changes its words, so the second must not count, or it would
  // be off again.
  await page.mouse.dblclick(...turn);
  await expect(page.getByText('চালু আছে')).toBeVisible();
  await rest(page);
  await page.mouse.click(...turn);
  await expect(page.getByText('চালু নেই')).toBeVisible();
});

test('a long press selects a card, and nothing else happens @core', async ({ page }) => {
  await openStill(page);
  const card = page.locator('[data-key=press-card]').first();
  const isChosen = (yes: boolean) =>
    expect(card).toHaveAttribute('aria-pressed', yes ? 'true' : 'false');
  const name = card.getByText('মিতু');
  const [x, y] = await spotOf(name);
  await rest(page);

  await page.mouse.move(x, y);
  await page.mouse.down();
  // The card is chosen while the button is still down, and the release must not undo that or open
  // the card. A right click and the menu key then each switch the choice once more.
  await page.clock.runFor(500);
  await isChosen(true);
  await page.mouse.up();
  await name.click({ button: 'right' });
  await isChosen(false);
  await card.press('ContextMenu');
  await isChosen(true);
  await expect(message(page)).toHaveCount(0);

  const line = await page.context().newCDPSession(page);
  // One finger for each y, at the x of the name. No y gives the empty list that a touchEnd needs.
  const touch = (type: string, ...ys: number[]) =>
    line.send('Input.dispatchTouchEvent', {
      type: type as 'touchStart',
      touchPoints: ys.map((y) => ({ x, y })),
    });
  await touch('touchStart', y);
  await page.clock.runFor(500);
  await isChosen(false);
  // Holding on for longer must not switch the choice a second time.
  await page.clock.runFor(300);
  await touch('touchEnd');
  // One that moves scrolls.
  await touch('touchStart', y);
  for (let way = 10; way <= 100; way += 10) await touch('touchMove', y - way);
  // Longer than the 500 ms that were enough above, so it is the movement that keeps the card from
  // being chosen.
  await page.clock.runFor(700);
  // A finger that leaves while it moves would fling the page, and the spots below still glide.
  await page.waitForTimeout(200);
  await touch('touchEnd');
  await isChosen(false);
  // A long press on text would normally mark a word, and none may be marked here.
  expect(await page.evaluate(() => String(getSelection()))).toBe('');
  await expect(message(page)).toHaveCount(0);

  // A button inside is pressed, however long.
  const [binX, binY] = await spotOf(card.getByRole('button', { name: 'বাদ দিন' }));
  await rest(page);
  await page.mouse.move(binX, binY);
  await page.mouse.down();
  await page.clock.runFor(700);
  await isChosen(false);
  await page.mouse.up();
  await expect(name).toHaveCount(0);
});
