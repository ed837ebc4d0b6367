/*
 * Walks people through their account: joining, a forgotten password, the profile, a new number and
 * password, and signing out. The tests find fields and buttons by role and exact name, read or
 * change the backend's data through `backend.world`, and spoil coming replies with
 * `backend.faults.next`. A fault has to be queued before the step that sends its request. Where
 * the requests themselves matter, `requests` starts to listen before them and its list is compared
 * at the end.
 */
import type { Page } from '@playwright/test';
import { choose, sitExam } from './exam';
import {
  addExam,
  DEMO_MOBILES,
  DEMO_PASSWORD,
  expect,
  holdBack,
  message,
  open,
  openAs,
  signIn,
  slowLine,
  test,
  trySignIn,
} from './kelvano';

// A page that is covered is still there, but has no roles.
const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

/** What the client asks of these addresses from now on, as `/path {"body":…}`. */
function requests(page: Page, path: RegExp): string[] {
  // The caller gets this array while it is still empty, and the listener goes on filling it, so it
  // is to be read after the steps. A request to `/api/auth/login` is kept as `/auth/login` and its
  // body; one without a body leaves a space at the end.
  const sent: string[] = [];
  page.on('request', (request) => {
    const asked = new URL(request.url()).pathname.replace('/api', '');
    if (request.method() !== 'GET' && path.test(asked)) {
      sent.push(`${asked} ${request.postData() ?? ''}`);
    }
  });
  return sent;
}

/** Reads the message on the screen and sends it away. */
async function told(page: Page, line: string): Promise<void> {
  // The text is checked before the click, since the click takes the message away.
  await expect(message(page)).toHaveText(line);
  await message(page).click();
}

test('a newcomer joins with a number, a code and a password @core', async ({ page, backend }) => {
  // The clock has to be in place before the page loads, so that the wait for a second code runs on
  // it and can be skipped below.
  await page.clock.install();
  await open(page);
  const sent = requests(page, /^\/auth/);
  // Read once and used again after the second sending, so the test counts on the backend keeping
  // the same code.
  const code = backend.world.oneTimeCode;
  await button(page, 'নতুন অ্যাকাউন্ট খুলুন').click();
  await field(page, 'নাম').fill('মিতু আক্তার');
  // The number is typed in Bengali digits; the page and the requests below have it as 01700000001.
  await field(page, 'মোবাইল নম্বর').fill('০১৭০০০০০০০১');
  await button(page, 'কোড পাঠান').click();
  await expect(page.getByText('কোড পাঠানো হয়েছে: 01700000001')).toBeVisible();

  await field(page, 'কোড').fill('000000');
  await page.keyboard.press('Enter');
  await expect(message(page)).toHaveText('কোডটি ঠিক নয় — মিলিয়ে আবার লিখুন।');
  // The wrong code is selected, and typed over.
  await page.keyboard.type('123');
  await expect(field(page, 'কোড')).toHaveValue('123');
  await message(page).click();
  // Three digits are refused by the client itself: the list at the end has no verify request with
  // 123.
  await button(page, 'এগিয়ে যান').click();
  await told(page, 'কোডটি দিন');

  await expect(page.getByRole('button', { name: /^আবার পাঠান/ })).toBeDisabled();
  // 61 seconds pass at once, which ends the wait. The button then has another name, so the pattern
  // anchored at its start finds it only while it waits.
  await page.clock.fastForward('01:01');
  await button(page, 'কোড আসেনি? আবার পাঠান').click();
  await expect(field(page, 'কোড')).toHaveValue('');
  await expect(page.getByRole('button', { name: /^আবার পাঠান/ })).toBeDisabled();
  // A code of 123456 would be typed as `123 - 456`; the request below carries it without the
  // spaces and the dash.
  await field(page, 'কোড').fill(`${code.slice(0, 3)} - ${code.slice(3)}`);
  await page.keyboard.press('Enter');

  // With its spaces this has five characters, one too few. The list below shows that it is sent,
  // so the refusal comes from the backend. The next one has seven with its spaces and five
  // without, and is accepted: the spaces count and are sent untouched.
  await field(page, 'নতুন পাসওয়ার্ড').fill(' abc ');
  await page.keyboard.press('Enter');
  await told(page, 'পাসওয়ার্ড অন্তত ৬ অক্ষরের হতে হবে।');
  await field(page, 'নতুন পাসওয়ার্ড').fill(' abcde ');
  // The account is there, and nobody has heard.
  backend.faults.next('/auth/register/set-password', { cut: 'reply' });
  await page.keyboard.press('Enter');
  await expect(page.getByRole('heading', { name: 'মিতু আক্তার' })).toBeVisible();

  const contact = '"contact":"01700000001"';
  // The test cannot know the setup token, so a pattern lets it be whatever is not empty. The
  // braces need no escape, because a `{` before a quote cannot begin a repetition.
  const setPassword = (password: string) =>
    expect.stringMatching(
      `^/auth/register/set-password {${contact},"setup_token":"[^"]+","password":"${password}","password_confirmation":"${password}"}$`,
    );
  // The order counts too. The sign-in at the end is the client's own doing: when the reply about
  // the password was lost, it tried the new password instead of asking the person again.
  expect(sent).toEqual([
    `/auth/register/start {"name":"মিতু আক্তার",${contact}}`,
    `/auth/register/verify {${contact},"code":"000000"}`,
    `/auth/resend {${contact},"purpose":"register"}`,
    `/auth/register/verify {${contact},"code":"${code}"}`,
    setPassword(' abc '),
    setPassword(' abcde '),
    '/auth/login {"identifier":"01700000001","password":" abcde "}',
  ]);
});

