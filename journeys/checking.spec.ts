import { addChecking, addScript, addWrittenExam, expect, openAs, test } from './kelvano';

test('a teacher’s panel opens by itself, and tells what still waits', async ({ page, backend }) => {
  const { world } = backend;
  const exam = addWrittenExam(world, { title: 'রচনা' });
  addChecking(world, exam);
  const [waiting, back] = [1, 2].map((student) =>
    addScript(world, exam, student, { pages: 2, status: 'SUBMITTED', submittedAt: world.now() }),
  );
  back!.status = 'RETURNED';
  await openAs(page, 'teacher');
  await expect(page.getByText('শাহানা পারভীন')).toBeVisible();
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
  await page.getByRole('button', { name: 'ফিরে যান' }).click();
  await expect(card).toContainText('শেষ');
});
