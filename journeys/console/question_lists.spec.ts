/*
 * Checks in a browser how long lists of questions, in the bank and in a course, behave while they
 * are filtered, searched, paged, selected from, moved, mended, deleted and copied. The tests fill
 * `world` directly, act through the page, and compare what it shows with what `world` holds or
 * with the requests that went out. The bank tests start from `openBank`, whose `asked` array goes
 * on growing while a test runs.
 */
import type { Locator, Page } from '@playwright/test';
import { openDesk } from '../desks';
import {
  addExam,
  addManyQuestions,
  attach,
  type Backend,
  DEMO_COURSES,
  expect,
  holdBack,
  message,
  openAs,
  test,
} from '../kelvano';

/** On the page, or on what stands over it. */
async function choose(on: Page | Locator, field: RegExp, entry: string | RegExp): Promise<void> {
  await on.getByRole('button', { name: field }).first().click();
  // Only a locator has a `page` method, so this tells the two apart. The entry is sought on the
  // whole page because a menu need not lie inside the sheet that holds its button.
  const page = 'page' in on ? on.page() : on;
  await page.getByRole('menuitemradio', { name: entry }).first().click();
}

/** How many questions the list holds by now; not all of them are drawn. */
const expectRows = (page: Page, count: number) =>
  expect(page.getByRole('listitem').first()).toHaveAttribute('aria-setsize', String(count));

/** What is asked for from now on, without what goes with every request. */
function watchRequests(page: Page, path: string): string[] {
  const asked: string[] = [];
  page.on('request', (request) => {
    const { pathname, searchParams } = new URL(request.url());
    // The path must match in full, so a request to `/admin/questions/set-topic` is not counted as
    // one for `/admin/questions`.
    if (pathname !== `/api${path}`) return;
    searchParams.delete('per_page');
    asked.push(searchParams.toString());
  });
  return asked;
}

/** The bank with a few hundred questions, narrowed to one subject. */
async function openBank(page: Page, { world }: Backend) {
  addManyQuestions(world, 300);
  const subject = world.subjects[0]!;
  // A function rather than a number, because tests move questions to other topics: each call
  // counts anew. A topic names its subject by name, not by id.
  const own = () => {
    const topics = world.topics.filter((topic) => topic.subject === subject.name);
    return world.questions.filter(({ topicId }) => topics.some(({ id }) => id === topicId));
  };
  // Listening has to begin before the desk opens, or the first `page=1` would be missing from
  // `asked`.
  const asked = watchRequests(page, '/admin/questions');
  await openDesk(page, 'প্রশ্নব্যাংক');
  await expect(page.getByText(`মোট ${world.questions.length}`)).toBeVisible();
  const more = page.getByRole('button', { name: 'আরও লোড করুন' });
  return { subject, own, asked, more };
}

test('the bank shows what its filters say, however fast they change', async ({ page, backend }) => {
  const { subject, own, asked, more } = await openBank(page, backend);
  const search = page.getByLabel('প্রশ্ন খুঁজুন…');
  // While a page is on its way, filters are only gathered.
  const letGo = await holdBack(page, '/admin/questions');
  await more.click();
  await choose(page, /^বিষয়/, subject.name);
  await choose(page, /^মান/, 'সহজ');
  await choose(page, /^মান/, 'সব');
  await search.fill('x');
  await expectRows(page, 20);
  letGo();
  await expect(page.getByText(`মোট ${own().length}`)).toBeVisible();
  // What is typed is not looked for yet.
  await more.click();
  await expectRows(page, 40);
  const by = `subject_id=${subject.id}`;
  // The difficulty that was set and taken back leaves no trace, and neither does `x`, since Enter
  // was not pressed. The subject alone is asked for, from page 1 again.
  expect(asked).toEqual(['page=1', 'page=2', `${by}&page=1`, `${by}&page=2`]);

  // Where the answer doesn't come, the old list says that it is old.
  backend.faults.next('GET /admin/questions', { cut: true, times: 3 });
  await search.press('Enter');
  await expect(page.getByText('নিচে আগের তথ্য')).toBeVisible();
  await expectRows(page, 40);
  await page.getByRole('button', { name: 'আবার চেষ্টা' }).click();
  await expect(page.getByText('নিচে আগের তথ্য')).toBeHidden();
  expect(asked.at(-1)).toBe(`${by}&q=x&page=1`);
});

