/*
 * Follows a link to an exam from the invitation through the rules and the exam to the result, for
 * guests and for students with an account. Most steps run against the backend's world; where a
 * reply must have an exact or odd shape, `backend.faults.next` supplies the next one instead.
 * Replies are held back where their order matters. The later tests feed such replies to the
 * invitation and the result page to see which message wins.
 */
import type { Page } from '@playwright/test';
import { acceptRules, choose, question, sitExam } from './exam';
import {
  addExam,
  addOffer,
  DEMO_MOBILES,
  DEMO_PASSWORD,
  expect,
  holdBack,
  home,
  message,
  open,
  openAs,
  signUp,
  test,
  upToDate,
} from './kelvano';

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
const back = (page: Page) => press(page, 'ফিরে যান');
/** Of the page that is seen: those below it have such a field too. */
const mobileOn = (page: Page) => page.getByRole('textbox', { name: 'মোবাইল নম্বর' });
const START = 'পরীক্ষা শুরু করুন';
const LOOK = 'ফল দেখুন';

/**
 * Handing in takes two presses, the second in a dialog. That button is matched by its beginning
 * only, so its name may go on after the first word.
 */
async function handIn(page: Page) {
  await page.getByRole('button', { name: 'জমা দিন' }).click();
  await page.getByRole('dialog').getByRole('button', { name: /^জমা/ }).click();
}

test('a visitor takes an exam from its link, and finds the result again @core', async ({
  page,
  backend,
}) => {
  const { world } = backend;
  const exam = addExam(world, { accessMode: 'PUBLIC', solutionsPublic: true });
  const path = `/share/exam/${exam.id}`;
  await open(page, `/app/?exam=${exam.id}`);
  const name = page.getByLabel('নাম');
  const mobile = mobileOn(page);
  // The message is clicked away once read. The same text is expected several times, and an old one
  // left standing would satisfy the next check.
  const told = async (text: string) => {
    await expect(message(page)).toHaveText(text);
    await message(page).click();
  };

  // Spaces alone are no name.
  await name.fill('   ');
  await mobile.fill('01711111111');
  await press(page, START);
  await told('নাম লিখুন।');
  await name.fill(' সাদিয়া ');
  await mobile.fill(' 01711 ');
  await press(page, START);
  await told('সঠিক মোবাইল নম্বর দিন।');
  // The page's own check lets this pass, unlike the shorter 01711, so the rules open and it is the
  // server that has to refuse it.
  await mobile.fill(' abcdef ');
  await press(page, START);
  await back(page);
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await press(page, START);
  await expect(page.getByRole('dialog', { name: 'পরীক্ষার নিয়ম' })).toBeVisible();
  // Listening starts before the rules are accepted, because accepting is what sends the request.
  const sent = page.waitForRequest(/guest-start/);
  await acceptRules(page);
  // Both values are sent without the spaces around them, while the field keeps what was typed, as
  // seen later on going back.
  expect((await sent).postDataJSON()).toEqual({ name: 'সাদিয়া', mobile: 'abcdef' });
  await told('সঠিক মোবাইল নম্বর দিন।');
  await mobile.fill('01711111111');
  const begin = await holdBack(page, `${path}/guest-start`);
  // The rules were accepted in the attempt that the server refused, so this press starts at once
  // without showing them again.
  await press(page, START);
  await expect(page.getByRole('button', { name: START })).toHaveAttribute('aria-busy', 'true');
  begin();

  await choose(page, 1, 1);
  await handIn(page);
  // The number given at the start is carried over to the result page, so the guest need not type
  // it again.
  await expect(mobile).toHaveValue('01711111111');
  await expect(page.getByText('সাদিয়া')).toBeVisible();
  await expect(page.getByText(/^[০-৯.-]+ \/ ১০$/)).toBeVisible();
  await expect(question(page, 1)).toHaveCount(0);
  const first = page.getByRole('article', { name: 'প্রশ্ন ১', exact: true });
  await expect(first.getByText('আমার')).toBeVisible();
  await expect(first.getByRole('img', { name: /সঠিক উত্তর/ })).toHaveCount(1);

  await back(page);
  await expect(name, 'the invitation waited below').toHaveValue(' সাদিয়া ');
  await press(page, 'আগে দিয়েছি — মোবাইল দিয়ে ফল দেখুন');
  await expect(page.getByText('সেটি লিখে ফল দেখুন।')).toBeVisible();
  await mobile.fill('01711');
  await press(page, LOOK);
  await told('সঠিক মোবাইল নম্বর দিন।');
  await mobile.fill('01799999999');
  await press(page, LOOK);
  await expect(page.getByText('এই নম্বরে কোনো খাতা জমা পড়েনি।')).toBeVisible();

  // The reply to the first question comes last, and is nobody's business any more.
  const late = page.waitForResponse(/result$/);
  // Holds the request for the unknown number, so that the one for the right number, sent after it,
  // is answered first.
  const answer = await holdBack(page, `${path}/result`);
  await press(page, LOOK);
  await mobile.fill(' 01711111111 ');
  await mobile.press('Enter');
  await expect(page.getByRole('heading', { name: 'উত্তরপত্র' })).toBeVisible();
  answer();
  await late;
  // Nothing visible should happen now, so there is nothing to wait for but time: long enough for a
  // late reply to replace the result if it were still listened to.
  await page.waitForTimeout(100);
  await expect(page.getByRole('heading', { name: 'উত্তরপত্র' })).toBeVisible();
});

