/*
 * Drives the dialog where an administrator sets a course's routine and syllabus, as pasted table,
 * typed text, PDF or picture, and checks both what the page says and what is stored. `world` is
 * the backend's state, open to the test: reading it proves a save, and assigning to it plays a
 * colleague who saves behind the page's back. Faults and held requests have to be set before the
 * click that sends the request they are meant for. In the dialog the routine's form comes first
 * and the syllabus's second, each with its own save button.
 */
import type { Locator, Page } from '@playwright/test';
import { openDesk } from '../desks';
import { DEMO_COURSES, expect, holdBack, message, openAs, test } from '../kelvano';

const button = (on: Page | Locator, name: string) => on.getByRole('button', { name, exact: true });
const dialog = (page: Page) => page.getByRole('dialog');
const entry = (page: Page, name: string) => page.getByRole('menuitemradio', { name, exact: true });

const PICTURE = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
);
const TABLE =
  '<table><tr><th>দিন</th><th>বিষয়</th></tr><tr><td>শনিবার</td><td>বাংলা</td></tr></table>';

/** Pastes as from an office program: the clipboard holds plain text beside the document. */
const paste = (field: Locator, html: string) =>
  field.evaluate((input, html) => {
    const clipboardData = new DataTransfer();
    clipboardData.setData('text/html', html);
    // Only the first heading, unlike the whole table in the HTML, so the box's later content tells
    // which of the two was used.
    clipboardData.setData('text/plain', 'দিন');
    // A dispatched paste makes the browser insert nothing by itself: what appears in the box is
    // put there by the page's own handler.
    input.dispatchEvent(
      new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true }),
    );
  }, html);

test('a routine is pasted with its table, and students read it as it came', async ({
  page,
  browser,
  backend: { world, faults },
}) => {
  const { primary } = DEMO_COURSES;
  const course = world.courses.find(({ id }) => id === primary)!;
  const path = `/admin/courses/${primary}/asset`;
  await openDesk(page, 'কোর্স');
  const all = button(page, 'রুটিন/সিলেবাস');
  // The button has the same name on other cards, so the course is found by its position in the
  // desk's order. `toSorted` copies, which leaves the order of `world.courses` alone.
  const place = world.courses
    .toSorted((a, b) => a.sortOrder - b.sortOrder)
    .findIndex(({ id }) => id === primary);
  // What is stored can't be had: nothing can be put in its place unseen.
  faults.next(`GET ${path}/routine`, { cut: true, times: 3 });
  await all.nth(place).click();
  const routine = dialog(page).locator('form').first();
  const type = routine.getByRole('button', { name: /^ধরন/ });
  const save = button(routine, 'রুটিন সংরক্ষণ');
  await type.click();
  await entry(page, 'ডক থেকে কপি-পেস্ট (টেবিল/গ্রাফসহ)').click();
  await expect(save).toBeDisabled();
  // The three cuts are used up, so this read gets through. The kind chosen before it is kept:
  // saving now complains of an empty box.
  await button(routine, 'আবার চেষ্টা').click();
  await save.click();
  await expect(message(page)).toHaveText('বাক্সটা খালি — ডক থেকে কপি করে পেস্ট করুন');

  const box = routine.getByPlaceholder('এখানে পেস্ট করুন…');
  await paste(box, `<html><body><!--StartFragment-->${TABLE}<!--EndFragment--></body></html>`);
  // Cells are followed by a bar and rows by a line break, with the blank at the very end cut off.
  await expect(box).toHaveValue('দিন | বিষয় | \nশনিবার | বাংলা |');
  await save.click();
  await expect(message(page)).toHaveText('রুটিন সংরক্ষিত হয়েছে');
  // The store gets the table alone, without the page around it or the fragment marks.
  expect(course.routine).toEqual({ type: 'html', html: TABLE });

  // One letter would take the table away.
  await box.press('End');
  await box.pressSequentially('ক');
  await button(page, 'যেমন আছে থাক').click();
  await expect(box).toHaveValue('দিন | বিষয় | \nশনিবার | বাংলা |');
  // End alone stops at the end of a line; the letter has to land after the last row, where the
  // expected text has it.
  await box.press('Control+End');
  await box.pressSequentially('ক');
  await button(page, 'শুধু লেখা রাখুন').click();
  await expect(box).toHaveValue('দিন | বিষয় | \nশনিবার | বাংলা |ক');

  // Not saved: whoever goes is asked first.
  await page.keyboard.press('Escape');
  await button(page, 'লেখায় ফিরুন').click();
  await button(routine, 'বাক্স খালি করুন').click();
  await expect(box).toHaveValue('');
  await page.keyboard.press('Escape');
  // Emptying the box was not saved either, so closing asks again. This time the change is given
  // up, and the student below still gets the table.
  await button(page, 'বন্ধ করুন').last().click();
  await expect(dialog(page)).toBeHidden();

  const student = await openAs(browser, 'student', ['course', { id: primary }]);
  await student.getByRole('button', { name: /^রুটিন/ }).first().click();
  await expect(student.getByRole('cell', { name: 'শনিবার' })).toBeVisible();
});

