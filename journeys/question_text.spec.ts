/*
 * Checks in a browser how formulas in question texts are laid out, tapped and replaced by plain
 * text. Each test starts on the page that its fixture hands over and presses a button there to
 * bring up a sample. Two helpers measure what is drawn: one lists the lines that a formula
 * overflows, the other gives the height of the line around one very wide formula.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './gallery';
import { message } from './kelvano';

/**
 * The name has to match whole, or 'ব্যাখ্যা' would also find the button 'লম্বা ব্যাখ্যা'.
 */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

/** Lines that a formula sticks out of. Small letters are rounded to whole pixels here. */
const tooWide = (page: Page) =>
  page.locator('.formula').evaluateAll((formulas) =>
    formulas
      .map((formula) => formula.closest('div')!)
      .filter((line) => line.scrollWidth > line.clientWidth * 1.06)
      .map((line) => line.textContent),
  );

/** An option that is nothing but a formula, too wide for a phone. */
const WIDE = /^\(\(a\+b\+c/;
const height = async (page: Page) =>
  (await page.getByRole('math', { name: WIDE }).locator('..').boundingBox())!.height;

test('a wide formula shrinks to its line, and grows with it up to its size @core', async ({
  page,
}) => {
  // Listening starts before the first formula is drawn, so an error in any of the three layouts
  // shows up in the last check.
  const errors: string[] = [];
  page.on('pageerror', (error) => errors.push(error.message));
  await page.setViewportSize({ width: 1280, height: 800 });
  await press(page, 'কঠিন প্রশ্ন');
  const full = await height(page);
  expect(await tooWide(page)).toEqual([]);

  await page.setViewportSize({ width: 360, height: 740 });
  // The formula may follow the new width a little later, so its height is polled. A line that was
  // 50 pixels high has to come below 40.
  await expect.poll(() => height(page)).toBeLessThan(full * 0.8);
  expect(await tooWide(page)).toEqual([]);

  await page.setViewportSize({ width: 1280, height: 800 });
  await expect.poll(() => height(page)).toBeCloseTo(full, 1);
  expect(errors).toEqual([]);
});

test('a tap on a formula chooses its option', async ({ page }) => {
  await press(page, 'কঠিন প্রশ্ন');
  await page.getByRole('button').getByRole('math', { name: '(5±√(5^2-4×6))/(2)' }).click();
  await expect(message(page)).toHaveText('বেছে নেওয়া হলো');
});

test('what cannot be drawn is text, and never a link or a picture', async ({ page }) => {
  await press(page, 'কঠিন প্রশ্ন');
  await expect(page.getByText('ভাঙা সূত্র: 12, x^2^3, x, 50%,')).toBeVisible();
  await expect(page.getByText('<b>HTML</b> &amp; <img src=x onerror=alert(1)>')).toBeVisible();
  await expect(page.locator('a, img')).toHaveCount(0);

  const own = page.getByLabel('নিজে লিখুন');
  // The brace before the 8 is not closed, so the digits stay text, 98, until the next input closes
  // it.
  await own.fill('এক $\\frac{9}{8$');
  await expect(page.getByText('এক 98')).toBeVisible();
  await own.fill('এক $\\frac{9}{8}$');
  await expect(page.getByRole('math', { name: '(9)/(8)' })).toBeVisible();
});

test('without the formula library people read plain text, until it comes', async ({ page }) => {
  await page.route('**/formula_library*.js', (route) => route.abort());
  await press(page, 'কঠিন প্রশ্ন');
  await expect(page.getByText('যদি x^2-5x+6=0 হয়, তবে x এর মান কত?')).toBeVisible();
  await page.unroute('**/formula_library*.js');
  // Nothing reloads the page or presses again here: the text on screen has to turn into formulas
  // by itself.
  await expect(page.getByRole('math', { name: 'x^2-5x+6=0' })).toBeVisible();
  await expect(page.getByRole('math', { name: WIDE })).toBeAttached();
  await expect.poll(() => tooWide(page)).toEqual([]);
});

test('a long explanation comes whole and in order', async ({ page }) => {
  await press(page, 'লম্বা ব্যাখ্যা');
  await press(page, 'ব্যাখ্যা');
  const lines = page.getByText(/^ধাপ/);
  await expect(lines).toHaveCount(40);
  const steps = await lines.allTextContents();
  // Comparing the whole list finds a lost step as well as two that changed places. Index 0 stands
  // for 'ধাপ ১', in Bengali digits.
  expect(steps.map((step) => step.split(':')[0])).toEqual(
    Array.from({ length: 40 }, (_, at) => `ধাপ ${(at + 1).toLocaleString('bn-BD')}`),
  );
});
