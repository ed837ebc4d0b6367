/*
 * Draws on students' scripts as a teacher and checks that ink reaches the backend, lands in the
 * right place and is not lost. `draw` makes one stroke with the mouse, and the tests compare the
 * page with `world`, where strokes and holds are stored. Aborted routes stand for a dead line, and
 * a reload for a restart of the client. Saving runs in the background, so most such values are
 * polled and not read once.
 */
import type { Page } from '@playwright/test';
import {
  addChecking,
  addPages,
  addScript,
  addWrittenExam,
  expect,
  message,
  openAs,
  test,
} from './kelvano';

/** A short line on the page that is marked. */
async function draw(page: Page, y: number) {
  await expect(page.locator('.page-photo')).toBeVisible();
  const area = page.locator('.marker-area');
  // A trial click presses nothing, but waits until the area is visible, stands still and can
  // receive the pointer. The box measured next is then the one that the mouse meets.
  await area.click({ trial: true });
  const room = (await area.boundingBox())!;
  await page.mouse.move(room.x + 60, room.y + room.height * y);
  await page.mouse.down();
  // The steps send moves in between, as a real hand would, and not a single jump to the end.
  await page.mouse.move(room.x + 120, room.y + room.height * y, { steps: 5 });
  await page.mouse.up();
}

const begin = (page: Page) => page.getByRole('button', { name: 'খাতা দেখা শুরু করুন' }).click();

test('ink outlives a dead line and a restart, and back gives the script back @core', async ({
  page,
  backend: { world },
}) => {
  const exam = addWrittenExam(world, { title: 'রচনা' });
  addChecking(world, exam);
  // The submission times 1 and 2 put the first script ahead. The test relies on getting that one,
  // since it counts the strokes on its first photo.
  const scripts = [1, 2].map((student) =>
    addScript(world, exam, student, { pages: 2, status: 'SUBMITTED', submittedAt: student }),
  );
  const photo = world.scriptPages.find(({ scriptId }) => scriptId === scripts[0]!.id)!;
  // Reads the backend's own record at each call. A photo without annotations counts as zero.
  const lines = () => photo.annotations?.strokes.length ?? 0;
  await openAs(page, 'teacher', ['checker', { id: exam.id }]);
  await begin(page);

  // The last stroke before the client ends is on its way, or waits for the next start.
  await draw(page, 0.4);
  await page.reload();
  await expect.poll(lines).toBe(1);

  await begin(page);
  await page.route('**/checker/pages/**', (route) => route.abort());
  await draw(page, 0.6);
  // The reload has to wait for this sign that the stroke is kept as unsent, or the test would not
  // show what a restart does with it.
  await expect(page.locator('[data-key="page-chip-0"]')).toHaveAttribute('data-unsent');
  await page.reload();
  // The button shows that the client is up again. With the route still dead, the backend must hold
  // just the first stroke.
  await expect(page.getByRole('button', { name: 'খাতা দেখা শুরু করুন' })).toBeVisible();
  expect(lines()).toBe(1);
  await page.unroute('**/checker/pages/**');
  // The longer the line was dead, the longer the pause until the next try.
  await expect.poll(lines, 'without a tap').toBe(2);

  await begin(page);
  await expect(page.locator('.page-ink-pens path')).toHaveCount(2);
  // The checking was begun three times by now, yet there is one hold and not three.
  expect(world.holds).toHaveLength(1);
  await page.goBack();
  const isBack = () => expect(page.getByText('দেখার বাকি 2 টি খাতা')).toBeVisible();
  await isBack();
  // Going back releases the hold, so the script is free for others again.
  await expect.poll(() => world.holds.length).toBe(0);

  // Also where that gets through only after another restart.
  await begin(page);
  await expect.poll(() => world.holds.length).toBe(1);
  // The request that gives the script back now fails. The teacher still gets to the list at once,
  // while the hold stays in the backend through the restart and goes when the route is open again.
  await page.route('**/skip', (route) => route.abort());
  await page.goBack();
  await isBack();
  await page.reload();
  await isBack();
  expect(world.holds).toHaveLength(1);
  await page.unroute('**/skip');
  await expect.poll(() => world.holds.length).toBe(0);
});