test('whoever is far down in the bank and searches sees what is found from its start', async ({
  page,
  backend,
}) => {
  const { more } = await openBank(page, backend);
  for (const rows of [40, 60]) {
    await more.click();
    await expectRows(page, rows);
  }
  const search = page.getByLabel('প্রশ্ন খুঁজুন…');
  const first = page.locator('.k-light-list:not([data-leaving]) [aria-posinset="1"]');
  await more.scrollIntoViewIfNeeded();
  // Without this the last check would also pass on a page that never scrolled.
  await expect(first).not.toBeInViewport();
  await search.fill('x');
  await search.press('Enter');
  await expectRows(page, 20);
  await expect(first).toBeInViewport({ ratio: 1 });
});

test('selected questions get another topic, and those behind them move up', async ({
  page,
  backend,
}) => {
  const { subject, own, asked, more } = await openBank(page, backend);
  await choose(page, /^বিষয়/, subject.name);
  // The narrowed list has to be there before anything is selected, or the press would land on a
  // card of the old one.
  await expect(page.getByText(`মোট ${own().length}`)).toBeVisible();
  // A long press selects, and opens nothing. Another filter changes nothing about it.
  const cards = page.getByRole('listitem').getByRole('button');
  await cards.first().hover();
  // The button stays down until the count appears, as only the time that passes makes the press a
  // long one. After that a plain click adds the next card.
  await page.mouse.down();
  await expect(page.getByText('1 টি নির্বাচিত')).toBeVisible();
  await page.mouse.up();
  await cards.nth(1).click();
  await choose(page, /^মান/, 'কঠিন');
  await choose(page, /^মান/, 'সব');
  await expect(page.getByText(`মোট ${own().length}`)).toBeVisible();
  await expect(page.getByText('2 টি নির্বাচিত')).toBeVisible();

  const other = backend.world.subjects[1]!;
  const sheet = page.getByRole('dialog');
  const file = async () => {
    await page.getByRole('button', { name: 'অধ্যায় বসাও' }).click();
    await choose(sheet, /^বিষয়/, other.name);
    await choose(sheet, /^অধ্যায়/, /./);
    await sheet.getByRole('button', { name: /-এ বসিয়ে দিন$/ }).click();
  };
  backend.faults.next('POST /admin/questions/set-topic', { cut: true });
  await file();
  await expect(message(page)).toContainText('সংযোগ করা যায়নি');
  await file();
  // Two questions on the second try show that the failed one left the selection alone.
  await expect(message(page)).toContainText('২ টি প্রশ্ন');
  await expect(page.getByText(/টি নির্বাচিত/)).toBeHidden();

  // They are no longer of this subject.
  await expect(page.getByText(`মোট ${own().length}`)).toBeVisible();
  await expect(page.getByRole('listitem').filter({ hasText: other.name })).toHaveCount(0);
  await expectRows(page, 20);
  // Emptied in place, since the listener keeps pushing into this same array.
  asked.length = 0;
  await more.click();
  await expectRows(page, 40);
  expect(asked).toEqual([`subject_id=${subject.id}&page=2`]);
});

