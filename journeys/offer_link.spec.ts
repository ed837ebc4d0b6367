/*
 * Opens the client by the link of an offer and checks what is left of its code afterwards. Each
 * journey signs somebody up for the code, opens the link, and then reads the address, the page
 * after a reload, or the backend's sessions. An empty list of sessions shows that the code signed
 * nobody in again.
 */
import {
  addExam,
  addOffer,
  DEMO_MOBILES,
  expect,
  open,
  signIn,
  signOut,
  signUp,
  test,
} from './kelvano';

test('an offer’s link signs in once: who loads the page again later is somebody else', async ({
  page,
  backend: { world },
}) => {
  const { name, mobile } = world.people[0]!;
  const exam = addExam(world);
  const { code } = signUp(world, addOffer(world, { examEventId: exam.id }), { name, mobile });
  await open(page, `/app/?j=${code}&from=sms`);
  await expect(page.getByRole('heading', { name: exam.title })).toBeVisible();
  // Only the code is taken out: "?j=…&from=sms" becomes "?from=sms".
  expect(new URL(page.url()).search).toBe('?from=sms');
  // Signed out on all devices.
  world.sessions.length = 0;
  // The kept token goes too, so nothing but the address could sign anybody in after the reload.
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
  // The exam's number takes the place of the code, which is why the reload still finds the exam.
  expect(new URL(page.url()).search).toBe(`?exam=${exam.id}`);
  await page.reload();
  await expect(title).toBeVisible();
});

test('nor does a link that nobody has answered sign in its owner once another person has signed out', async ({
  page,
  backend: { world, faults },
}) => {
  const { name, mobile } = world.people.find(({ mobile }) => mobile !== DEMO_MOBILES.student)!;
  const { code } = signUp(world, addOffer(world, {}), { name, mobile });
  // The claim is cut off once, so the link is still unanswered when the student signs in.
  faults.next('/exam-offers/claim', { cut: true });
  await open(page, `/app/?j=${code}`);
  await signIn(page, 'student');
  await signOut(page);
  const login = page.getByRole('button', { name: 'লগইন করুন', exact: true });
  await expect(login).toBeVisible();
  await page.reload();
  await expect(login).toBeVisible();
  expect(world.sessions).toEqual([]);
});