test('what is typed into a routine stays while the course comes late, and when a colleague puts another there', async ({
  page,
  backend: { world },
}) => {
  const course = world.courses.find(({ id }) => id === DEMO_COURSES.bankWritten)!;
  await openAs(page, 'administrator', ['admin.course', { id: course.id }]);
  await expect(button(page, 'রুটিন/সিলেবাস')).toBeVisible();
  // Held before the dialog opens, so that the kind is chosen while the course is still on its way.
  const letGo = await holdBack(page, '/admin/courses');
  course.routine = { type: 'html', html: TABLE };
  await button(page, 'রুটিন/সিলেবাস').click();
  const forms = dialog(page).locator('form');
  const choose = async (at: number, name: string) => {
    await forms.nth(at).getByRole('button', { name: /^ধরন/ }).click();
    await entry(page, name).click();
  };
  await choose(0, 'লেখা');
  letGo();
  const text = forms.first().getByPlaceholder('রুটিন/সিলেবাস লিখুন…');
  await text.fill('শনিবার — বাংলা');
  await expect(forms.first()).toContainText('বর্তমান: পেস্ট করা ডক');

  // The other document is saved meanwhile, and everything comes anew.
  course.routine = { type: 'pdf', file: course.syllabus.file };
  // Saving the syllabus makes the page read the course again, which brings the colleague's PDF
  // into the routine's form.
  await choose(1, 'কিছু না');
  await button(dialog(page), 'সিলেবাস সংরক্ষণ').click();
  await expect(forms.first()).toContainText('বর্তমান: PDF');
  await expect(text).toHaveValue('শনিবার — বাংলা');
  await button(dialog(page), 'রুটিন সংরক্ষণ').click();
  await expect(message(page)).toHaveText('রুটিন সংরক্ষিত হয়েছে');
  expect(course.routine).toEqual({ type: 'text', text: 'শনিবার — বাংলা' });
});

test('a picked file counts only as what it was picked for', async ({
  page,
  backend: { world },
}) => {
  const bank = world.courses.find(({ id }) => id === DEMO_COURSES.bankWritten)!;
  await openDesk(page, 'কোর্স');
  const place = world.courses
    .toSorted((a, b) => a.sortOrder - b.sortOrder)
    .findIndex(({ id }) => id === bank.id);
  const documents = button(page, 'রুটিন/সিলেবাস').nth(place);
  // The list must be there before the store is changed, or the page would have the new routine
  // from the start.
  await expect(documents).toBeVisible();
  // By a colleague, since the page was loaded.
  bank.routine = { type: 'text', text: 'শনিবার — বাংলা' };
  await documents.click();
  await expect(dialog(page).getByText('বর্তমান: লেখা')).toBeVisible();
  const syllabus = dialog(page).locator('form').nth(1);
  const choose = async (name: string) => {
    await syllabus.getByRole('button', { name: /^ধরন/ }).click();
    await entry(page, name).click();
  };
  const save = button(syllabus, 'সিলেবাস সংরক্ষণ');
  const pick = async (name: string, file: string, mimeType: string) => {
    const asked = page.waitForEvent('filechooser');
    await button(syllabus, name).click();
    await (await asked).setFiles({ name: file, mimeType, buffer: PICTURE });
    await expect(syllabus.getByText(file)).toBeVisible();
  };
  await expect(syllabus.getByText('বর্তমান ফাইল আছে (বদলাতে বাছুন)')).toBeVisible();
  await pick('PDF বাছুন', 'নতুন.pdf', 'application/pdf');
  // Changing the kind drops the PDF just picked; the save is then refused and the stored document
  // stays a PDF.
  await choose('ছবি');
  await expect(syllabus.getByText('কোনো ফাইল বাছা হয়নি')).toBeVisible();
  await save.click();
  await expect(message(page)).toHaveText('ফাইল বাছাই করুন');
  expect(bank.syllabus.type).toBe('pdf');
  await pick('ছবি বাছুন', 'ছক.png', 'image/png');
  await save.click();
  await expect(message(page)).toHaveText('সিলেবাস সংরক্ষিত হয়েছে');
  await expect(syllabus.getByText('বর্তমান: ছবি')).toBeVisible();
  expect(bank.syllabus.file?.type).toBe('image/png');
});