test('a question that was mended or deleted is so in the bank', async ({ page, backend }) => {
  const { more } = await openBank(page, backend);
  const { questions } = backend.world;
  await more.click();
  await expectRows(page, 40);
  const card = page.getByRole('listitem').nth(1);
  await card.click();
  await page.getByRole('textbox', { name: 'প্রশ্ন', exact: true }).fill('নতুন কথা');
  await page.getByRole('button', { name: 'সংরক্ষণ করুন' }).click();
  await expect(card).toContainText('নতুন কথা');
  await expectRows(page, 40);
  await card.click();
  await page.getByLabel('মুছে দিন').click();
  await page.getByRole('dialog').getByRole('button', { name: 'মুছে দিন' }).click();
  // `card` means whichever row is second, and after the deletion that is another question, so the
  // text is looked for instead.
  await expect(page.getByRole('listitem').filter({ hasText: 'নতুন কথা' })).toHaveCount(0);
  await expect(page.getByText(`মোট ${questions.length}`)).toBeVisible();
  // One of the loaded rows is gone, yet the count stays at 40: a question from behind fills the
  // gap.
  await expectRows(page, 40);
});

test('the questions of a course are copied together, at most 500 of them', async ({
  page,
  backend: { world },
}) => {
  addManyQuestions(world, 501);
  const courseId = DEMO_COURSES.bcs;
  const [exam, target] = ['বড় পরীক্ষা', 'নতুন পরীক্ষা'].map((title) =>
    addExam(world, { courseId, title, parts: [], questionIds: [] }),
  );
  for (const question of world.questions.slice(-501)) attach(world, exam!, question);
  // The last question is in both exams, so that the copy meets one that is already there.
  attach(world, target!, world.questions.at(-1)!);
  const spot = { course: courseId, title: 'বিসিএস', event: exam!.id };
  await openAs(page, 'administrator', ['admin.cq', spot]);
  await expect(page.getByText('২৫ টি দেখাচ্ছে • মোট ৫০১')).toBeVisible();
  await expect(page.getByRole('banner').getByText('বড় পরীক্ষা')).toBeVisible();
  await page.getByRole('button', { name: 'সব লোড করুন' }).click();
  await expect(page.getByText('৫০১ টি দেখাচ্ছে • মোট ৫০১')).toBeVisible();

  await page.getByRole('button', { name: 'সব নির্বাচন' }).click();
  const transfer = page.getByRole('button', { name: 'সরান/কপি' });
  await transfer.click();
  await expect(message(page)).toContainText('একসাথে সর্বোচ্চ ৫০০টি প্রশ্ন');
  // Takes the first question out of the selection: 501 − 1 = 500, which is just allowed. It must
  // not be the one that the target has already, or the counts below would differ.
  await page.getByRole('listitem').first().click();
  await transfer.click();
  const sheet = page.getByRole('dialog');
  await choose(sheet, /^লক্ষ্য কোর্স/, /বিসিএস/);
  await choose(sheet, /^লক্ষ্য পরীক্ষা/, /^নতুন পরীক্ষা/);
  await sheet.getByRole('button', { name: 'কপি করুন' }).click();
  await expect(message(page)).toHaveText('499 টি কপি হয়েছে (আগেই ছিল 1 টি)');
  expect(target!.questionIds).toHaveLength(500);
  await expect(page.getByText(/টি নির্বাচিত/)).toBeHidden();

  // Whoever looks for others selects anew; a deleted question is selected no more.
  const tick = page.getByRole('listitem').getByRole('button', { name: /^প্রশ্ন #/ });
  await tick.first().click();
  await choose(page, /^পরীক্ষা/, /^কোর্সের সব পরীক্ষা/);
  await expect(page.getByText(/টি নির্বাচিত/)).toBeHidden();
  await tick.first().click();
  await page.getByLabel('প্রশ্ন সম্পাদনা').first().click();
  await page.getByLabel('মুছে দিন').click();
  await page.getByRole('dialog').getByRole('button', { name: 'মুছে দিন' }).click();
  // The pattern is anchored at both ends, so the line has to hold the two counts and nothing else;
  // the total may be any number, as it now spans all exams of the course.
  await expect(page.getByText(/^২৫ টি দেখাচ্ছে • মোট [০-৯]+$/)).toBeVisible();
});
