import { existsSync } from 'node:fs';
import type { Page, Route } from '@playwright/test';
import { type Phone, standInPhone } from '../src/device/stand_in_phone';
import { openDesk } from './desks';
import { acceptRules, choose } from './exam';
import {
  addExam,
  addOffer,
  addPages,
  addScript,
  addWrittenExam,
  expect,
  holdBack,
  home,
  test as inBrowser,
  message,
  release,
  signIn,
  signUp,
} from './kelvano';

/**
 * The packed client has to be in this folder before the tests run; a file that is not there is
 * answered with 404.
 */
const APP = '.cache/android';

interface App {
  /** The phone makes an event. */
  tell: (event: string, data?: object) => Promise<void>;
  /** Everything that the client has asked of the phone since it started. */
  asked: () => Promise<Phone['asked']>;
}

/** The client as the app packs it, on its own origin, with a phone around it. */
const test = inBrowser.extend<{ app: App }>({
  app: async ({ page, backend }, use) => {
    // The function goes into the page as source text, so it can use nothing from outside itself.
    // It runs anew on each load, and what it keeps in `localStorage` outlasts a reload.
    await page.addInitScript({ content: `(${standInPhone})(localStorage)` });
    await page.route('https://localhost/**', (route) => {
      // `/` becomes `.cache/android/index.html`, and `/a/b.js` becomes `.cache/android/a/b.js`.
      const file = APP + new URL(route.request().url()).pathname.replace(/\/$/, '/index.html');
      return existsSync(file) ? route.fulfill({ path: file }) : route.fulfill({ status: 404 });
    });
    // Playwright asks the route added last first, so API calls on the app's own origin come here
    // and not to the files above.
    await page.route('**/api/**', async (route) => {
      const { pathname, search } = new URL(route.request().url());
      const response = await route.fetch({ url: backend.url + pathname + search });
      return route.fulfill({ response });
    });
    await page.goto('https://localhost/');
    await use({
      tell: (event, data) =>
        page.evaluate(([event, data]) => phone.tell(event, data), [event, data] as const),
      asked: () => page.evaluate(() => phone.asked),
    });
    // What is still asked for at the end gets no answer.
    await page.unrouteAll({ behavior: 'ignoreErrors' });
  },
});

/** In the page. */
declare const phone: Phone;

/** Starts the app anew at this page, as its person had left it. */
async function openAgain(page: Page, uid: number, spot: { k: string; a: object }): Promise<void> {
  // The trail carries the time and the person's id, so `uid` has to be that of whoever is signed
  // in.
  const trail = JSON.stringify({ at: Date.now(), uid, trail: [spot] });
  // The app writes down where it is whenever it goes.
  const kept = await page.addInitScript((trail) => {
    localStorage['preference:resume_trail_v2'] = trail;
  }, trail);
  await page.reload();
  // Left in place, it would put the app back at this page on later reloads as well.
  await kept.dispose();
}

test('the app keeps its person and its scheme, and goes back with the phone’s button @core', async ({
  page,
  app,
}) => {
  await signIn(page, 'student');
  await page.getByRole('button', { name: 'নোটিফিকেশন' }).click();
  await expect(home(page)).toBeHidden();
  await app.tell('App.backButton');
  await expect(home(page)).toBeVisible();
  // On the home there is nothing left to close, so the same button now puts the app away.
  await app.tell('App.backButton');
  await expect.poll(app.asked).toContainEqual(['App.minimizeApp', {}]);

  await page.getByRole('button', { name: 'প্রোফাইল' }).click();
  await page.getByRole('switch', { name: 'ডার্ক মোড' }).click();
  // The phone keeps it a moment later.
  await page.waitForFunction(() => localStorage.getItem('preference:theme_mode'));
  await page.reload();
  await expect(home(page)).toBeVisible();
  await expect.poll(app.asked).toContainEqual(['SystemBars.colour', { colour: '#221f18' }]);
  const kept = await page.evaluate(() => Object.keys(localStorage));
  expect(kept).toEqual(expect.arrayContaining(['keystore:token', 'preference:theme_mode']));
  expect(kept, 'a page could read it').not.toContain('secure:token');
});