test('a forgotten password is replaced, also when the client was ended over reading the code', async ({
  page,
  backend,
}) => {
  await open(page);
  await field(page, 'মোবাইল নম্বর বা ইমেইল').fill('tania@example.com');
  await button(page, 'পাসওয়ার্ড ভুলে গেছেন?').click();
  await button(page, 'কোড পাঠান').click();
  await expect(page.getByText('ইমেইল দেখুন')).toBeVisible();
  // The reload stands for the client being ended. What was typed is gone, so the way on is the
  // button for those who have a code already.
  await page.reload();

  // It listens from after the reload, so the first request for a code is not in the list, and a
  // second one would show up there as a surplus.
  const sent = requests(page, /^\/auth/);
  await button(page, 'পাসওয়ার্ড ভুলে গেছেন?').click();
  await button(page, 'কোড পেয়েছি').click();
  await told(page, 'মোবাইল নম্বর বা ইমেইল দিন।');
  await field(page, 'মোবাইল নম্বর বা ইমেইল').fill('tania@example.com');
  await button(page, 'কোড পেয়েছি').click();
  await field(page, 'কোড').fill(backend.world.oneTimeCode);
  await page.keyboard.press('Enter');

  // The new password arrives, the reply does not: it is set, and good for signing in.
  backend.faults.next('/auth/password/reset', { cut: 'reply' });
  // After the lost reply the client tries to sign in by itself, and this cuts that attempt too.
  // Only then does the person hear of the bad connection.
  backend.faults.next('/auth/login', { cut: true });
  await field(page, 'নতুন পাসওয়ার্ড').fill('notun-chabi');
  await page.keyboard.press('Enter');
  await told(page, 'সার্ভারে সংযোগ করা যায়নি — ইন্টারনেট দেখুন');
  await button(page, 'ফিরে যান').click();
  await button(page, 'ফিরে যান').click();
  await expect(field(page, 'মোবাইল নম্বর বা ইমেইল')).toHaveValue('tania@example.com');
  await field(page, 'পাসওয়ার্ড').fill('notun-chabi');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('heading', { name: 'তানিয়া রহমান' })).toBeVisible();
  // Only the addresses are compared. The first sign-in is the client's attempt that was cut, the
  // second the one made by hand.
  expect(sent.map((request) => request.split(' ')[0])).toEqual([
    '/auth/password/verify',
    '/auth/password/reset',
    '/auth/login',
    '/auth/login',
  ]);
});

// Both reset a password over the same expired exam. For the one who sat it the given answer is
// back on the screen; the other arrives under their own name and sees nothing of that exam.
for (const who of ['student', 'second student'] as const) {
  const outcome = who === 'student' ? 'leads back to it' : 'of another account ends it here';
  test(`a reset over an exam whose session expired ${outcome}`, async ({ page, backend }) => {
    await page.clock.install();
    await sitExam(page, addExam(backend.world).id);
    await choose(page, 1, 1);
    const answered = page.getByText('উত্তর চূড়ান্ত হয়েছে');
    await expect(answered).toBeVisible();

    // The array is emptied in place, so the backend, which holds the same one, knows no session
    // from here on.
    backend.world.sessions.length = 0;
    // Nothing is clicked: 31 seconds on the page's clock are enough for the client to find its
    // session gone. `runFor` fires the timers due on the way, as often as they are due.
    await page.clock.runFor(31_000);
    await expect(button(page, 'লগইন করুন')).toBeVisible();
    // Over an exam only signing in is offered, not a new account.
    await expect(button(page, 'নতুন অ্যাকাউন্ট খুলুন')).toBeHidden();
    await button(page, 'পাসওয়ার্ড ভুলে গেছেন?').click();
    await field(page, 'মোবাইল নম্বর বা ইমেইল').fill(DEMO_MOBILES[who]);
    await button(page, 'কোড পাঠান').click();
    await field(page, 'কোড').fill(backend.world.oneTimeCode);
    await page.keyboard.press('Enter');
    await field(page, 'নতুন পাসওয়ার্ড').fill('notun-chabi');
    await page.keyboard.press('Enter');
    if (who === 'student') await expect(answered).toBeVisible();
    else await expect(page.getByRole('heading', { name: 'রাকিব হাসান' })).toBeVisible();
  });
}