test('a guest who opens the link again goes on, with the minutes that were given', async ({
  page,
  backend: { world },
}) => {
  const exam = addExam(world, { accessMode: 'PUBLIC' });
  const start = async () => {
    await open(page, `/app/?exam=${exam.id}`);
    await page.getByLabel('নাম').fill('সাদিয়া');
    await mobileOn(page).fill('01711111111');
    await press(page, START);
    await acceptRules(page);
  };
  await start();
  await choose(page, 1, 1);
  // Ten minutes are added behind the page's back. A clock of 19 minutes shows both that the old
  // attempt goes on and that its new end was fetched; a fresh attempt would lack the extra ten.
  world.attempts.at(-1)!.endsAt += 10 * 60_000;
  await start();
  await expect(page.getByRole('timer')).toHaveText(/^19:/);
  // The answer chosen before the link was opened again has come back with the attempt.
  await expect(question(page, 1).locator('[aria-pressed=true]')).toBeVisible();
});

test('an explanation is pulled up to read, and down to go on @core', async ({ page, backend }) => {
  // Sixty paragraphs make the text far longer than the sheet, so there is something to scroll once
  // it is fully open.
  const explained = { index: 7, stem: 'কেন?', explanation: 'কারণ।\n\n'.repeat(60) };
  const items = [explained, { index: 8, stem: 'কবে?', explanation: ' ', topic: 'ইতিহাস' }];
  backend.faults.next('POST /share/exam/6/result', { reply: { found: true, items } });
  await open(page, '/app/?exam=6');
  await press(page, 'আগে দিয়েছি — মোবাইল দিয়ে ফল দেখুন');
  await mobileOn(page).fill('01711111111');
  await press(page, LOOK);
  await expect(page.getByRole('article', { name: 'প্রশ্ন ৮' })).toBeVisible();
  await expect(page.getByText('ইতিহাস')).toBeHidden();

  // Playwright refuses a name that fits two buttons, so this press also shows that the question
  // with a blank explanation offers none.
  await press(page, 'ব্যাখ্যা');
  const sheet = page.getByRole('dialog', { name: 'ব্যাখ্যা' });
  const heading = sheet.getByText('প্রশ্ন ৭');
  // The share of the screen that the sheet covers, in percent, from the top edge of its head. On a
  // height of 844 an edge at 337.6 gives 100 − 40 = 60.
  const height = async () => {
    const head = await sheet.locator('.k-stretch-top').boundingBox();
    return Math.round(100 - (head!.y / 844) * 100);
  };
  await expect(heading).toBeVisible();
  await expect(sheet.getByText('সঠিক উত্তর')).toBeHidden();
  await expect.poll(height).toBe(60);

  const browser = await page.context().newCDPSession(page);
  // Called without positions it sends an empty list of touch points, which is what the protocol
  // wants for `touchEnd`.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...ys: number[]) =>
    browser.send('Input.dispatchTouchEvent', { type, touchPoints: ys.map((y) => ({ x: 195, y })) });
  const drag = async (from: number, to: number) => {
    await touch('touchStart', from);
    // Ten even moves stand for a finger that slides: from 800 to 300 they come 50 apart.
    for (let part = 1; part <= 10; part++)
      await touch('touchMove', from + ((to - from) * part) / 10);
    await touch('touchEnd');
  };
  await drag(800, 300);
  // The sheet grows from 60 to 92 and stops there; the rest of the pull scrolls its text, which
  // moves the heading out of sight.
  await expect.poll(height).toBe(92);
  await expect(heading, 'the same pull went on to the text').not.toBeInViewport();
  await drag(100, 700);
  // On a busy machine part of a pull gets lost.
  await expect(async () => {
    await drag(400, 840);
    // Less than the default wait, so that a pull that fell short is soon repeated by `toPass`.
    await expect.poll(height, { timeout: 5000 }).toBe(30);
  }).toPass();
  // At 30 percent the sheet begins near 591, so a touch at 620 still lands on it. Pulled down from
  // its lowest position, it closes.
  await drag(620, 840);
  await expect(sheet).toBeHidden();
  await press(page, 'ব্যাখ্যা');
  await expect(heading).toBeVisible();
  await expect(async () => {
    // At 60 percent the sheet begins near 338, so a click at 200 hits what lies above it.
    await page.mouse.click(195, 200);
    await expect(sheet).toBeHidden({ timeout: 5000 });
  }).toPass();
});

