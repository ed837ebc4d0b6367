/*
 * Ends sessions, breaks connections and spoils replies under a running client, and checks what is
 * left on the screen and on the backend. A session ends when the backend's `sessions` array is
 * emptied; the client is not told and finds out by its next request. Where a certain action is to
 * be that request, `upToDate` comes first, so that nothing still loading finds out before it.
 * Faults and routes are likewise set up before the step that is to meet them. Much of this is
 * about unfinished work: it has to come back after a new sign-in, but only to the person it
 * belongs to.
 */
import { choose, sitExam } from './exam';
import {
  addExam,
  addOffer,
  addWrittenExam,
  expect,
  holdBack,
  home,
  message,
  open,
  openAs,
  signIn,
  signUp,
  test,
  trySignIn,
  upToDate,
} from './kelvano';

const signInButton = { name: 'লগইন করুন', exact: true };

test('an expired session leads back to sign-in and says why @core', async ({ page, backend }) => {
  await openAs(page, 'student');
  await expect(page.getByRole('heading', { name: 'তানিয়া রহমান' })).toBeVisible();
  // The tap is to find it out, not what the home still asks for.
  await upToDate(page);
  // The array is emptied, not replaced, so whoever holds a reference to it sees the sessions gone
  // as well.
  backend.world.sessions.length = 0;
  await page.getByLabel('নোটিফিকেশন').click();
  await expect(page.getByRole('button', signInButton)).toBeVisible();
  await expect(message(page)).toHaveText('আপনার লগইনের মেয়াদ শেষ হয়ে গেছে। আবার লগইন করুন।');
  // Somebody else may sign in here, and the home page has to show that person's name and not the
  // one from before.
  await signIn(page, 'second student');
  await expect(page.getByRole('heading', { name: 'রাকিব হাসান' })).toBeVisible();
});

test('a wrong password and a dead line are told in one line, and the form stays', async ({
  page,
  backend,
}) => {
  backend.faults.next('/auth/login', { cut: true });
  await trySignIn(page, 'student');
  await expect(message(page)).toHaveText('সার্ভারে সংযোগ করা যায়নি — ইন্টারনেট দেখুন');
  // Only the password is entered again: the number or address from the failed attempt has to be
  // still in the form.
  await page.getByLabel('পাসওয়ার্ড', { exact: true }).fill('ভুল');
  await page.keyboard.press('Enter');
  await expect(message(page)).toHaveText('নম্বর/ইমেইল বা পাসওয়ার্ড মেলেনি।');
  await signIn(page, 'student');
  await expect(page.getByRole('heading', { name: 'তানিয়া রহমান' })).toBeVisible();
});

test('the dark scheme is kept over a restart', async ({ page }) => {
  await openAs(page, 'student');
  await page.getByLabel('মেনু').click();
  await page.getByLabel('ডার্ক মোড').click();
  const root = page.locator('html');
  await expect(root).toHaveCSS('background-color', 'rgb(23, 21, 15)');
  await page.reload();
  // Waiting for the home page makes sure that the colour is read from the restarted client.
  await expect(home(page)).toBeVisible();
  await expect(root).toHaveCSS('background-color', 'rgb(23, 21, 15)');
});

test('code that was lost on the way is tried again; for code that is gone the client starts anew', async ({
  page,
}) => {
  const code = /root_screen-.*\.js$/;
  // The route has to stand before the client opens, because this code is asked for at the start.
  // Aborting looks like a lost connection, so the page offers to try again and needs no restart
  // once the route is gone.
  await page.route(code, (route) => route.abort());
  await openAs(page, 'student');
  await expect(page.getByText('সার্ভারে সংযোগ করা যায়নি — ইন্টারনেট দেখুন')).toBeVisible();
  await page.unroute(code);
  await page.getByRole('button', { name: 'আবার চেষ্টা' }).click();
  await expect(page.getByRole('heading', { name: 'তানিয়া রহমান' })).toBeVisible();

  // Another version has taken its place on the server.
  const gone = /notifications_screen-.*\.js$/;
  // Here the server does answer, but with a 404. Asking again would not bring the file back, so
  // the page offers a restart in place of another try.
  await page.route(gone, (route) => route.fulfill({ status: 404 }));
  await page.getByLabel('নোটিফিকেশন').click();
  await expect(page.getByText('নতুন সংস্করণ এসেছে।')).toBeVisible();
  await page.unroute(gone);
  await page.getByRole('button', { name: 'আবার চালু করুন' }).click();
  await expect(page.getByRole('heading', { name: 'তানিয়া রহমান' })).toBeVisible();
});

