/*
 * Walks through the dialogs that make, block and remove administrators and teachers, and checks
 * the cards, the notices and the accounts in `world.people`. The difficult moments are brought
 * about on purpose: an answer that arrives after the input has changed, a reply that is lost after
 * the work was done, and a dialog that is closed while a change still runs. A held request stays
 * open until its release function is called, so the steps between the two happen while the page is
 * waiting. The last journey also signs in as the new teacher in a second session, to see that
 * rights given and taken on one side take effect on the other.
 */
import type { Page } from '@playwright/test';
import { openDesk } from '../desks';
import {
  addScript,
  addWrittenExam,
  DEMO_MOBILES,
  DEMO_PASSWORD,
  expect,
  holdBack,
  open,
  slowLine,
  test,
} from '../kelvano';

const dialog = (page: Page) => page.getByRole('dialog');
/**
 * Looked up within the dialog, so a field with the same label on the desk behind it cannot match.
 */
const field = (page: Page, label: string) => dialog(page).getByLabel(label, { exact: true });
const press = (page: Page, name: string) =>
  dialog(page).getByRole('button', { name, exact: true }).click();
const notice = (page: Page) => page.locator('.desk-notice');
const CONTACT = 'মোবাইল নম্বর বা ইমেইল';
const OWN = 'আপনার নিজের পাসওয়ার্ড';

test('an administrator is made of the account that was looked up last, and removed again', async ({
  page,
  backend,
}) => {
  const { people } = backend.world;
  // The second person has the id 2, which the `#2` in the dialog and the key `admin-2` below rely
  // on.
  const [first, second] = people;
  await openDesk(page, 'অ্যাডমিন');
  await expect(page.getByText('অ্যাডমিন (২ জন)')).toBeVisible();
  await expect(page.locator('[data-key="admin-4"]').getByRole('button')).toHaveCount(0);
  await page.getByRole('button', { name: 'নতুন অ্যাডমিন যোগ করুন' }).click();

  // The answer about the one contact comes when another one stands there.
  const letGo = await holdBack(page, '/admin/admins/lookup');
  await field(page, CONTACT).fill(first!.mobile);
  await field(page, CONTACT).press('Enter');
  // The contact changes while the lookup of the first person is still held back.
  await field(page, CONTACT).fill(second!.mobile);
  letGo();
  // An enabled button tells that the late answer has been dealt with. Without this wait the next
  // check would pass simply because nothing had arrived yet.
  await expect(dialog(page).getByRole('button', { name: 'খুঁজুন', exact: true })).toBeEnabled();
  await expect(dialog(page)).not.toContainText(first!.name);
  await press(page, 'খুঁজুন');
  await expect(dialog(page)).toContainText(`${second!.name}  #2`);
  await press(page, 'অ্যাডমিন বানান');
  // The first press comes without the administrator's own password: nothing is changed, the dialog
  // asks for it and puts the focus in that field.
  await expect(dialog(page).getByRole('alert')).toHaveText('নিশ্চিত করতে আপনার নিজের পাসওয়ার্ড দিন।');
  await expect(field(page, OWN)).toBeFocused();
  await field(page, OWN).fill('guess');
  await field(page, OWN).press('Enter');
  await expect(dialog(page).getByRole('alert')).toHaveText('আপনার পাসওয়ার্ড মেলেনি।');
  await field(page, OWN).fill(DEMO_PASSWORD);
  await field(page, OWN).press('Enter');
  await expect(notice(page)).toContainText(`${second!.name} এখন অ্যাডমিন।`);
  // The right went to the account looked up last. The first person, whose answer came late, must
  // not have it.
  expect(people.filter(({ isAdmin }) => isAdmin).map(({ id }) => id)).toContain(2);
  expect(first!.isAdmin).toBe(false);

  // Nothing closes it in the middle, and the list then shows the change.
  const card = page.locator('[data-key="admin-2"]');
  await card.getByRole('button', { name: 'অ্যাডমিন থেকে বাদ দিন' }).click();
  await field(page, OWN).fill(DEMO_PASSWORD);
  // Held before the press, so that the removal is still running during the attempts to close the
  // dialog.
  const letRevoke = await holdBack(page, '/admin/admins/2');
  await press(page, 'বাদ দিন');
  await expect(dialog(page).getByRole('button', { name: 'বাতিল' })).toBeDisabled();
  // A click beside the dialog and the Escape key are the usual ways out. Both have to do nothing
  // while the removal runs, just like the disabled cancel button.
  await page.mouse.click(10, 700);
  await page.keyboard.press('Escape');
  await expect(dialog(page)).toBeVisible();
  letRevoke();
  await expect(dialog(page)).toBeHidden();
  await expect(card).toBeHidden();
  expect(second!.isAdmin).toBe(false);
});