test('links reach the running app, but no exam; the phone reports on that', async ({
  page,
  app,
  backend,
}) => {
  const { world } = backend;
  const exam = addExam(world, { title: 'আমার পরীক্ষা' });
  const other = addExam(world, { title: 'আরেক পরীক্ষা' });
  const offer = addOffer(world, { examEventId: exam.id });
  const { name, mobile } = world.people[0]!;
  signUp(world, offer, { name, mobile, code: 'mine' });
  const tapLink = (query: string) =>
    app.tell('App.appUrlOpen', { url: `https://example.com/app/?${query}` });

  await tapLink('j=mine');
  await expect(page.getByRole('heading', { name: 'পরীক্ষার আমন্ত্রণ' })).toBeVisible();
  await page.getByRole('button', { name: 'পরীক্ষা দিন' }).click();
  await acceptRules(page);
  await choose(page, 1, 1);
  await tapLink(`exam=${other.id}`);
  // Question 2 can still be answered, which shows that the link did not take the person out of the
  // exam.
  await choose(page, 2, 1);

  await app.tell('ExamGuard.call', { method: 'onScreenCapture' });
  await expect(page.getByRole('dialog')).toContainText('খাতা বাতিল');
  expect(world.integrityEvents.at(-1)).toMatchObject({ kind: 'SCREENSHOT', personId: 1 });
  await page.getByRole('dialog').getByRole('button', { name: 'বুঝেছি' }).click();
  // The link is tapped again only after the guard has been stopped; now it has to open the other
  // exam.
  await expect.poll(app.asked).toContainEqual(['ExamGuard.stop', {}]);
  await tapLink(`exam=${other.id}`);
  await expect(page.getByRole('heading', { name: other.title })).toBeVisible();
});

const later = { name: 'পরে' };
const update = { name: 'এখনই আপডেট করুন' };

test('a newer app is told of, and can be put off until the next one', async ({
  page,
  app,
  backend,
}) => {
  const address = 'https://example.com/46.apk';
  backend.world.releases.push(release(46, { notes: 'দ্রুততর', url: address }));
  await signIn(page, 'student');
  const dialog = page.getByRole('dialog', { name: 'নতুন সংস্করণ এসেছে' });
  await expect(dialog.getByText('সংস্করণ 1.46.0')).toBeVisible();
  await dialog.getByRole('button', update).click();
  await expect.poll(app.asked).toContainEqual(['outsideLinks.open', { address }]);
  // Opening the address has left the dialog standing, so it still has to be put off by hand.
  await dialog.getByRole('button', later).click();
  await expect(dialog).toBeHidden();

  // The wait is set up before the reload, so that the reply cannot slip by. Without the reply, a
  // missing dialog would prove nothing.
  const asked = page.waitForResponse(/\/app-version/);
  await page.reload();
  await asked;
  await expect(home(page)).toBeVisible();
  // Nothing marks the moment when a dialog fails to come, so it gets a short while to appear.
  await page.waitForTimeout(300);
  await expect(page.getByRole('dialog')).toHaveCount(0);

  // The page that was open comes back first, and takes nothing out of the reader's sight.
  await page.getByLabel('নোটিফিকেশন').click();
  const welcome = page.getByText('Kelvano-তে স্বাগতম');
  await expect(welcome).toBeVisible();
  // Putting off 46 holds for 46 only, so 47 is told of again.
  backend.world.releases.push(release(47));
  backend.faults.next('/me', { stallMs: 1500 });
  await page.reload();
  // Attached, not visible: the dialog may already be lying over the page.
  await expect(welcome).toBeAttached();
  await expect(dialog.getByText('সংস্করণ 1.47.0')).toBeVisible();
});