test('odd replies leave a gap or one line, never a broken page', async ({ page, backend }) => {
  // Both replies are valid JSON of the wrong shape: an id that is no number, a name that is a
  // list, and a list where a count belongs. The home page has to open without them.
  backend.faults.next('/me', { reply: { id: 'x', name: ['?'] } });
  backend.faults.next('/notifications/unread-count', { reply: [] });
  await openAs(page, 'student');
  await expect(home(page)).toBeVisible();

  // The list itself is sound, but no entry in it is a usable notification. Such entries must not
  // take the whole page down with them.
  backend.faults.next('/notifications', { reply: { items: [7, { title: {} }, null] } });
  await page.getByLabel('নোটিফিকেশন').click();
  await expect(page.getByRole('heading', { name: 'নোটিফিকেশন' })).toBeVisible();
  await page.getByLabel('ফিরে যান').click();

  // Now the outer shape is wrong, a list in place of an object with `items`. Nothing can be shown
  // from that, so one line tells of the error. The fault is used up by then, and the next try gets
  // a proper reply.
  backend.faults.next('/notifications', { reply: [] });
  await page.getByLabel('নোটিফিকেশন').click();
  await expect(page.getByText(/^ত্রুটি: /)).toBeVisible();
  await page.getByRole('button', { name: 'আবার চেষ্টা' }).click();
  await expect(page.getByText('Kelvano-তে স্বাগতম')).toBeVisible();
});

test('what fails while drawing is reported once', async ({ page, backend }) => {
  await open(page);
  await page.evaluate(() => {
    // `void` leaves each promise without a handler, so that each of the three reaches the page as
    // an unhandled rejection. They are alike, and one report has to stand for them all.
    for (let i = 0; i < 3; i++) void Promise.reject(new RangeError('again and again'));
  });
  await expect.poll(() => backend.world.failureReports.length).toBe(1);
  expect(backend.world.failureReports[0]?.report).toMatchObject({
    type: 'UncaughtAsync/RangeError',
    message: 'again and again',
  });
});

test('a session that ends while nobody looks leads to sign-in all the same', async ({
  page,
  backend,
}) => {
  await openAs(page, 'student');
  // The element is fetched while the page still draws. Playwright's own click waits until a button
  // holds still from one frame to the next, which would not happen once the frames stop, so the
  // click further down is made inside the page.
  const bell = await page.getByLabel('নোটিফিকেশন').elementHandle();
  backend.world.sessions.length = 0;
  // A hidden page draws no frames.
  await page.evaluate(() => {
    // The callback is dropped and never called, so whatever the client puts off to the next frame
    // does not happen.
    window.requestAnimationFrame = () => 0;
  });
  await bell?.evaluate((button) => (button as HTMLElement).click());
  // By default this wait checks once per animation frame and would hang here, so it polls every 50
  // milliseconds.
  await page.waitForFunction(() => document.querySelector('input[type=password]'), null, {
    polling: 50,
  });
});

test('an offer’s link signs the visitor in; a silent backend holds nobody up', async ({
  page,
  backend,
}) => {
  const { world } = backend;
  const { name, mobile } = world.people[0]!;
  const { code } = signUp(world, addOffer(world), { name, mobile });
  const link = `/app/?j=${code}`;
  // The clock is replaced before the page opens, so that the client's timers run only as far as
  // the test lets them.
  await page.clock.install();
  // The function that would let the reply go is not kept: for this visit the backend stays silent.
  await holdBack(page, '/exam-offers/claim');
  await open(page, link);
  await page.clock.runFor(4000);
  await expect(page.getByRole('button', signInButton)).toBeHidden();
  // After 4 seconds the client is still waiting, and after 8.1 seconds in all it has given up and
  // shows the sign-in page. Its limit lies between the two.
  await page.clock.runFor(4100);
  await expect(page.getByRole('button', signInButton)).toBeVisible();

  // Giving up must not spoil the link: opened once more, it signs its owner in.
  await open(page, link);
  await expect(page.getByRole('heading', { name })).toBeVisible();
});