test('a student with the link goes from the invitation to the exam and back', async ({
  page,
  backend,
}) => {
  const { world } = backend;
  const exam = addExam(world, { title: 'বন্ধুর পাঠানো পরীক্ষা', maxAttempts: 2 });
  await open(page, `/app/?exam=${exam.id}`);
  await expect(page.getByText('এই পরীক্ষাটি দিতে অ্যাকাউন্ট খুলে লগইন করতে হবে।')).toBeVisible();
  await press(page, 'লগইন / অ্যাকাউন্ট খুলুন');
  await page.getByLabel('মোবাইল নম্বর বা ইমেইল').fill(DEMO_MOBILES.student);
  await page.getByLabel('পাসওয়ার্ড', { exact: true }).fill(DEMO_PASSWORD);
  await press(page, 'লগইন করুন');

  // The home, which comes first, has such a button too.
  await expect(page.getByRole('heading', { name: 'পরীক্ষার আমন্ত্রণ' })).toBeVisible();
  await press(page, 'পরীক্ষা দিন');
  await acceptRules(page);
  await choose(page, 1, 1);
  // The exam ends while the student is still sitting it. The running attempt can be handed in, but
  // the invitation afterwards offers practice only.
  exam.endsAt = world.now() - 1;
  await handIn(page);
  await expect(page.getByRole('heading', { name: 'ফলাফল', exact: true })).toBeVisible();
  await back(page);
  await expect(page.getByText('সময় শেষ — অনুশীলন হিসেবে')).toBeVisible();

  // The result opened from the invitation survives a reload together with the way back: first the
  // invitation, then home.
  await press(page, 'আগে দিয়েছি — আমার ফলাফল দেখুন');
  await expect(page.getByRole('heading', { name: 'ফলাফল', exact: true })).toBeVisible();
  await page.reload();
  await expect(page.getByRole('heading', { name: 'ফলাফল', exact: true })).toBeVisible();
  await back(page);
  await expect(page.getByRole('button', { name: 'অনুশীলন হিসেবে দিন' })).toBeVisible();
  await back(page);
  await expect(page.getByRole('heading', { name: 'তানিয়া রহমান' })).toBeVisible();
});

