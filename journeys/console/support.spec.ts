/*
 * Follows support tickets through the console: one is found, answered and closed from the desk,
 * another is closed and reopened on its own page over a slow line. Tickets are put straight into
 * the world, and the helper's return value is the live record, so its status can be read after
 * each click.
 */
import { openDesk } from '../desks';
import { expect, openAs, openTicket, slowLine, test } from '../kelvano';

test('a ticket is found by its state, answered and closed', async ({
  page,
  backend: { world },
}) => {
  const ticket = openTicket(
    world,
    { personId: 1, subject: 'কোর্স খোলেনি', category: 'PAYMENT' },
    'গতকাল টাকা পাঠিয়েছি।',
  );
  await openDesk(page, 'সাপোর্ট');
  // Matched by its beginning, because the number of waiting tickets is part of the text: with one
  // ticket it ends in 1, after closing the number is gone.
  const tab = page.getByRole('button', { name: /^সাপোর্ট/ });
  // Opened anew at this page, the console knows what waits on the others too.
  const payments = page.locator('[data-key="admin-sub-7"]');
  await expect(payments).toHaveText(/\d/);
  await page.reload();
  await expect(payments).toHaveText(/\d/);
  await expect(tab.first()).toHaveText('সাপোর্ট1');
  const card = page.locator(`[data-key="ticket-${ticket.id}"]`);
  await expect(card).toContainText('তানিয়া রহমান • 01000000001 • 1 মেসেজ');
  const filters = page.getByRole('group', { name: 'কোনগুলো দেখাবে' });
  await filters.getByRole('button', { name: 'খোলা' }).click();
  await expect(page.locator('[data-key^="ticket-"]')).toHaveCount(1);
  await card.click();
  const reply = page.getByLabel('উত্তর লিখুন…');
  await reply.fill('খুলে দিয়েছি।');
  await page.getByRole('button', { name: 'পাঠান' }).click();
  // An emptied field is the sign that the reply was accepted; text that failed to go out would
  // have to stay.
  await expect(reply).toHaveValue('');
  await expect(page.getByText('খুলে দিয়েছি।')).toBeVisible();
  await page.getByRole('button', { name: 'অবস্থা বদলান' }).click();
  await page.getByText('বন্ধ করুন').click();
  // The click returns before the backend has handled the change, so the state is polled.
  await expect.poll(() => ticket.status).toBe('CLOSED');
  await page.goBack();
  await expect(page.getByText('কোনো টিকিট নেই')).toBeVisible();
  await expect(tab.first()).toHaveText('সাপোর্ট');
  await filters.getByRole('button', { name: 'বন্ধ' }).click();
  // The student's message and the administrator's reply make two, where the card said one before.
  await expect(card).toContainText('2 মেসেজ');
});

test('a ticket, closed over a slow line and opened again at once, is open', async ({
  page,
  backend: { world },
}) => {
  const about = { personId: 1, subject: 'কোর্স খোলেনি', category: 'PAYMENT' };
  const ticket = openTicket(world, about, 'গতকাল টাকা পাঠিয়েছি।');
  await openAs(page, 'administrator', ['ticket', { id: ticket.id, admin: true }]);
  await expect(page.getByText('গতকাল টাকা পাঠিয়েছি।')).toBeVisible();
  await slowLine(page);
  // The second round starts as soon as the world says CLOSED, perhaps before the page has heard of
  // it. The menu must offer reopening even so.
  for (const [name, status] of [
    ['বন্ধ করুন', 'CLOSED'],
    ['আবার খুলুন', 'OPEN'],
  ] as const) {
    await page.getByRole('button', { name: 'অবস্থা বদলান' }).click();
    await page.getByText(name).click();
    await expect.poll(() => ticket.status).toBe(status);
  }
});