test('a sign-in over an exam that was loading brings it; who leaves it without one signs in then', async ({
  page,
  backend,
}) => {
  const { sessions } = backend.world;
  const exam = addExam(backend.world);
  const signInForm = page.getByRole('button', signInButton);
  const press = (name: string) => page.getByRole('button', { name }).click();
  // The questions are the first to find out.
  await page.route(
    '**/questions',
    (route) => {
      // The sessions go just before this request is passed on, so it is the first to be refused.
      // The route works once only, or the repeated request after the sign-in would end the new
      // session too.
      sessions.length = 0;
      return route.continue();
    },
    { times: 1 },
  );
  await sitExam(page, exam.id);
  await expect(signInForm).toBeVisible();
  await signIn(page, 'student');
  // An answer can be chosen without opening the exam again, so the sign-in itself brought the
  // questions.
  await choose(page, 1, 1);

  sessions.length = 0;
  await press('জমা দিন (1/10)');
  await page.getByRole('dialog').getByRole('button', { name: 'জমা দিন' }).click();
  await expect(signInForm).toBeVisible();
  // Going back leads out of the sign-in page and then out of the exam, which has to be confirmed.
  // The message about the ended session comes with the sign-in page that follows.
  await press('ফিরে যান');
  await press('ফিরে যান');
  await press('বের হয়ে যান');
  await expect(message(page)).toHaveText('আপনার লগইনের মেয়াদ শেষ হয়ে গেছে। আবার লগইন করুন।');
  await signIn(page, 'student');
  await expect(home(page)).toBeVisible();
});

test('what somebody has typed outlives the end of their session', async ({ page, backend }) => {
  const { world } = backend;
  await openAs(page, 'student', ['support']);
  await page.getByRole('button', { name: 'নতুন টিকিট' }).click();
  const sheet = page.getByRole('dialog');
  const words = sheet.getByLabel('বিস্তারিত লিখুন');
  await sheet.getByLabel('বিষয়').fill('ফি');
  await words.fill('টাকা দিয়েছি, কোর্স খোলেনি');
  // What the client asks for at its start would find out first.
  await upToDate(page);
  world.sessions.length = 0;
  const send = () => sheet.getByRole('button', { name: 'পাঠান' }).click();
  await send();
  await expect(page.getByRole('button', signInButton)).toBeVisible();
  await expect(message(page)).toHaveText('আপনার লগইনের মেয়াদ শেষ হয়ে গেছে। আবার লগইন করুন।');
  // Who closes the sign-in page can still read it, and needs that page to send it.
  await page.goBack();
  await expect(words).toHaveValue('টাকা দিয়েছি, কোর্স খোলেনি');
  await send();
  await signIn(page, 'student');
  await expect(words).toHaveValue('টাকা দিয়েছি, কোর্স খোলেনি');
  await send();
  await expect(sheet).toBeHidden();
  // The form was sent three times, twice without a session. Only the last may have made a ticket.
  expect(world.tickets.filter(({ subject }) => subject === 'ফি')).toHaveLength(1);
});

for (const who of ['student', 'second student'] as const) {
  test(`what somebody was writing is theirs, though nobody could say who they are: the ${who}`, async ({
    page,
    backend: { world, faults },
  }) => {
    // Twenty failures in a row keep the client from learning whose session it has. It therefore
    // has no name to compare when somebody signs in later.
    faults.next('/me', { cut: true, times: 20 });
    await openAs(page, 'student', ['support']);
    await page.getByRole('button', { name: 'নতুন টিকিট' }).click();
    const sheet = page.getByRole('dialog');
    const words = sheet.getByLabel('বিস্তারিত লিখুন');
    await sheet.getByLabel('বিষয়').fill('ফি');
    await words.fill('টাকা দিয়েছি, কোর্স খোলেনি');
    await upToDate(page);
    world.sessions.length = 0;
    await sheet.getByRole('button', { name: 'পাঠান' }).click();
    await expect(page.getByRole('button', signInButton)).toBeVisible();
    await signIn(page, who);
    // The same student finds the words again. For anybody else they have to be gone from the page
    // altogether, not just hidden beneath something.
    if (who === 'student') await expect(words).toHaveValue('টাকা দিয়েছি, কোর্স খোলেনি');
    else {
      await expect(home(page)).toBeVisible();
      await expect(words).toHaveCount(0);
    }
  });
}