test('what a link asks for lies on top, but for an exam that somebody is sitting', async ({
  page,
  backend: { world },
}) => {
  const { name, mobile } = world.people[0]!;
  const exam = addExam(world, { title: 'উপহারের পরীক্ষা' });
  // The code of this sign-up opens the exam it was made for; the student's own name and number are
  // used.
  const { code } = signUp(world, addOffer(world, { examEventId: exam.id }), { name, mobile });
  const title = page.getByRole('heading', { name: 'উপহারের পরীক্ষা' }).filter({ visible: true });
  await openAs(page, 'student', ['notifications']);
  await expect(page.getByRole('heading', { name: 'নোটিফিকেশন' })).toBeVisible();
  await open(page, `/app/?j=${code}`);
  await expect(title).toBeVisible();
  // The title is checked again once the client has caught up, as what loads late must not cover
  // the page that the link asked for.
  await upToDate(page);
  await expect(title).toBeVisible();
  await back(page);
  // Back leads home, not to the notifications that were open before the link.
  await expect(home(page)).toBeVisible();

  const running = addExam(world);
  await sitExam(page, running.id);
  await choose(page, 1, 1);
  await open(page, `/app/?exam=${exam.id}`);
  // A running exam goes before the link. The one answer of ten in the button shows that it is that
  // exam and not the invited one.
  await acceptRules(page);
  await expect(page.getByRole('button', { name: 'জমা দিন (1/10)' })).toBeVisible();
});

test('the way in depends on the exam and on who asks', async ({ page, backend }) => {
  const all = { requires_login: true, written_only: true, guest_can_take: true };
  const extras = { solutions_public: true, allows_guest: true };
  const visit = async (reply: object, expected: string, ...absent: string[]) => {
    // The reply is given out for the next request only, so it has to be set before each opening of
    // the page.
    backend.faults.next('/share/exam/1', { reply });
    await open(page, '/app/?exam=1');
    // The home below a student's invitation says some of it too.
    const seen = (text: string) => page.getByText(text, { exact: true }).filter({ visible: true });
    await expect(seen(expected)).toBeVisible();
    for (const text of absent) await expect(seen(text)).toHaveCount(0);
  };
  const solutions = 'ব্যাখ্যাসহ সমাধান দেখুন';
  const lookUp = 'আগে দিয়েছি — মোবাইল দিয়ে ফল দেখুন';
  const guest = 'গেস্ট হিসেবে দিন';

  // An empty reply must still give a whole page: it counts as over, with 0 minutes, no negative
  // marks and one try.
  await visit({}, 'সময় শেষ', solutions, lookUp, 'বাকি');
  await expect(page.getByText('0 মিনিট')).toBeVisible();
  await expect(page.getByText('নেগেটিভ 0 • সর্বোচ্চ 1 বার', { exact: true })).toBeVisible();
  // Without a date neither solutions nor the way to old results is offered, though the reply
  // allows both. An upcoming exam does show the solutions.
  await visit({ ...all, ...extras, state: 'DRAFT' }, 'তারিখ এখনো ঠিক হয়নি', solutions, lookUp);
  await visit({ ...all, ...extras, state: 'UPCOMING', countdown: '2 দিন' }, 'শুরু হতে 2 দিন', guest);
  await expect(page.getByRole('button', { name: 'শীঘ্রই শুরু হবে' })).toBeDisabled();
  await expect(page.getByText(solutions)).toBeVisible();
  // When several conditions hold at once, the need to log in is told first, before the written
  // exam and before the guest's way in.
  await visit(
    { ...all, state: 'OPEN', countdown: '5 মিনিট' },
    'এই পরীক্ষাটি দিতে অ্যাকাউন্ট খুলে লগইন করতে হবে।',
    guest,
    'মোট প্রশ্ন',
  );
  await expect(page.getByText('বাকি 5 মিনিট')).toBeVisible();
  // The text 'true' is not taken for true, so the login rule falls away and the next one, for
  // written exams, speaks.
  await visit(
    { ...all, state: 'OPEN', requires_login: 'true' },
    'এটি লিখিত পরীক্ষা — প্রশ্নপত্র দেখে খাতার ছবি জমা দিতে লগইন করুন।',
    guest,
  );
  await visit({ state: 'ARCHIVED', guest_can_take: true }, guest);
  await visit({ state: 'OPEN' }, 'এই পরীক্ষাটি গেস্ট মোডে দেওয়া যাবে না — লগইন করুন।', guest);

  await open(page, '/app/?exam=999');
  await expect(page.getByText('পরীক্ষাটি পাওয়া যায়নি।')).toBeVisible();
  await expect(page.getByRole('button')).toHaveCount(0);

  await openAs(page, 'student');
  // The same reply that sends a visitor to the login lets a student straight to the exam.
  await visit({ ...all, state: 'OPEN' }, 'পরীক্ষা দিন', guest);
});

