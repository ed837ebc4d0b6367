/*
 * Runs a browser through the console's lists while answers are slow, hang, fail or arrive late,
 * and checks that each row tells the truth about its own change. The first two tests also compare
 * the rows with the backend's `world`, so a page that merely looks right does not pass. Answers
 * are disturbed by a delaying route, by a fault queued for a coming request, or by a hold that
 * lasts until the returned function is called. Each has to be in place before the press whose
 * request it is to meet.
 */
import type { Locator, Page } from '@playwright/test';
import { openDesk } from '../desks';
import { expect, holdBack, openAs, test, upToDate } from '../kelvano';

const rowsOf = (page: Page) => page.locator('[data-key^="document-"]');
const hide = (row: Locator) => row.getByRole('button', { name: 'লুকান' });

// All rows are in sight.
test.use({ viewport: { width: 1280, height: 1400 } });

/** As a hand does: a press that isn't taken is not made again. */
async function pressOnce(button: Locator): Promise<void> {
  // A raw mouse click does not wait for the button to be enabled and does not scroll to it, as
  // `locator.click()` would. The row must therefore already be in the viewport. A box at x 100
  // with width 40 is pressed at 120.
  const { x, y, width, height } = (await button.boundingBox())!;
  await button.page().mouse.click(x + width / 2, y + height / 2);
}

test('who hides one document a second finds all of them hidden, on a slow line', async ({
  page,
  backend: { world },
}) => {
  await openDesk(page, 'ডকুমেন্টস');
  await expect(rowsOf(page).nth(5)).toBeVisible();
  // Installed only once six rows are visible, so the first load runs at full speed and every later
  // API call waits 600 ms.
  await page.route('**/api/**', async (route) => {
    await new Promise((done) => setTimeout(done, 600));
    // A request may be gone when its delay ends, for instance because the page has closed. That
    // rejection must not fail the test.
    await route.continue().catch(() => {});
  });
  await page.waitForTimeout(1000);
  const rows = await rowsOf(page).all();
  // The keys are read before the first press, because locators from `all()` go by position and
  // would point elsewhere if the list changed order. `document-12` gives the string `12`.
  const ids = await Promise.all(
    rows.slice(0, 6).map(async (row) => (await row.getAttribute('data-key'))!.split('-')[1]),
  );
  for (const id of ids) {
    await pressOnce(hide(page.locator(`[data-key="document-${id}"]`)));
    // One second outlasts a single delayed call, but not a change followed by a reload of the list
    // (600 + 600 = 1200 ms). The next press can therefore fall in the middle of the previous row's
    // work.
    await page.waitForTimeout(1000);
  }
  await upToDate(page);
  const hidden = world.documents.filter(({ id }) => ids.includes(String(id)));
  // Comparing whole arrays also catches a document that is absent from `world`, since `hidden`
  // would then be shorter than `ids`.
  expect(hidden.map(({ isVisible }) => isVisible)).toEqual(ids.map(() => false));
  await expect(rowsOf(page).filter({ hasText: 'লুকানো' })).toHaveCount(ids.length);
});

test('a change whose answer hangs holds its own row and nothing else', async ({
  page,
  backend: { world, faults },
}) => {
  await openDesk(page, 'ডকুমেন্টস');
  await expect(rowsOf(page).first()).toBeVisible();
  const [first, second] = await rowsOf(page).all();
  // These two are taken to be the first two rows, so the list has to show the visible documents in
  // the order of `world`.
  const [held, free] = world.documents.filter(({ isVisible }) => isVisible);
  faults.next(/^PUT .admin.documents/, { stallMs: Infinity });
  await hide(first!).click();
  await expect(first!.getByRole('button', { name: 'মুছুন' })).toHaveAttribute(
    'aria-disabled',
    'true',
  );
  await pressOnce(hide(second!));
  await expect(second!).toContainText('লুকানো');
  await expect(first!).not.toContainText('লুকানো');
  // The hanging change has not reached the store, while the second one has, although it was
  // pressed later.
  expect([held!.isVisible, free!.isVisible]).toEqual([true, false]);
  await page.getByRole('button', { name: 'নতুন ডকুমেন্ট' }).click();
  await expect(page.getByRole('dialog')).toBeVisible();
});

test('a list that comes late does not pass for the newest, which has failed', async ({
  page,
  backend: { faults },
}) => {
  await openDesk(page, 'ডকুমেন্টস');
  await expect(rowsOf(page).first()).toBeVisible();
  await upToDate(page);
  const letGo = await holdBack(page, 'GET /admin/documents');
  // The wait is registered before the click, or a quick request could pass unnoticed.
  const asked = page.waitForRequest('**/admin/documents');
  await hide(rowsOf(page).nth(0)).click();
  // Kept as a promise: awaiting it here would never end, because the answer is held until `letGo`
  // runs.
  const late = (await asked).response();
  faults.next('GET /admin/documents', { status: 500 });
  await hide(rowsOf(page).nth(1)).click();
  const isOld = page.getByText('নিচে আগের তথ্য');
  await expect(isOld).toBeVisible();
  letGo();
  await late;
  // The old list has now arrived in full. The notice about older data must survive it, since the
  // newer request was the one that failed.
  await upToDate(page);
  await expect(isOld).toBeVisible();
});

test('a plan that is gone, and teachers that are chosen together, wait for their new state', async ({
  page,
}) => {
  const waits = (name: string) =>
    expect(page.getByRole('button', { name }).first()).toHaveAttribute('aria-disabled', 'true');
  await openDesk(page, 'প্ল্যান');
  let letGo = await holdBack(page, 'GET /admin/plans');
  await page.getByRole('button', { name: 'মুছুন' }).first().click();
  await page.getByRole('dialog').getByRole('button', { name: 'মুছুন' }).click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await page.waitForTimeout(1000);
  // The dialog has closed, but the list without the plan is still held back, so the delete button
  // must stay disabled until then.
  await waits('মুছুন');
  letGo();

  await openAs(page, 'administrator', ['admin.course', { id: 4 }]);
  await upToDate(page);
  letGo = await holdBack(page, 'GET /admin/courses/4/checkers');
  await page.getByRole('button', { name: 'মাহবুব আলম' }).click();
  await page.waitForTimeout(1000);
  // A different teacher from the one pressed: they are saved as one choice, so all of it waits,
  // not just the pressed button.
  await waits('শাহানা পারভীন');
  letGo();
  await expect(page.getByRole('button', { name: 'মাহবুব আলম' })).toHaveAttribute(
    'aria-pressed',
    'true',
  );
});
