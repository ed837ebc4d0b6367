/*
 * Types and pastes into two kinds of editors on the gallery page and compares the raw text of the
 * field with what is shown for it. The first test follows the cursor through the formula and list
 * tools, the second the way from the clipboard to the document.
 */
import { expect, test } from './gallery';

test('a formula is written at the cursor, and an explanation looked at', async ({ page }) => {
  const option = page.getByLabel('অপশন', { exact: true });
  const tool = (name: string) => page.getByRole('toolbar').first().getByRole('button', { name });
  await option.click();
  await page.keyboard.type('মান  টাকা');
  // The arrow takes each syllable of the last word as one step, so two presses pass the word and
  // the third passes one space. The formula then lands between the two spaces.
  for (let left = 0; left < 3; left++) await page.keyboard.press('ArrowLeft');
  await tool('ঘাত').click();
  await page.keyboard.type('v');
  await expect(option).toHaveValue('মান $v^{2}$ টাকা');
  await expect(page.locator('.katex', { hasText: 'v2' })).toBeVisible();

  // The tools of the field that is left go, and take the button away from nobody.
  await page.getByRole('button', { name: 'প্রিভিউ', exact: true }).first().click({ delay: 50 });
  await expect(page.getByText('— কিছু লেখা হয়নি —')).toBeVisible();
  await page.getByRole('button', { name: 'সম্পাদনা' }).click();
  await expect(page.getByRole('toolbar')).toHaveCount(1);
  await tool('তালিকা').click();
  await page.keyboard.type('প্রথম');
  await expect(page.getByLabel('ব্যাখ্যা', { exact: true })).toHaveValue('1. প্রথম');
});

test('a pasted text becomes a document of its words', async ({ page }) => {
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  const box = page.getByPlaceholder('এখানে পেস্ট করুন…');
  await expect(box).toHaveValue('সিলেবাস\nপাটিগণিত & বীজগণিত\n\nবাংলা | ৩৫ | \nইংরেজি | ৩৫ |');
  // The text holds tags, an ampersand and a tab on purpose: the tags must be shown as typed, and
  // the tab must not make a table.
  await page.evaluate(() =>
    navigator.clipboard.writeText('নতুন <b>রুটিন</b>\r\n\r\nবাংলা\t১০টা & ইংরেজি'),
  );
  await box.press('ControlOrMeta+a');
  await page.keyboard.press('ControlOrMeta+v');
  await page.getByRole('button', { name: 'শুধু লেখা রাখুন' }).click();
  const shown = page.locator('.html-body').first();
  await expect(shown.getByText('নতুন <b>রুটিন</b>')).toBeVisible();
  await expect(shown).toContainText('১০টা & ইংরেজি');
  await expect(shown.locator('table')).toHaveCount(0);

  // A table that is copied comes as one, below the line where the cursor is.
  await page.evaluate(() => {
    const html = '<table><tr><td>শনিবার</td><td>গণিত</td></tr></table>';
    // The clipboard gets HTML and no plain text, so the paste has to work from the markup.
    const item = new ClipboardItem({ 'text/html': new Blob([html], { type: 'text/html' }) });
    return navigator.clipboard.write([item]);
  });
  await box.press('ControlOrMeta+End');
  await page.keyboard.press('ControlOrMeta+v');
  await expect(shown.getByRole('cell', { name: 'গণিত' })).toBeVisible();
  await expect(shown.getByText('নতুন <b>রুটিন</b>')).toBeVisible();
  // In the field the copied cells are written as a row with upright bars, which the document shows
  // as table cells.
  await expect(box).toHaveValue(/শনিবার \| গণিত \|$/);
});