test('strokes have nothing loaded anew until the script is left', async ({
  page,
  backend: { world },
}) => {
  const exam = addWrittenExam(world, { title: 'রচনা' });
  addChecking(world, exam, { by: 'ANSWER' });
  const script = addScript(world, exam, 1, { pages: 2, status: 'SUBMITTED', submittedAt: 1 });
  const photo = world.scriptPages.find(({ scriptId }) => scriptId === script.id)!;
  const asked: string[] = [];
  // Registered before the app opens, so the first loads are recorded too and can be recognised
  // when they are repeated.
  page.on('request', (request) => {
    const { pathname } = new URL(request.url());
    // After a longer pause the script itself is read once more before ink is saved.
    const isOther = !pathname.includes('/checker/submissions/');
    if (pathname.startsWith('/api/') && isOther) asked.push(`${request.method()} ${pathname}`);
  });
  await openAs(page, 'teacher', ['checker', { id: exam.id }]);
  const row = page.locator(`[data-key="script-row-${script.id}"]`);
  await expect(row).toBeVisible();
  await page.getByRole('button', { name: 'যেকোনো প্রশ্ন থেকে শুরু করুন' }).click();
  await expect(page.locator('.page-photo')).toBeVisible();
  await page.keyboard.press('p');
  // The script that was taken up has changed the list.
  const lists = () => asked.filter((request) => request.endsWith('/scripts')).length;
  // One load came with the page and one after the script was taken up. Without waiting for the
  // second, it could fall among the strokes and look like a reload caused by them.
  await expect.poll(lists).toBe(2);

  // A copy is needed because `asked` goes on growing. Its length later marks where the requests
  // made since then begin.
  const before = [...asked];
  for (const count of [1, 2, 3]) {
    // The heights are 0.4, 0.5 and 0.6. Each stroke is awaited in the backend before the next, so
    // that they are saved one by one and make exactly three PUT requests.
    await draw(page, 0.3 + count / 10);
    await expect.poll(() => photo.annotations?.strokes.length).toBe(count);
  }
  await page.locator('[data-key="page-chip-1"]').click();
  await expect(page.locator('[data-key="ink-status-saved"]')).toBeVisible();
  const since = asked.slice(before.length);
  expect(since.filter((request) => request.startsWith('PUT'))).toHaveLength(3);
  // What the home asks for once may come as late as this.
  expect(since.filter((request) => before.includes(request))).toEqual([]);
  await page.goBack();
  await expect(row).toContainText('১/২ পাতা দেখা');
});

test('a teacher who draws on photos that their student has taken back gets the new ones', async ({
  page,
  backend: { world },
}) => {
  const exam = addWrittenExam(world, { title: 'রচনা' });
  addChecking(world, exam);
  const script = addScript(world, exam, 1, { pages: 1, status: 'SUBMITTED', submittedAt: 1 });
  /** Takes back all photos of the script, once so many new ones are there. */
  const replace = (count: number) => {
    // The old photos are picked before the new ones are added, otherwise the filter below would
    // drop both.
    const old = world.scriptPages.filter(({ scriptId }) => scriptId === script.id);
    addPages(world, script, count);
    world.scriptPages = world.scriptPages.filter((photo) => !old.includes(photo));
  };
  await openAs(page, 'teacher', ['checker', { id: exam.id }]);
  await begin(page);
  await expect(page.locator('.page-photo')).toBeVisible();
  replace(2);
  // The client still shows a photo that the backend no longer has, so it is this stroke that
  // brings the change to light.
  await draw(page, 0.4);
  await expect(message(page)).toContainText('শিক্ষার্থী এর মধ্যে খাতার ছবি বদলেছেন');
  await expect(page.locator('[data-key="page-label"]')).toHaveText('পাতা ১ / ২');
  await draw(page, 0.5);
  // The two new photos were added last, so the second from the end is page one of two. A count of
  // one also shows that the stroke on the old photo was not carried over.
  await expect.poll(() => world.scriptPages.at(-2)!.annotations?.strokes.length).toBe(1);

  // This time no photo takes the place of the old ones, so there is nothing to move on to, and the
  // ink must not be reported as saved.
  replace(0);
  script.status = 'RETURNED';
  await draw(page, 0.6);
  await expect(page.getByText('এই ছবিটি আর নেই')).toBeVisible();
  await expect(page.locator('[data-key="ink-status-saved"]')).toHaveCount(0);
});