test('a new account whose answer was lost is told as opened, and there is one of it', async ({
  page,
  backend: { world, faults },
}) => {
  // Counted before either account is made, for the sum at the end.
  const before = world.people.length;
  await openDesk(page, 'অ্যাডমিন');
  await page.getByRole('button', { name: 'নতুন অ্যাডমিন যোগ করুন' }).click();
  await field(page, CONTACT).fill('০১৮১২৩৪৫৬৭১');
  await press(page, 'খুঁজুন');
  await field(page, 'নাম').fill('রহিমা খাতুন');
  await field(page, 'নতুন অ্যাডমিনের পাসওয়ার্ড').fill('123456');
  await field(page, OWN).fill(DEMO_PASSWORD);
  // Nor can the dialog or the page have the list at once: the second press finds it.
  faults.next('POST /admin/admins/create', { cut: 'reply' });
  faults.next('GET /admin/admins', { stallMs: 1 });
  faults.next('GET /admin/admins', { cut: true, times: 6 });
  await press(page, 'অ্যাকাউন্ট খুলে অ্যাডমিন বানান');
  await expect(dialog(page).getByRole('alert')).toContainText('উত্তর আসেনি');
  // The same press with the same details. The account from the first one already exists, and that
  // has to be told as success and not as a clash.
  await press(page, 'অ্যাকাউন্ট খুলে অ্যাডমিন বানান');
  await expect(notice(page)).toContainText('নতুন অ্যাডমিন রহিমা খাতুন যোগ হয়েছে।');

  await openDesk(page, 'শিক্ষক');
  await page.locator('[data-key="teacher-add"]').click();
  await field(page, CONTACT).fill('karim@example.com');
  await field(page, CONTACT).press('Enter');
  await field(page, 'নাম').fill('করিম');
  await field(page, 'শিক্ষকের লগইনের পাসওয়ার্ড').fill('123456');
  // Here too the reply is lost after the teacher has been added, but a single press has to be
  // enough to reach the notice.
  faults.next('POST /admin/teachers', { cut: 'reply' });
  await press(page, 'যোগ করুন');
  await expect(notice(page)).toContainText('লগইন: karim@example.com');
  // One administrator and one teacher, hence two more people than before. A second account from
  // the repeated press would make it three.
  expect(world.people).toHaveLength(before + 2);
});