test('a mandatory app stands above all, whatever opens or ends beneath it', async ({
  page,
  app,
  backend,
}) => {
  // Whoever writes an exam is spared.
  backend.world.scripts.length = 0;
  await signIn(page, 'student');
  await page.getByLabel('নোটিফিকেশন').click();
  await expect(page.getByText('Kelvano-তে স্বাগতম')).toBeVisible();

  // The address lacks its scheme, so the button ends in a message rather than in a call to the
  // phone.
  const url = 'example.com/without-https.apk';
  backend.world.releases.push(release(46, { isMandatory: true, requiresReinstall: true, url }));
  backend.faults.next('/me', { stallMs: 1500 });
  await page.reload();
  const dialog = page.getByRole('dialog', { name: 'আপডেট করা আবশ্যক' });
  await expect(dialog).toBeVisible();
  // The page that was open comes back beneath it.
  await expect(page.getByText('Kelvano-তে স্বাগতম')).toBeAttached();
  await dialog.getByRole('button', update).click();
  await expect(message(page)).toHaveText('লিংক খোলা যায়নি');
  await expect(dialog.getByRole('button', later)).toHaveCount(0);
  // Escape, a click beside the dialog and the phone's button are the usual ways to close one; here
  // it has to outlast them.
  await page.keyboard.press('Escape');
  await page.mouse.click(5, 5);
  await app.tell('App.backButton');
  await expect(dialog).toBeVisible();

  const letGo = await holdBack(page, '/me');
  await page.reload();
  await expect(dialog).toBeVisible();
  // The sessions end while the reply is held, so the client learns of it with the dialog already
  // up.
  backend.world.sessions.length = 0;
  letGo();
  await expect(page.getByText('আপনার লগইনের মেয়াদ শেষ')).toBeVisible();
  await expect(dialog).toBeVisible();
});

test('a build that the console announces asks the app to update, until it is taken back', async ({
  page,
  app,
  browser,
  backend: { world, faults },
}) => {
  world.scripts.length = 0;
  await signIn(page, 'student');
  const admin = await openDesk(browser, 'অ্যাপ আপডেট');
  const add = admin.getByRole('button', { name: 'রিলিজ যোগ করুন' });
  await admin.getByLabel('সংস্করণ (যেমন 1.0.5)').fill('1.0.46');
  // The first try lacks the versionCode and is refused, with what was typed left in the form.
  await add.click();
  await expect(message(admin)).toHaveText('versionCode (সংখ্যা) ও সংস্করণের নাম দুটোই দিন।');
  await admin.getByLabel('versionCode').fill('46');
  await admin.getByLabel('কী নতুন (ব্যবহারকারী এটাই পড়বে)').fill('দ্রুততর');
  await admin.getByRole('switch', { name: 'বাধ্যতামূলক' }).click();
  // The method is named so that only the adding is hit, and not the reading of the list at the
  // same address. The release is stored, and the console has to show it, empty the form and not
  // add a second one.
  faults.next('POST /admin/app-releases', { cut: 'reply' });
  await add.click();
  await expect(admin.getByText('v1.0.46')).toBeVisible();
  await expect(admin.getByRole('switch', { name: 'বাধ্যতামূলক' })).not.toBeChecked();
  expect(world.releases).toHaveLength(1);

  await page.reload();
  const dialog = page.getByRole('dialog', { name: 'আপডেট করা আবশ্যক' });
  await expect(dialog.getByText('দ্রুততর')).toBeVisible();
  await dialog.getByRole('button', update).click();
  // No address was typed, so the one to expect is taken from what the backend stored.
  const address = world.releases[0]?.url;
  await expect.poll(app.asked).toContainEqual(['outsideLinks.open', { address }]);

  await admin.getByRole('button', { name: 'মুছে দিন' }).click();
  await expect(admin.getByText('— এখনো কোনো রিলিজ ঘোষণা করা হয়নি —')).toBeVisible();
  await page.reload();
  await expect(home(page)).toBeVisible();
  await expect(dialog).toHaveCount(0);
});