test('ink lies under the pointer, also after a press that has left the button of a lost photo', async ({
  page,
  backend: { world },
}) => {
  const exam = addWrittenExam(world, { title: 'রচনা' });
  addChecking(world, exam);
  const script = addScript(world, exam, 1, { pages: 1, status: 'SUBMITTED', submittedAt: 1 });
  await page.setViewportSize({ width: 1180, height: 820 });
  await page.route('**/kept-files/**', (route) => route.abort());
  await openAs(page, 'teacher', ['checker', { id: exam.id, sub: script.id }]);
  const again = page.getByRole('button', { name: 'ছবিটি আনা যায়নি — আবার চেষ্টা করুন।' });
  // The press begins on the button and ends in the corner of the window, which makes no click. The
  // area must not be left believing that a pointer is still down.
  await again.hover();
  await page.mouse.down();
  await page.mouse.move(5, 5);
  await page.mouse.up();
  await page.unroute('**/kept-files/**');
  await again.click();
  await expect(page.locator('.page-photo')).toBeVisible();
  // The tools beside the page take less room now.
  await page.setViewportSize({ width: 500, height: 820 });
  await draw(page, 0.4);
  const line = (await page.locator('.page-ink-pens path').boundingBox())!;
  const room = (await page.locator('.marker-area').boundingBox())!;
  // `draw` starts 60 pixels from the left edge of the area. If that edge is at 20, the line should
  // begin near 80, and the result is close to zero.
  expect(Math.abs(line.x - room.x - 60)).toBeLessThan(5);
});

test('after a script the list is where it was left', async ({ page, backend: { world } }) => {
  const exam = addWrittenExam(world, { title: 'রচনা' });
  addChecking(world, exam);
  const students = world.people.filter(({ isChecker, isAdmin }) => !isChecker && !isAdmin);
  const scripts = students
    .slice(0, 12)
    .map(({ id }) =>
      addScript(world, exam, id, { pages: 1, status: 'SUBMITTED', submittedAt: id }),
    );
  await openAs(page, 'teacher', ['checker', { id: exam.id }]);
  await page.getByRole('button', { name: 'বাকি', exact: true }).click();
  // With twelve scripts this is the eleventh, far enough down the list that a lost scroll position
  // would show.
  const row = page.locator(`[data-key="script-row-${scripts.at(-2)!.id}"]`);
  await row.scrollIntoViewIfNeeded();
  // Measured from the top of the window and rounded, so that fractions of a pixel do not count as
  // a move.
  const place = () => row.evaluate((element) => Math.round(element.getBoundingClientRect().top));
  const before = await place();
  await row.click();
  await expect(page.locator('.page-photo')).toBeVisible();
  await page.goBack();
  await expect(page.locator('.page-photo')).toBeHidden();
  // Polled, because the list may get its position back a little after the photo has gone.
  await expect.poll(place).toBe(before);

  // Also after one that the list's own page showed.
  await begin(page);
  await expect(page.locator('.page-photo')).toBeVisible();
  await page.goBack();
  await expect(page.locator('.page-photo')).toBeHidden();
  await expect(page.getByRole('button', { name: 'বাকি', exact: true })).toHaveAttribute(
    'aria-pressed',
    'true',
  );
});