test('a guest result says what is known, and when the rest comes', async ({ page, backend }) => {
  const look = async (reply: object) => {
    backend.faults.next('POST /share/exam/6/result', { reply });
    await press(page, LOOK);
  };
  await open(page, '/app/?exam=6');
  await press(page, 'আগে দিয়েছি — মোবাইল দিয়ে ফল দেখুন');
  await mobileOn(page).fill('01711111111');

  // Only a real true counts as found; the text is treated like no result.
  await look({ found: 'true' });
  await expect(page.getByText('ফল পাওয়া যায়নি।')).toBeVisible();
  await look({ found: true, score: 45.5, total_marks: 100, pending: true, result_label: 'কাল' });
  await expect(page.getByText('৪৫.৫ / ১০০')).toBeVisible();
  await expect(page.getByText('প্রকাশ হবে: কাল')).toBeVisible();
  // Exactly one dash stands for something not yet known, while the score that did come is shown
  // beside the promised time.
  await expect(page.getByText('—', { exact: true })).toBeVisible();
  await expect(page.getByText(/^জমা: /).or(page.getByText('উত্তরপত্র', { exact: true }))).toHaveCount(
    0,
  );
  backend.faults.next('POST /share/exam/6/result', { cut: true });
  await press(page, LOOK);
  await expect(page.getByText('সার্ভারে সংযোগ করা যায়নি — ইন্টারনেট দেখুন')).toBeVisible();
  // A failed look-up can be repeated with the button that started it, so no separate retry is
  // offered.
  await expect(page.getByRole('button', { name: 'আবার চেষ্টা' })).toBeHidden();
});

test('a guest’s clock runs once the rules are accepted, and not before', async ({
  page,
  backend: { world },
}) => {
  const warning = 'ক্যালকুলেটর ব্যবহার করা যাবে না।';
  const exam = addExam(world, { accessMode: 'PUBLIC', warning });
  await open(page, `/app/?exam=${exam.id}`);
  await page.getByLabel('নাম').fill('সাদিয়া');
  await mobileOn(page).fill('01711111111');
  // Counted in the backend's world, since an attempt that began there would run down unnoticed by
  // the page.
  const begun = () => world.attempts.filter(({ examId }) => examId === exam.id).length;
  await press(page, START);
  const rules = page.getByRole('dialog', { name: 'পরীক্ষার নিয়ম' });
  await expect(rules).toContainText(warning);
  await rules.getByRole('button', { name: 'ফিরে যান' }).click();
  await expect(rules).toBeHidden();
  expect(begun(), 'whoever goes back has lost no try').toBe(0);
  await press(page, START);
  await acceptRules(page);
  await expect(question(page, 1)).toBeVisible();
  await expect(rules, 'they are read once').toHaveCount(0);
  // The dismissed rules and the accepted ones together made one attempt, begun on accepting.
  expect(begun()).toBe(1);
});
