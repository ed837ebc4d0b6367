/*
 * Follows a teacher from the panel to the scripts of a written exam, once on a list that changes
 * meanwhile and once on a tablet that is turned. The exam, its checking and its scripts are put
 * into the backend's world before the teacher signs in. Later changes there stand for the work of
 * others, and the last test reads its saved mark from there.
 */
import { addChecking, addScript, addWrittenExam, aMoment, expect, openAs, test } from './kelvano';

test('a teacher’s panel opens by itself, and tells what still waits', async ({ page, backend }) => {
  const { world } = backend;
  const exam = addWrittenExam(world, { title: 'রচনা' });
  addChecking(world, exam);
  const [waiting, back] = [1, 2].map((student) =>
    addScript(world, exam, student, { pages: 2, status: 'SUBMITTED', submittedAt: world.now() }),
  );
  // A returned script still counts as handed in but no longer as waiting, hence 2 beside জমা and 1
  // beside বাকি.
  back!.status = 'RETURNED';
  await openAs(page, 'teacher');
  await expect(page.getByRole('main').getByText('শাহানা পারভীন')).toBeVisible();
  await page.getByRole('button', { name: 'কোর্সের বাইরের পরীক্ষা' }).click();
  const card = page.getByRole('button', { name: 'রচনা জমা 2' });
  await expect(card).toContainText('বাকি 1');
  await card.click();

  const rows = page.locator('[data-key^=script-row-]');
  await expect(rows).toHaveCount(2);
  await expect(page.getByRole('button', { name: 'রাকিব হাসান' }), 'with its student').toHaveCount(0);
  await page.getByRole('button', { name: 'বাকি', exact: true }).click();
  await expect(rows).toHaveText([/তানিয়া রহমান.*দেখুন/]);

  // Another teacher is quicker.
  Object.assign(waiting!, { status: 'PUBLISHED', awardedMarks: 71 });
  for (const piece of world.pieces) if (piece.scriptId === waiting!.id) piece.marks = 71;
  await aMoment(page);
  await page.getByRole('button', { name: 'ফিরে যান' }).click();
  await expect(card).toContainText('শেষ');
});

test('a script stays open, with what was typed, when the tablet is turned', async ({
  page,
  backend: { world },
}) => {
  const exam = addWrittenExam(world, { title: 'রচনা' });
  addChecking(world, exam);
  addScript(world, exam, 1, { pages: 1, status: 'SUBMITTED', submittedAt: 1 });
  const [long, short] = [1180, 820];
  await page.setViewportSize({ width: long, height: short });
  await openAs(page, 'teacher');
  await page.getByRole('button', { name: 'কোর্সের বাইরের পরীক্ষা' }).click();
  await page.getByRole('button', { name: 'রচনা জমা 1' }).click();
  await page.getByRole('button', { name: 'খাতা দেখা শুরু করুন' }).click();
  const total = page.getByLabel('মোট নম্বর');
  await total.fill('41');
  // Width and height change places, from 1180 by 820 to 820 by 1180. Enter comes only afterwards,
  // so the 41 can be saved only if the field and its text outlived the new layout.
  await page.setViewportSize({ width: short, height: long });
  await total.press('Enter');
  await expect(page.getByText('এই সারির সব খাতা দেখা শেষ।')).toBeVisible();
  expect(world.scripts.at(-1)).toMatchObject({ awardedMarks: 41 });
});