test('a message stands right above what the next page has at its foot', async ({ page }) => {
  await page.setViewportSize({ width: 1280, height: 800 });
  await signIn(page, 'student');
  await button(page, 'প্রোফাইল').click();
  await button(page, 'সংরক্ষণ করুন').click();
  await expect(message(page)).toHaveText('সংরক্ষণ হয়েছে');
  await button(page, 'সাপোর্ট').first().click();
  const foot = (await button(page, 'নতুন টিকিট').boundingBox())!;
  // The gap between the lower edge of the message and the upper edge of the button. With the
  // button at 700 and a message 50 high at 610 it is 700 - 610 - 50 = 40, which is within bounds;
  // below zero they would overlap.
  const room = async () => {
    const { y, height } = (await message(page).boundingBox())!;
    return foot.y - y - height;
  };
  // The message may still be moving, so it is measured until it is clear of the button, and then
  // once more for the upper bound.
  await expect.poll(room).toBeGreaterThan(0);
  expect(await room()).toBeLessThan(60);
});

test('a phone that can keep no secret keeps nobody out', async ({ page }) => {
  // The script runs before the page's own on each load, so the client never meets a storage that
  // works for these keys.
  await page.addInitScript(() => {
    // The originals are kept, because the replacements call them for other keys; `call(this, …)`
    // is needed since they work only on a real storage object.
    const { getItem, setItem } = Storage.prototype;
    const guarded = (key: string) => {
      if (key.startsWith('secure:')) throw new Error('no key store');
    };
    Storage.prototype.getItem = function (key) {
      guarded(key);
      return getItem.call(this, key);
    };
    Storage.prototype.setItem = function (key, value) {
      guarded(key);
      setItem.call(this, key, value);
    };
  });
  await signIn(page, 'student');
  await expect(page.getByRole('heading', { name: 'তানিয়া রহমান' })).toBeVisible();
});

test('the profile keeps what is left blank, and leads to the messenger', async ({
  page,
  backend,
}) => {
  // The home asks for them too.
  backend.faults.next('/categories', { status: 500, times: 2 });
  await openAs(page, 'student');
  const sent = requests(page, /^\/profile$/);
  await button(page, 'প্রোফাইল').click();
  await field(page, 'নাম').fill('তানিয়া');
  await field(page, 'ইমেইল (ঐচ্ছিক)').fill('');
  // An emptied address is left out of the first request below rather than sent as blank, so the
  // stored one stays and comes back into the field.
  await button(page, 'সংরক্ষণ করুন').click();
  await told(page, 'সংরক্ষণ হয়েছে');
  await expect(field(page, 'ইমেইল (ঐচ্ছিক)')).toHaveValue('tania@example.com');

  // A list that is open before all of its entries have come gets the others, too.
  const answer = await holdBack(page, '/categories');
  await button(page, 'আবার চেষ্টা').click();
  await page.getByRole('button', { name: /^টার্গেট পরীক্ষা/ }).click();
  // While the reply is held back the open list has just the entry for no choice. Once it comes,
  // the list fills in place and the focus goes to the entry that is checked.
  await expect(page.getByRole('menuitemradio')).toHaveText(['বেছে নিইনি']);
  answer();
  await expect(page.getByRole('menuitemradio', { checked: true })).toBeFocused();
  await page.getByRole('menuitemradio', { name: 'বিসিএস প্রিলিমিনারি' }).click();
  await button(page, 'সংরক্ষণ করুন').click();
  await told(page, 'সংরক্ষণ হয়েছে');
  const [tania] = backend.world.people;
  expect(sent).toEqual([
    '/profile {"name":"তানিয়া","target_track_id":1}',
    '/profile {"name":"তানিয়া","email":"tania@example.com","target_track_id":3}',
  ]);
  expect(tania).toMatchObject({ name: 'তানিয়া', email: 'tania@example.com', targetTrackId: 3 });

  // The route is on the context, since one on the page would not catch the first request of the
  // window that opens.
  await page.context().route('https://example.com/**', (route) => route.fulfill({ body: '' }));
  const telegram = button(page, 'Telegram যুক্ত করুন');
  // The wait for the window starts before the click; started after it, it could miss the event.
  const [window] = await Promise.all([page.waitForEvent('popup'), telegram.click()]);
  await expect.poll(() => window.url()).toContain('telegram?start=');
  // Only a link is opened.
  backend.faults.next('/telegram/link', { reply: { url: 'javascript:alert(1)' } });
  await telegram.click();
  await told(page, 'লিংক খোলা যায়নি');
});