test('a new teacher signs in to the scripts of their exam, until they are blocked', async ({
  page,
  backend,
  browser,
}) => {
  const { world } = backend;
  const exam = addWrittenExam(world, { title: 'রচনা' });
  // The script is handed in before the teacher exists, so that there is something to find after
  // signing in.
  addScript(world, exam, 1, { pages: 2, status: 'SUBMITTED', submittedAt: world.now() });
  await openDesk(page, 'শিক্ষক');
  await page.locator('[data-key="teacher-add"]').click();
  const add = dialog(page).getByRole('button', { name: 'যোগ করুন', exact: true });
  // Nobody can be added until a lookup has said who the contact belongs to.
  await expect(add).toBeDisabled();
  await field(page, CONTACT).fill(DEMO_MOBILES.student);
  await field(page, CONTACT).press('Enter');
  await expect(add).toBeEnabled();
  // The wait is set up before the key is pressed, and the answer is awaited before looking at
  // `world`. Otherwise the check could run before a mistaken addition had taken effect.
  const again = page.waitForResponse('**/admin/teachers/lookup');
  await field(page, CONTACT).press('Enter');
  await again;
  expect(world.people[0]!.isChecker, 'Enter there only looks up').toBe(false);
  await field(page, CONTACT).fill('rahima@example.com');
  await field(page, CONTACT).press('Enter');
  await field(page, 'নাম').fill('রহিমা খাতুন');
  // An email that has no account yet is carried over into the new account's form.
  await expect(field(page, 'ইমেইল')).toHaveValue('rahima@example.com');
  // Five characters, one short of the minimum of six, so the form refuses it and the same dialog
  // can be corrected.
  await field(page, 'শিক্ষকের লগইনের পাসওয়ার্ড').fill('12345');
  await add.click();
  await expect(dialog(page).getByRole('alert')).toContainText('অন্তত ৬ অক্ষর দিন');
  await field(page, 'শিক্ষকের লগইনের পাসওয়ার্ড').fill('123456');
  await add.click();
  await expect(notice(page)).toContainText('লগইন: rahima@example.com');
  // The newest account is the last in the list; its id leads to the card and to the exam dialog.
  const { id } = world.people.at(-1)!;
  const card = page.locator(`[data-key="teacher-${id}"]`);
  await expect(card).toContainText('কোনো পরীক্ষা বাছা নেই — এখন কোনো খাতা পাবেন না');

  // A refused tick is none. One that still runs when the dialog is closed is on the card.
  await page.locator(`[data-key="teacher-exams-${id}"]`).click();
  const row = page.locator(`[data-key="teacher-exam-${exam.id}"]`);
  const path = `/admin/teachers/${id}/exams`;
  // Set for one request only, so the next click on the same row goes through to the hold below.
  backend.faults.next(`POST ${path}`, { status: 500 });
  await row.click();
  await expect(dialog(page).getByRole('alert')).toBeVisible();
  await expect(row).not.toBeChecked();
  const letGo = await holdBack(page, path);
  await row.click();
  // A box disabled in the meantime shows that the change is under way, so the dialog is really
  // closed in the middle of it.
  await expect(dialog(page).getByRole('checkbox', { disabled: true }).first()).toBeVisible();
  await press(page, 'হয়ে গেছে');
  letGo();
  await expect(card).toContainText('রচনা');

  // Opened again at once, over a slow line, it shows the tick taken back.
  await slowLine(page);
  await page.locator(`[data-key="teacher-exams-${id}"]`).click();
  // The exam was ticked above, so this click takes it away.
  await row.click();
  await expect(row).not.toBeChecked();
  await press(page, 'হয়ে গেছে');
  // Reopened while the slow answer may still be on its way. A dialog that started from the older
  // list would show the tick again.
  await page.locator(`[data-key="teacher-exams-${id}"]`).click();
  await expect(row).not.toBeChecked();
  // Ticked once more, because a teacher without a chosen exam gets no scripts, and the sign-in
  // below needs one.
  await row.click();
  await expect(row).toBeChecked();
  await press(page, 'হয়ে গেছে');
  await expect(card).toContainText('রচনা');

  // `browser.newPage()` brings its own context, so the teacher's session does not replace the
  // administrator's. The page has to be closed by the test itself.
  const panel = await browser.newPage();
  await open(panel);
  await panel.getByLabel(CONTACT).fill('rahima@example.com');
  await panel.getByLabel('পাসওয়ার্ড', { exact: true }).fill('123456');
  await panel.getByRole('button', { name: 'লগইন করুন', exact: true }).click();
  await panel.getByRole('button', { name: 'কোর্সের বাইরের পরীক্ষা' }).click();
  const script = panel.getByRole('button', { name: 'রচনা জমা 1' });
  await expect(script).toBeVisible();

  await card.getByRole('button', { name: 'আরও' }).click();
  await page.getByRole('menuitemradio', { name: 'ব্লক করুন (খাতা দেখা বন্ধ)' }).click();
  await field(page, 'কারণ (ঐচ্ছিক)').fill(' ছুটিতে ');
  await press(page, 'ব্লক করুন');
  // Waiting for the reason on the card makes sure that the block is stored before the teacher
  // presses anything.
  await expect(card).toContainText('কারণ: ছুটিতে');
  // The teacher's page was open before the block and still shows the script. Pressing it has to
  // end at the sign-in form.
  await script.click();
  await expect(panel.getByRole('button', { name: 'লগইন করুন', exact: true })).toBeVisible();
  await panel.close();

  await card.getByRole('button', { name: 'আরও' }).click();
  await page.getByRole('menuitemradio', { name: 'শিক্ষক থেকে বাদ দিন' }).click();
  await press(page, 'বাদ দিন');
  // The card leaves the list and the notice names the person, so the removal is seen in both
  // places.
  await expect(card).toBeHidden();
  await expect(notice(page)).toHaveText('রহিমা খাতুন আর শিক্ষক নন।');
});
