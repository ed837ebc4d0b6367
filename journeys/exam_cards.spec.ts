/*
 * Measures and steers the cards and the palette of an exam in a window as small as a phone. The
 * early tests compare positions on the screen, where 120 questions make the way long enough to
 * matter; the next ones follow focus and pressed options. The last ones wait for an exam that has
 * not begun, from the home and from each place in LISTS, and move the page's clock past its start.
 */
import type { Locator, Page } from '@playwright/test';
import { choose, question, sitExam } from './exam';
import {
  addExam,
  addFormulaExam,
  DEMO_COURSES,
  expect,
  open,
  openAs,
  type Spot,
  test,
} from './kelvano';

test.use({ viewport: { width: 360, height: 740 } });

/**
 * The number has to end at a comma or at the end of the name, or 1 would also find 10 and 120.
 */
const cell = (page: Page, number: number) =>
  page.getByRole('toolbar').getByRole('button', { name: new RegExp(`^প্রশ্ন ${number}(,|$)`) });

const top = async (of: Locator) => (await of.boundingBox())!.y;

test('a number in the palette leads to its question, however far @core', async ({
  page,
  backend,
}) => {
  await sitExam(page, addFormulaExam(backend.world, 120).id);
  const palette = page.getByRole('toolbar');
  const { y, height } = (await palette.boundingBox())!;
  // A question comes to rest below the palette, at 8% of the height that is left. If the palette
  // ended at 140, that would be 140 + 600 * 0.08 = 188. The 740 is the height of the viewport
  // above and has to change with it.
  const rest = y + height + (740 - y - height) * 0.08;
  for (const number of [110, 3, 64]) {
    await cell(page, number).click();
    await expect(question(page, number).locator('.exam-rows > button')).toHaveCount(4);
    // The scrolling takes time, so the place is asked for until it fits. A precision of -0.5
    // allows 10 ** 0.5 / 2, about 1.6 px, to either side.
    await expect.poll(() => top(question(page, number))).toBeCloseTo(rest, -0.5);
  }
});

test('the palette follows the question in view, and a mouse reaches every number', async ({
  page,
  backend,
}) => {
  await sitExam(page, addFormulaExam(backend.world, 120).id);
  await question(page, 54).scrollIntoViewIfNeeded();
  await expect(cell(page, 54)).toBeInViewport({ ratio: 1 });
  const before = await top(question(page, 54));
  // The wheel turns what lies under the mouse. Only the palette may move, so the question has to
  // stand exactly where it was.
  await page.getByRole('toolbar').hover();
  await page.mouse.wheel(0, 4000);
  await expect(cell(page, 120)).toBeInViewport({ ratio: 1 });
  expect(await top(question(page, 54))).toBe(before);
});

test('a wide formula shrinks to its option', async ({ page, backend }) => {
  const exam = addFormulaExam(backend.world, 1);
  // The question just added is the last in the world. It has to be changed before the exam is
  // opened.
  backend.world.questions.at(-1)!.options[0]!.text = `$${'a+b+'.repeat(12)}c$`;
  await sitExam(page, exam.id);
  const option = question(page, 1).locator('.exam-rows > button').first();
  const right = async (of: Locator) => {
    const { x, width } = (await of.boundingBox())!;
    return x + width;
  };
  const edge = await right(option);
  // The formula may shrink only after it is drawn, so its edge is measured until it fits.
  await expect.poll(() => right(option.getByRole('math'))).toBeLessThan(edge);
});

test('keys reach everything, and keep their place', async ({ page, backend }) => {
  await sitExam(page, addExam(backend.world).id);
  await cell(page, 1).focus();
  // Four steps from number 1 lead to number 5.
  for (let number = 1; number < 5; number++) await page.keyboard.press('ArrowRight');
  await page.keyboard.press('Enter');
  // From the palette the next step is into the question that it led to.
  const options = question(page, 5).locator('.exam-rows > button');
  await expect(options).toHaveCount(4);
  await page.keyboard.press('Tab');
  await expect(options.first()).toBeFocused();
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await expect(options.nth(1)).toHaveAttribute('aria-pressed', 'true');
  await expect(options.nth(1)).toBeFocused();
});

test('the first choice is final, with or without the options’ texts', async ({ page, backend }) => {
  await sitExam(page, addExam(backend.world, { parts: [{ subject: 'বাংলা', count: 2 }] }).id);
  await choose(page, 1, 3);
  // The choice is already made, so the option may count as disabled. Without force the click could
  // wait for it in vain.
  await question(page, 1).locator('.exam-rows > button').first().click({ force: true });
  await expect(question(page, 1)).toContainText('উত্তর চূড়ান্ত হয়েছে');
  await page.getByRole('button', { name: 'OMR ভিউ' }).click();
  // Without the texts an option shows its letter, and গ is the third, as chosen above.
  await expect(question(page, 1).getByRole('button', { pressed: true })).toHaveText('গ');
  await choose(page, 2, 2);
  await page.getByRole('button', { name: 'কার্ড ভিউ' }).click();
  const pressed = question(page, 2).locator('.exam-rows > button');
  await expect(pressed.nth(1)).toHaveAttribute('aria-pressed', 'true');
});

/**
 * null stands for the link, which is opened by its address. The home has undefined instead and is
 * opened without a spot.
 */
const LISTS: [where: string, spot: Spot | null][] = [
  ['its link', null],
  ['its course', ['course', { id: DEMO_COURSES.bcs }]],
  ['the hub of its track', ['trackhub', { track: 3, title: 'বিসিএস' }]],
  ['the hub of its kind', ['typehub', { scope: {}, title: 'মডেল টেস্ট' }]],
  ['the start of all exams', ['examhome']],
  ['the list of all exams', ['examlist']],
  ['the list of its kind', ['browse', { type: 'FULL_MODEL', title: 'মডেল টেস্ট' }]],
];

for (const [where, spot] of [['the home', undefined] as const, ...LISTS]) {
  test(`an exam opens for those who wait at ${where}`, async ({ page, backend: { world } }) => {
    const startsAt = Date.now() + 600_000;
    // With no other exam in the world, the buttons below can only belong to this one.
    world.exams.length = 0;
    const exam = addExam(world, {
      accessMode: 'PUBLIC',
      courseId: DEMO_COURSES.bcs,
      trackId: 3,
      type: 'FULL_MODEL',
      startsAt,
    });
    await page.clock.install();
    if (spot === null) await open(page, `/app/?exam=${exam.id}`);
    else await openAs(page, 'student', ...(spot ? [spot] : []));
    const soon = page.getByRole('button', { name: 'শীঘ্রই শুরু হবে' }).filter({ visible: true });
    await expect(soon).toBeDisabled();
    // The start is moved in the world by the real clock, which the test itself still has. The
    // page's clock jumps 11 minutes, past the 10 that it was told to wait.
    exam.startsAt = Date.now() - 1000;
    await page.clock.fastForward('11:00');
    await expect(soon).toBeHidden();
    await expect(page.getByRole('button', { name: /পরীক্ষা|অংশ নিন/ }).first()).toBeEnabled();
  });
}
