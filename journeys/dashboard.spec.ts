/*
 * Checks what the home shows and when: exams first, slides and progress around them, and how it
 * recovers from failed or old answers. The order of arrival is steered with `holdBack`, whose
 * returned function lets the held requests be answered, and the passing of time with the page's
 * clock. The people, exams and promos in `backend.world` are changed in place, before opening or
 * while the student is elsewhere. Waits for responses, popups and the like are set up before the
 * step that causes them.
 */
import type { Page } from '@playwright/test';
import { acceptRules } from './exam';
import { addExam, aMoment, expect, holdBack, home, message, openAs, test } from './kelvano';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const slide = (page: Page) => page.getByText('সাপ্তাহিক মডেল টেস্ট');

/** Opens the home with its slides: what comes much later than the exams is left for the next time. */
async function openWithSlides(page: Page, who: 'student' | 'second student'): Promise<void> {
  // The exams wait until promos and courses have come, so the slides can't be the late ones.
  const answer = await holdBack(page, '/exam-events/hub');
  // Both waits start before the page opens; started afterwards, they could miss a quick response
  // and hang.
  const above = [/\/promos$/, /\/courses$/].map((path) => page.waitForResponse(path));
  await openAs(page, who);
  await Promise.all(above);
  answer();
}

for (const width of [390, 1280]) {
  const mark = width === 1280 ? ' @core' : '';
  test(`${width} px: what can be taken now is there first, and stays in its place${mark}`, async ({
    page,
  }) => {
    await page.setViewportSize({ width, height: 800 });
    // All but the exams is held back, so the button has to appear without help from the other
    // parts.
    const answer = await holdBack(
      page,
      ...['/promos', '/courses', '/attempts', '/streak', '/categories'],
    );
    const promos = page.waitForResponse(/\/promos$/);
    await openAs(page, 'student');
    const start = button(page, 'পরীক্ষা দিন');
    await expect(start).toBeVisible();
    // Measured while the rest is still missing. The comparison at the end covers position and
    // size, so a part that pushes the button down when it arrives fails the test.
    const place = await start.boundingBox();
    await expect(page.getByText('আপনার অগ্রগতি')).toBeHidden();
    answer();
    await promos;
    await expect(page.getByText('গড় সঠিকতা')).toBeVisible();
    await expect(page.getByText('আপনার কোর্স')).toBeVisible();
    expect(await start.boundingBox()).toEqual(place);
  });
}

test.describe('on a small phone', () => {
  test.use({ viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true });

  test('the exam can be taken at once, and nothing lies over its button', async ({ page }) => {
    await openAs(page, 'student');
    await expect(page.getByText('সমস্যা হলে এখানে লিখুন, আমরা উত্তর দেব।')).toBeVisible();
    await expect(button(page, 'পরীক্ষা দিন')).toBeInViewport({ ratio: 1 });
    // A trial tap makes all checks of a real one, also that nothing else would receive it, but
    // doesn't press.
    await button(page, 'পরীক্ষা দিন').tap({ trial: true });
    // With their prices, when one has scrolled by as much as the phone shows.
    const plans = page.locator('.plan-tile-price').first();
    const { y, height } = (await plans.boundingBox())!;
    // The box is measured from the top of the screen. A price that ends at 1200 passes: after
    // scrolling by 640 it ends at 560, within the 640 pixels shown.
    expect(y + height).toBeLessThan(2 * 640);
  });
});

test('a new student is invited, and finds the result where the exam was', async ({
  page,
  backend,
}) => {
  const { world } = backend;
  world.exams.length = 0;
  world.attempts.length = 0;
  addExam(world);
  // The slides are answered only after the home has been seen without them, so they miss this
  // visit.
  const answer = await holdBack(page, '/promos');
  await openAs(page, 'student');
  await expect(page.getByText('শুরু করব কীভাবে?')).toBeVisible();
  await expect(slide(page)).toBeHidden();
  answer();
  await button(page, 'পরীক্ষা দিন').click();
  await acceptRules(page);
  await page.getByRole('button', { name: /^জমা দিন/ }).click();
  // The first button just asks; the exam is handed in by the one of the dialog.
  await page.getByRole('dialog').getByRole('button', { name: 'জমা দিন', exact: true }).click();
  await expect(page.getByRole('heading', { name: 'ফলাফল', exact: true })).toBeVisible();
  await page.getByLabel('ফিরে যান').last().click();
  await expect(button(page, 'ফলাফল দেখুন')).toBeVisible();
  // The whole text has to match, label and digit together: one exam handed in makes a streak of
  // one day.
  await expect(page.locator('.k-figure', { hasText: 'টানা দিন' })).toHaveText('টানা দিন১');
  // Too late for the first time, it comes now.
  await expect(slide(page)).toBeVisible();
});

test('without its requests it says so, and still leads on', async ({ page }) => {
  // The pattern is open at its end, so `/api/exam-events/hub` fails too, while `/api/courses` is
  // still answered.
  const requests = /\/api\/(promos|exam-events|attempts|streak|categories)/;
  await page.route(requests, (route) => route.abort());
  await openAs(page, 'student');
  await expect(page.getByText('সার্ভারে সংযোগ করা যায়নি — ইন্টারনেট দেখুন')).toBeVisible();
  await expect(button(page, 'সব পরীক্ষা')).toBeVisible();
  await expect(page.getByText('আপনার অগ্রগতি')).toBeHidden();
  // Lifted before the retry, which would otherwise fail like the first attempt.
  await page.unroute(requests);
  await button(page, 'আবার চেষ্টা').click();
  await expect(button(page, 'পরীক্ষা দিন')).toBeVisible();
  await expect(page.getByText('আপনার অগ্রগতি')).toBeVisible();
});

