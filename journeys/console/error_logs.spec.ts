/*
 * Checks the administrator's error log: reports of one kind are gathered into one card, which can
 * be marked as mended with a note and opened again. Reports go straight to the backend over HTTP,
 * while the marking is done on the page. The first test starts from an empty log so that its
 * counts are exact, and the second works on an error that is already there.
 */
import type { Page } from '@playwright/test';
import { openDesk } from '../desks';
import { expect, message, slowLine, test } from '../kelvano';

/**
 * Names are matched whole, because a loose match goes by substring and short names such as the one
 * for the app also occur in longer texts.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

test('what fails on a phone is counted by its kind, mended, and open again when it comes back', async ({
  page,
  backend: { url, world, faults },
}) => {
  // Emptied in place, so that the backend goes on using the same array.
  world.errorKinds.length = 0;
  // Reports from different calls differ just in the exam's number, in the message and in the
  // crumbs. They must still count as one kind.
  const fail = (exam: number) =>
    fetch(`${url}/api/client-errors`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({
        type: 'ReactError',
        message: `exam ${exam} has <b>no</b> title`,
        context: {
          route: 'exam',
          build: '41',
          crumbs: ['→ home', `→ exam ${exam}`],
          stack: 'at A',
        },
      }),
    });
  await fail(1);
  await fail(2);
  await openDesk(page, 'ত্রুটির খাতা');
  const tab = page.locator('[data-key="admin-sub-22"]');
  const card = page.locator('[data-key^="error-"]');
  await expect(card).toHaveCount(1);
  // The card counts both reports and keeps the first message. The tags must appear as typed, which
  // shows that the message is put in as text and not as markup.
  await expect(card).toContainText('অ্যাপReactError×2exam 1 has <b>no</b> title');
  // The tab counts open kinds and not reports, so two reports make 1.
  await expect(tab).toHaveText('ত্রুটির খাতা1');
  await card.getByRole('button').first().click();
  await expect(card).toContainText('পর্দা: exam · বিল্ড: 41');
  // The crumbs come from the latest report, unlike the message, which is that of exam 1.
  await expect(card).toContainText('→ exam 2');

  // What the server itself fails at would be reported too: these are refusals. The note outlives a failure and its dialog.
  const note = page.getByRole('dialog').getByRole('textbox');
  const path = `/admin/error-logs/${world.errorKinds[0]!.id}/resolve`;
  faults.next(path, { status: 409, reply: { message: 'সার্ভার ব্যস্ত।' } });
  await button(page, 'সমাধান হয়েছে').click();
  await expect(note).toBeFocused();
  await note.fill('শিরোনাম দেওয়া হয়েছে');
  await button(page, 'সমাধান-চিহ্ন দিন').click();
  await expect(message(page)).toHaveText('সার্ভার ব্যস্ত।');
  await button(page, 'বাতিল').click();
  await button(page, 'সমাধান হয়েছে').click();
  await expect(note).toHaveValue('শিরোনাম দেওয়া হয়েছে');
  await button(page, 'সমাধান-চিহ্ন দিন').click();
  await expect(page.getByText('কোনো ত্রুটি নেই — সব ঠিক আছে।')).toBeVisible();
  await expect(tab).toHaveText('ত্রুটির খাতা');

  // This switches off the filter for open errors, without which the mended card would stay out of
  // sight.
  await button(page, 'শুধু অমীমাংসিত').click();
  await card.getByRole('button').first().click();
  await expect(card).toContainText('📝 শিরোনাম দেওয়া হয়েছে');
  await button(page, 'আবার খুলুন').click();
  await expect(button(page, 'সমাধান হয়েছে')).toBeVisible();

  await fail(3);
  // The list fails once for the other source. Trying again must ask for that same source, which
  // has no errors here.
  faults.next('GET /admin/error-logs', { status: 409 });
  await button(page, 'সার্ভার').click();
  await button(page, 'আবার চেষ্টা').click();
  await expect(page.getByText('কোনো ত্রুটি নেই — সব ঠিক আছে।')).toBeVisible();
  await button(page, 'অ্যাপ').click();
  // The count runs on through mending and opening again: 2 + 1 = 3.
  await expect(card).toContainText('×3');
});

test('an error, mended over a slow line and opened again at once, is told as it is', async ({
  page,
  backend: { world },
}) => {
  await openDesk(page, 'ত্রুটির খাতা');
  // With the filter on, the card would leave the list once mended, and there would be nothing to
  // open again.
  await button(page, 'শুধু অমীমাংসিত').click();
  const card = page.locator('[data-key^="error-"]').first();
  await card.getByRole('button').first().click();
  await expect(button(page, 'সমাধান হয়েছে')).toBeVisible();
  // Counted before anything is pressed. Mending takes one away and opening again brings it back,
  // so the number must be the same at the end.
  const open = world.errorKinds.filter(({ isResolved }) => !isResolved).length;
  await slowLine(page);
  await button(page, 'সমাধান হয়েছে').click();
  await button(page, 'সমাধান-চিহ্ন দিন').click();
  await button(page, 'আবার খুলুন').click();
  await expect(button(page, 'সমাধান হয়েছে')).toBeVisible();
  expect(world.errorKinds.filter(({ isResolved }) => !isResolved)).toHaveLength(open);
});
