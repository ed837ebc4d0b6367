import type { BrowserContext, Page } from '@playwright/test';
import { acceptRules, stayAtExam } from './exam';
import { expect, open, signIn, test } from './kelvano';

const ROUNDS = 8;
const QUESTIONS = 30;
const isBattery = (round: number) => round % 3 === 0;

/** These answers are on the screen now, or on the disk. */
declare const tell: (where: 'screen' | 'disk', answers: string[]) => void;

/** Chooses an answer every few milliseconds, and tells of each as soon as it is seen, and kept. */
function answerQuickly() {
  const chosen = () =>
    [...document.querySelectorAll('.exam-card [aria-pressed=true]')].map(
      (button) => `${button.closest('article')!.ariaLabel}: ${button.textContent}`,
    );
  const { transaction } = IDBDatabase.prototype;
  IDBDatabase.prototype.transaction = function (...asked) {
    const change = transaction.apply(this, asked);
    // What is seen by now was written before: changes take effect in their order.
    const answers = chosen();
    change.addEventListener('complete', () => tell('disk', answers));
    return change;
  };
  new MutationObserver(() => tell('screen', chosen())).observe(document.body, {
    subtree: true,
    attributeFilter: ['aria-pressed'],
  });
  const answer = () => {
    const open = [...document.querySelectorAll('.exam-card [aria-pressed]:not([aria-disabled])')];
    (open[Math.floor(Math.random() * open.length)] as HTMLElement | undefined)?.click();
    setTimeout(answer, Math.random() * 120);
  };
  answer();
}

test('an exam that is killed at any moment loses no answer and gains no second', async ({
  backend,
  playwright,
  launchOptions,
}, info) => {
  const shown = new Set<string>();
  const kept = new Set<string>();
  const start = async () => {
    const context = await playwright.chromium.launchPersistentContext(info.outputPath('device'), {
      ...launchOptions,
      baseURL: backend.url,
      viewport: { width: 360, height: 740 },
    });
    await stayAtExam(context, 2);
    await context.exposeFunction('tell', (where: 'screen' | 'disk', answers: string[]) => {
      for (const answer of answers) (where === 'disk' ? kept : shown).add(answer);
    });
    return context;
  };

  /** A dead battery, a page that the system throws away, or a page that is closed. */
  const kill = async (round: number, context: BrowserContext, page: Page) => {
    if (isBattery(round)) {
      const ended = context.waitForEvent('close');
      const line = await context.newCDPSession(page);
      void line.send('Browser.crash').catch(() => {});
      await ended;
      // What was on its way to the disk goes with the battery.
      for (const answer of shown) if (!kept.has(answer)) shown.delete(answer);
      return start();
    }
    if (round % 3 === 1) {
      const line = await context.newCDPSession(page);
      void line.send('Page.crash').catch(() => {});
      await page.waitForEvent('crash');
    }
    await page.close();
    return context;
  };

  let context = await start();
  for (let round = 0; round <= ROUNDS; round++) {
    const page = await context.newPage();
    await open(page);
    const login = page.getByRole('button', { name: 'লগইন করুন', exact: true });
    const rules = page.getByText('পরীক্ষার নিয়ম', { exact: true });
    await expect(login.or(rules)).toBeVisible();
    if (await login.isVisible()) await signIn(page, 'student');
    await acceptRules(page);

    const cards = page.locator('.exam-card:has([aria-pressed])');
    await expect(cards).toHaveCount(QUESTIONS);
    const chosen = await page
      .locator('.exam-card [aria-pressed=true]')
      .evaluateAll((buttons) =>
        buttons.map((button) => `${button.closest('article')!.ariaLabel}: ${button.textContent}`),
      );
    expect([...shown].filter((answer) => !chosen.includes(answer))).toEqual([]);
    // The disk may have had more than it could tell of.
    for (const answer of chosen) shown.add(answer);

    const { endsAt } = backend.world.attempts.at(-1)!;
    const gained = async () => {
      const now = Date.now();
      const [minutes, seconds] = (await page.getByRole('timer').innerText()).split(':').map(Number);
      return now + (minutes! * 60 + seconds!) * 1000 - endsAt;
    };
    await expect.poll(gained).toBeLessThan(1000);

    const before = kept.size;
    await page.evaluate(answerQuickly);
    // The last answers of all may be seen only after their change has begun, and no other tells of them.
    const isEnough = () => kept.size >= before + 4 || shown.size >= QUESTIONS;
    if (isBattery(round)) await expect.poll(isEnough).toBe(true);
    await page.waitForTimeout(Math.random() * 150);
    context = await kill(round, context, page);
  }
  expect(shown.size).toBeGreaterThan(ROUNDS);
  await context.close();
});