test('an exam goes on after a new sign-in, though nobody could say at its start who sat it', async ({
  page,
  backend: { world, faults },
}) => {
  const exam = addExam(world);
  faults.next('/me', { cut: true, times: 20 });
  await sitExam(page, exam.id);
  await choose(page, 1, 1);
  world.sessions.length = 0;
  await page.getByRole('button', { name: 'জমা দিন (1/10)' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'জমা দিন' }).click();
  await expect(page.getByRole('button', signInButton)).toBeVisible();
  await signIn(page, 'student');
  // The second answer brings the button to 2/10, which shows that the first one outlived the
  // sign-in.
  await choose(page, 2, 1);
  await page.getByRole('button', { name: 'জমা দিন (2/10)' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'জমা দিন' }).click();
  await expect(page.getByRole('heading', { name: 'ফলাফল', exact: true })).toBeVisible();
});

test('what was saved holds nobody; who closes the sign-in page is offered it again for the next thing', async ({
  page,
  backend: { world },
}) => {
  await openAs(page, 'student', ['profile']);
  const name = page.getByLabel('নাম', { exact: true });
  const signInForm = page.getByRole('button', signInButton);
  const save = () => page.getByRole('button', { name: 'সংরক্ষণ করুন' }).click();
  await name.fill('তানিয়া আক্তার');
  await upToDate(page);
  world.sessions.length = 0;
  await save();
  await expect(signInForm).toBeVisible();
  // Closing the sign-in page leaves the name in its field, not yet saved. The next thing that
  // needs a session then has to offer the sign-in again, though it was turned down once.
  await page.goBack();
  await expect(name).toHaveValue('তানিয়া আক্তার');
  await expect(signInForm).toBeHidden();
  await page.getByRole('button', { name: 'বুকমার্ক' }).click();
  await signIn(page, 'student');
  await page.goBack();
  await save();
  await expect(message(page)).toHaveText('সংরক্ষণ হয়েছে');

  // The name is saved now, so nothing has to be kept. When the session ends this time, the profile
  // is taken away and does not wait beneath the sign-in page.
  await upToDate(page);
  world.sessions.length = 0;
  await page.getByRole('button', { name: 'বুকমার্ক' }).click();
  await expect(signInForm).toBeVisible();
  await expect(name, 'nothing waits beneath').toHaveCount(0);
});

test('a written exam outlives the end of the session; its photos go on after it, also after a restart', async ({
  page,
  backend: { world },
}) => {
  const exam = addWrittenExam(world);
  await openAs(page, 'student', ['written', { id: exam.id }]);
  await page.getByRole('button', { name: 'পরীক্ষা শুরু করুন' }).click();
  const signInForm = page.getByRole('button', signInButton);
  /**
   * A page of paper, so wide. The session ends while the camera is open: any request that still comes may
   * then bring the sign-in page.
   */
  const shootAsSessionEnds = async (width: number) => {
    // The photo is drawn in the page, which has a canvas. It comes over as a plain list of
    // numbers, from which `Buffer.from` makes the file. The width is passed in as an argument,
    // since the function in the page cannot see the test's variables.
    const drawn = await page.evaluate(async (width) => {
      const paper = new OffscreenCanvas(width, 1600);
      paper.getContext('2d')!.fillRect(0, 0, width, 800);
      const photo = await paper.convertToBlob({ type: 'image/jpeg' });
      return [...new Uint8Array(await photo.arrayBuffer())];
    }, width);
    // The wait for the file chooser begins before the click that opens it, or the event could be
    // missed.
    const camera = page.waitForEvent('filechooser');
    await page.getByRole('button', { name: 'ক্যামেরায় ছবি তুলুন' }).click();
    const file = { name: `${width}.jpg`, mimeType: 'image/jpeg', buffer: Buffer.from(drawn) };
    const chooser = await camera;
    world.sessions.length = 0;
    await chooser.setFiles(file);
  };
  const arrived = (number: number) =>
    expect(page.getByRole('button', { name: `পাতা ${number}`, exact: true })).toBeVisible();
  await shootAsSessionEnds(800);
  await expect(signInForm).toBeVisible();
  await signIn(page, 'student');
  await arrived(1);
  await upToDate(page);

  await shootAsSessionEnds(900);
  await expect(signInForm).toBeVisible();
  // Beneath that page it is made small, and kept.
  await expect(page.locator('[data-key=written-waiting]')).toContainText('1 টি ছবি');
  // The reload drops whatever was held in memory, so the second page can only arrive from what had
  // been stored.
  await page.reload();
  await signIn(page, 'student');
  await arrived(2);
  // The widths tell the two photos apart: 800 before 900 means that both arrived, once each and in
  // the order they were taken.
  const pages = world.scriptPages.filter(({ scriptId }) => scriptId === world.scripts.at(-1)!.id);
  expect(pages.map(({ width }) => width)).toEqual([800, 900]);
});