test('a name is saved over a slow line though its page is left at once', async ({
  page,
  backend: { world },
}) => {
  await openAs(page, 'student', ['profile']);
  await field(page, 'নাম').fill('তানিয়া');
  // The line turns slow only after the page has loaded, so it is the saving that is slowed.
  await slowLine(page);
  await button(page, 'সংরক্ষণ করুন').click();
  await button(page, 'ফিরে যান').click();
  // The page that would tell of the saving has been left, so the backend's data is asked instead.
  await expect.poll(() => world.people[0]!.name).toBe('তানিয়া');
});

test('one address leads in, until signed out; then another number and password do', async ({
  page,
  backend,
}) => {
  await open(page, '/');
  await signIn(page, 'student');
  await expect(page.getByRole('heading', { name: 'তানিয়া রহমান' })).toBeVisible();
  await page.reload();
  await button(page, 'প্রোফাইল').click();
  await button(page, `মোবাইল নম্বর: ${DEMO_MOBILES.student}`).click();
  // This number belongs to another account, so no code is sent for it.
  await field(page, 'নতুন মোবাইল নম্বর').fill(DEMO_MOBILES.teacher);
  await button(page, 'কোড পাঠান').click();
  await told(page, 'এই নম্বরে অ্যাকাউন্ট আছে।');
  await field(page, 'নতুন মোবাইল নম্বর').fill('01700000002');
  await button(page, 'কোড পাঠান').click();
  await field(page, 'কোড').fill(backend.world.oneTimeCode);
  // The number is changed though the reply is lost, and the person is still told of success.
  backend.faults.next('/profile/mobile/verify', { cut: 'reply' });
  await page.keyboard.press('Enter');
  await told(page, 'মোবাইল নম্বর যাচাই হয়েছে');
  await expect(button(page, 'মোবাইল নম্বর: 01700000002')).toBeVisible();

  await button(page, 'পাসওয়ার্ড বদলান').click();
  await field(page, 'এখনকার পাসওয়ার্ড').fill(DEMO_PASSWORD);
  await field(page, 'নতুন পাসওয়ার্ড').fill('notun-chabi');
  // It is changed, but for a moment nothing is heard.
  backend.faults.next('/profile/password', { cut: 'reply' });
  // The first click uses up both faults: the client asks again by itself after the lost reply, and
  // that is cut. The second click therefore gets through, and it has to end in success although
  // the password was changed before.
  backend.faults.next('/profile/password', { cut: true });
  // The button that opened the form has the same name, so the last one is the form's.
  const change = button(page, 'পাসওয়ার্ড বদলান').last();
  await change.click();
  await told(page, 'সার্ভারে সংযোগ করা যায়নি — ইন্টারনেট দেখুন');
  await change.click();
  await told(page, 'পাসওয়ার্ড বদলানো হয়েছে');

  const signOut = async () => {
    await button(page, 'সব ডিভাইস থেকে লগআউট').click();
    await button(page, 'লগআউট').click();
  };
  // This one is cut before it takes effect, so the person stays signed in and can ask again.
  backend.faults.next('/auth/logout-all', { cut: true });
  await signOut();
  await told(page, 'সার্ভারে সংযোগ করা যায়নি — ইন্টারনেট দেখুন');
  await signOut();
  await expect(button(page, 'লগইন করুন')).toBeVisible();
  // Checked in the backend, since the sign-in page alone would not prove that the sessions ended
  // there.
  expect(backend.world.sessions).toEqual([]);
  await page.reload();
  await expect(button(page, 'লগইন করুন')).toBeVisible();
  await trySignIn(page, 'student');
  await told(page, 'নম্বর/ইমেইল বা পাসওয়ার্ড মেলেনি।');
  await field(page, 'মোবাইল নম্বর বা ইমেইল').fill('01700000002');
  await field(page, 'পাসওয়ার্ড').fill('notun-chabi');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('heading', { name: 'তানিয়া রহমান' })).toBeVisible();
});