test('the track one prepares for is a tap away, unless it is locked', async ({ page, backend }) => {
  const { people, tracks } = backend.world;
  people[0]!.targetTrackId = 4;
  await openAs(page, 'student');
  const track = button(page, 'বিসিএস লিখিত');
  await expect(track.locator('.lucide-lock')).toBeVisible();
  await track.click();
  await expect(message(page)).toHaveText('বিসিএস লিখিত — গোছানোর কাজ চলছে, শীঘ্রই খুলে দেওয়া হবে');
  // Index 3 holds the track chosen above by its id, 4. The open page doesn't know of the change
  // until it is reloaded.
  tracks[3]!.isLocked = false;
  await page.reload();
  await track.click();
  await expect(page.getByRole('heading', { name: 'বিসিএস লিখিত', exact: true })).toBeVisible();
});

test('slides take turns while somebody looks; a product knows its buyer', async ({
  page,
  backend,
}) => {
  const { people, promos } = backend.world;
  // The ampersand tests the encoding: put into the address as it is, it would end the name after
  // 'রিতা'.
  people[0]!.name = 'রিতা & মিতা';
  const product = promos.find(({ placement }) => placement === 'product')!;
  // The address leads back to the test's own server, so the popup needs no outside page.
  product.checkoutUrl = `${backend.url}/app/icon.svg?name={name}&phone={phone}`;
  // Installed before the page opens, so that the timer of the slides follows `runFor`.
  await page.clock.install();
  await openWithSlides(page, 'student');
  const second = button(page, 'পরীক্ষার আগের রাতে কী পড়বেন');
  await expect(slide(page)).toBeInViewport();
  await expect(second).not.toBeInViewport();
  await page.clock.runFor(5000);
  await expect(second).toBeInViewport({ ratio: 0.9 });
  await page.getByLabel('মেনু').click();
  // Longer than the 5000 ms that brought the second slide, yet it stays, because the open menu
  // covers the slides.
  await page.clock.runFor(6000);
  await expect(second).toBeInViewport({ ratio: 0.9 });
  await page.keyboard.press('Escape');

  const opened = page.waitForEvent('popup');
  await page.getByRole('button', { name: product.title }).click();
  const { searchParams } = new URL((await opened).url());
  expect([...searchParams.values()]).toEqual(['রিতা & মিতা', people[0]!.mobile]);
  // Polled, since the click may be counted a little after the popup has opened.
  await expect.poll(() => product.clickCount).toBe(1);
});

test('who goes through the slides with the keys sees where they are, until the slide has gone', async ({
  page,
  backend,
}) => {
  await openWithSlides(page, 'second student');
  const offer = page.getByRole('button', { name: 'কোর্সটি দেখুন' }).first();
  const slides = page.locator('.carousel');
  // Leaves the home by `open`, lets `meanwhile` change things while the courses are shown, and
  // comes back by the browser's history.
  const visit = async (open: () => Promise<void>, meanwhile = async () => {}) => {
    await open();
    await expect(page.getByRole('heading', { name: 'কোর্স', exact: true })).toBeVisible();
    await meanwhile();
    await aMoment(page);
    await page.goBack();
    await expect(home(page)).toBeVisible();
  };
  await visit(() => offer.click());
  await expect(offer).toBeFocused();
  // After a mouse click the focus returns without a visible outline; a key, even Shift alone,
  // brings it out.
  await expect(slides).toHaveCSS('outline-style', 'none');
  await page.keyboard.press('Shift');
  await expect(slides).toHaveCSS('outline-style', 'solid');
  await visit(
    () => page.keyboard.press('Enter'),
    async () => {
      for (const course of backend.world.courses) course.isActive = false;
      // Who is back within a minute finds the home as it was.
      await page.evaluate(() => {
        // The old function is kept first, or the new one would call itself. Only `Date.now` jumps
        // ahead; timers go on at their pace.
        const now = Date.now;
        Date.now = () => now() + 60_000;
      });
    },
  );
  await expect(offer).toBeHidden();
  // With the offer gone, no outline may stay around slides that no longer hold the focus.
  await expect(slides).toHaveCSS('outline-style', 'none');
});

test('who comes to it later finds the exams as they are then', async ({ page, backend }) => {
  const { world } = backend;
  world.exams.length = 0;
  const exam = addExam(world);
  await openAs(page, 'student');
  await page.getByRole('navigation').getByRole('button', { name: 'প্রোফাইল' }).click();
  await page.clock.install();
  // The client starts again at the profile, now with the installed clock.
  await page.reload();
  await expect(page.getByLabel('নাম', { exact: true })).toBeVisible();
  // Just over the minute within which the home is left as it was.
  await page.clock.runFor(61_000);
  exam.title = 'আজকের নতুন পরীক্ষা';
  await home(page).click();
  await expect(page.getByRole('heading', { name: exam.title })).toBeVisible();
});

test('after a long absence its parts are asked for once', async ({ page }) => {
  await page.clock.install();
  await openAs(page, 'student');
  await button(page, 'পরীক্ষা দিন').click();
  await page.getByRole('dialog').getByText('ফিরে যান').click();
  await page.clock.runFor(61_000);
  const asked: string[] = [];
  // Listens only from here on, so what the first opening asked for isn't counted.
  page.on('request', (request) => asked.push(new URL(request.url()).pathname));
  await button(page, 'বের হয়ে যান').click();
  await expect(home(page)).toBeVisible();
  // Waiting for the categories makes sure that the home has begun to refresh before the requests
  // for exams are counted.
  await expect.poll(() => asked).toContain('/api/categories');
  expect(asked.filter((path) => path === '/api/exam-events/hub')).toHaveLength(1);
});
