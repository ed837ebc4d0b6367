import { existsSync } from 'node:fs';
import { type Phone, standInPhone } from '../src/device/stand_in_phone';
import { acceptRules, choose } from './exam';
import { addExam, expect, home, test as inBrowser, signIn } from './kelvano';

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
    await page.addInitScript({ content: `(${standInPhone})(localStorage)` });
    await page.route('https://localhost/**', (route) => {
      const file = APP + new URL(route.request().url()).pathname.replace(/\/$/, '/index.html');
      return existsSync(file) ? route.fulfill({ path: file }) : route.fulfill({ status: 404 });
    });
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

test('the app keeps its person and its scheme, and goes back with the phone’s button @core', async ({
  page,
  app,
}) => {
  await signIn(page, 'student');
  await page.getByRole('button', { name: 'নোটিফিকেশন' }).click();
  await expect(home(page)).toBeHidden();
  await app.tell('App.backButton');
  await expect(home(page)).toBeVisible();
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
  world.offerSignups.push({ id: 1, code: 'mine', personId: 1, examEventId: exam.id });
  const tapLink = (query: string) =>
    app.tell('App.appUrlOpen', { url: `https://example.com/app/?${query}` });

  await tapLink('j=mine');
  await expect(page.getByRole('heading', { name: exam.title })).toBeVisible();
  await page.getByRole('button', { name: 'পরীক্ষা দিন' }).click();
  await acceptRules(page);
  await choose(page, 1, 1);
  await tapLink(`exam=${other.id}`);
  await choose(page, 2, 1);

  await app.tell('ExamGuard.call', { method: 'onScreenCapture' });
  await expect(page.getByRole('dialog')).toContainText('খাতা বাতিল');
  expect(world.integrityEvents.at(-1)).toMatchObject({ kind: 'SCREENSHOT', personId: 1 });
  await page.getByRole('dialog').getByRole('button', { name: 'বুঝেছি' }).click();
  await expect.poll(app.asked).toContainEqual(['ExamGuard.stop', {}]);
  await tapLink(`exam=${other.id}`);
  await expect(page.getByRole('heading', { name: other.title })).toBeVisible();
});