// `app` is named although it is not used: Playwright sets up a fixture only for a test that asks
// for it.
test('a session that ends first does not open a way around a mandatory app', async ({
  page,
  app: _,
  backend,
}) => {
  // The first version reply has to be in before the release exists, so that the app hears of it
  // only after the reload.
  await Promise.all([page.waitForResponse(/\/app-version/), signIn(page, 'student')]);
  backend.world.releases.push(release(46, { isMandatory: true }));
  const held: Route[] = [];
  // Both requests are kept unanswered, to be let go one by one; `void` drops the number that
  // `push` returns.
  await page.route(/\/api\/(me|app-version)/, (route) => void held.push(route));
  await page.reload();
  await expect.poll(() => held.length).toBe(2);
  backend.world.sessions.length = 0;
  // `fallback` hands the request to the fixture's route, which takes it to the backend. The login
  // is found to have ended before the version is known.
  await held[0]?.fallback();
  await expect(page.getByText('আপনার লগইনের মেয়াদ শেষ')).toBeVisible();
  await held[1]?.fallback();
  await expect(page.getByRole('dialog', { name: 'আপডেট করা আবশ্যক' })).toBeVisible();
});

test('nobody is kept out of a running exam by a mandatory app', async ({
  page,
  app: _,
  backend,
}) => {
  backend.world.releases.push(release(46, { isMandatory: true }));
  // An exam that ends a minute from now is written where the app keeps its clocks. With it the
  // mandatory release can be put off, which is otherwise not offered.
  await page.evaluate(() => {
    const ends_at = new Date(Date.now() + 60_000).toISOString();
    localStorage['preference:exam_clock:l:5'] = JSON.stringify({ session_id: 1, ends_at });
  });
  await page.reload();
  await signIn(page, 'student');
  await page.getByRole('button', later).click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('nor out of a written one, until the script is handed in', async ({
  page,
  app: _,
  backend: { world },
}) => {
  world.scripts.length = 0;
  world.scriptPages.length = 0;
  const exam = addWrittenExam(world);
  // A draft in another exam counts as writing, so the first release can be put off from the home.
  const elsewhere = addScript(world, addWrittenExam(world), 1, { status: 'DRAFT' });
  world.releases.push(release(46, { isMandatory: true }));
  await signIn(page, 'student');
  await page.getByRole('button', later).click();
  // That draft and the release are cleared away, so that from here on only the exam opened below
  // can spare the person.
  elsewhere.status = 'SUBMITTED';
  world.releases.length = 0;
  await expect(home(page)).toBeVisible();
  const spot = { k: 'written', a: { id: exam.id } };
  await openAgain(page, 1, spot);
  await page.getByRole('button', { name: 'পরীক্ষা শুরু করুন' }).click();
  await expect(page.locator('[data-key=written-clock]')).toBeVisible();
  world.releases.push(release(47, { isMandatory: true }));
  const asked = page.waitForResponse(/\/app-version/);
  await openAgain(page, 1, spot);
  await asked;
  await expect(page.locator('[data-key=written-clock]')).toBeVisible();
  // It waits on the home, and can be put off there.
  await expect(page.getByRole('dialog')).toHaveCount(0);
  // The photo is put straight into the backend's data; the button then counts one.
  addPages(world, world.scripts.at(-1)!, 1);
  await openAgain(page, 1, spot);
  await page.getByRole('button', { name: 'খাতা জমা দিন (1 টি ছবি)' }).click();
  await expect(message(page)).toContainText('খাতা জমা হয়েছে।');
  // With the script handed in nothing is being written any more, and the release can no longer be
  // put off.
  await page.reload();
  await expect(page.getByRole('dialog', { name: 'আপডেট করা আবশ্যক' })).toBeVisible();
});

test('a photo that came while the app was ended goes into its own exam', async ({
  page,
  app,
  backend: { world },
}) => {
  const [exam, other] = [addWrittenExam(world), addWrittenExam(world)];
  const sent: string[] = [];
  // Added after the fixture's routes, so uploads are noted and answered here and do not reach the
  // backend.
  await page.route('**/pages', (route) => {
    sent.push(`${route.request().url()} ${route.request().postData()}`);
    return route.fulfill({ json: { page: {} } });
  });
  await page.route('**/photos/**', (route) => route.fulfill({ body: 'a photo' }));
  await signIn(page, 'student');
  const openExam = (id: number) => openAgain(page, 1, { k: 'written', a: { id } });
  await openExam(exam.id);
  await page.getByRole('button', { name: 'পরীক্ষা শুরু করুন' }).click();
  await expect(page.locator('[data-key=written-submit]')).toBeVisible();
  await page.evaluate((id) => {
    localStorage[`/photos/1-${id}/17.jpg`] = '';
  }, exam.id);

  await openExam(other.id);
  // The other exam asks with its own owner, so it does not get this photo.
  await expect.poll(app.asked).toContainEqual(['PhotoPicker.waiting', { owner: `1-${other.id}` }]);
  // On a dead line nobody can say who this is: the phone still knows whose photo waits.
  const dead = /\/api\//;
  // Laid over the route that notes uploads, so a try that fails here is not in `sent`.
  await page.route(dead, (route) => route.abort());
  await openExam(exam.id);
  const photo = `/photos/1-${exam.id}/17.jpg`;
  await expect.poll(app.asked).toContainEqual(['PhotoPicker.drop', { photo }]);
  // The phone has been told to drop the photo, but it is not lost: the page still counts it as
  // waiting.
  await expect(page.locator('[data-key=written-waiting]')).toContainText('1 টি ছবি এখনো যায়নি');
  expect(sent).toEqual([]);
  await page.unroute(dead);
  await page.getByRole('button', { name: 'আবার চেষ্টা' }).last().click();
  await expect.poll(() => sent).toHaveLength(1);
  // The `s` flag lets the dot run over the line breaks between the address and the file's name in
  // the body.
  expect(sent[0]).toMatch(new RegExp(`/written/${exam.id}/pages .*filename="17.jpg"`, 's'));
});

test.describe('in an older web view, whoever made it', () => {
  // Holds for this group only. The client has to judge by the Chrome version in it, here 110.
  test.use({
    userAgent: 'Mozilla/5.0 (Linux; Android 7.0) Version/4.0 Chrome/110.0.5481.65 Mobile',
  });

  test('the app says what to update', async ({ page, app: _ }) => {
    await expect(page.getByText('ওয়েব ভিউ আপডেট করতে হবে')).toBeVisible();
  });
});

test('a mark sheet goes where the person wants it, as the backend wrote it', async ({
  page,
  app,
  backend: { world },
}) => {
  const { id } = addWrittenExam(world, { title: 'রচনা' });
  await signIn(page, 'administrator');
  // The trail only counts for its own person, so the administrator's id is looked up for it.
  const admin = world.people.find(({ isAdmin }) => isAdmin)!;
  await openAgain(page, admin.id, { k: 'admin.written', a: { id, title: null } });
  await page.getByRole('button', { name: 'মার্কশিট নামান (Excel)' }).click();
  const name = `marksheet-${id}.csv`;
  await expect.poll(app.asked).toContainEqual(['SaveDialog.save', { id: 1, name }]);
  const pieces = (await app.asked()).filter(([call]) => call === 'SaveDialog.add');
  // Each piece is decoded by itself and the bytes are joined before they become text, since a
  // Bengali letter takes three bytes and could be split between two pieces.
  const bytes = pieces.map(([, part]) => Buffer.from((part as { piece: string }).piece, 'base64'));
  // The byte order mark at the front has to survive the way through the phone.
  expect(Buffer.concat(bytes).toString()).toMatch(/^\uFEFFক্রম,নাম,/);
});
