import { addExam, addOffer, DEMO_MOBILES, expect, open, signUp, test } from './kelvano';

test('an offer’s link signs in once: who loads the page again later is somebody else', async ({
  page,
  backend: { world },
}) => {
  const { name, mobile } = world.people[0]!;
  const exam = addExam(world);
  const { code } = signUp(world, addOffer(world, { examEventId: exam.id }), { name, mobile });
  await open(page, `/app/?j=${code}&from=sms`);
  await expect(page.getByRole('heading', { name: exam.title })).toBeVisible();
  expect(new URL(page.url()).search).toBe('?from=sms');
  // Signed out on all devices.
  world.sessions.length = 0;
  await page.evaluate(() => localStorage.clear());
  await page.reload();
  await expect(page.getByRole('button', { name: 'লগইন করুন', exact: true })).toBeVisible();
  expect(world.sessions).toEqual([]);
});

test('a teacher who is not signed in keeps the exam of an offer’s link, not its code', async ({
  page,
  backend: { world },
}) => {
  const exam = addExam(world);
  const offer = addOffer(world, { examEventId: exam.id });
  const { code } = signUp(world, offer, { name: 'ক', mobile: DEMO_MOBILES.teacher });
  await open(page, `/app/?j=${code}`);
  const title = page.getByRole('heading', { name: exam.title });
  await expect(title).toBeVisible();
  expect(new URL(page.url()).search).toBe(`?exam=${exam.id}`);
  await page.reload();
  await expect(title).toBeVisible();
});
