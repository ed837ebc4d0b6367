/*
 * Drives `goToLogin` against the navigator and checks which pages are left on its stack and what
 * the snack says. The tests set by hand the state that it reads: the open exam, the user id, the
 * token and the student view. Each one starts from a lone RootScreen, without an exam, a token or
 * a snack.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { afterSignIn } from '../account/after_sign_in';
import { Api } from '../api/api';
import { openExam } from '../api/open_exam';
import { PreviewMode } from '../api/preview_mode';
import { currentSnack, dismissSnack } from '../kit/layers/messenger';
import { rootNavigator } from '../kit/page/navigator';
import { LoginScreen, RootScreen } from '../pages';
import { goToLogin } from './session_expiry';

/**
 * Names the stack from bottom to top. The tests push plain strings as pages; these have no `type`,
 * so they fall through to 'exam'.
 */
const shown = () =>
  rootNavigator.pages.now.map(({ content }) => {
    const { type, props } = content as React.ReactElement<object>;
    if (type === LoginScreen) return 'popOnSuccess' in props ? 'login over it' : 'login';
    return type === RootScreen ? 'root' : 'exam';
  });

/**
 * Long enough for `goToLogin` to get past its wait for a frame, though the stubbed
 * `requestAnimationFrame` never calls back.
 */
const aMoment = () => new Promise((done) => setTimeout(done, 120));

beforeEach(() => {
  // A hidden page draws no frames at all.
  vi.stubGlobal('requestAnimationFrame', () => 0);
  // Takes the place of the global on which `whileTheyRead` listens for clicks.
  vi.stubGlobal('addEventListener', () => {});
  openExam.id = null;
  Api.userId = 5;
  Api.I.token = null;
  while (currentSnack.now) dismissSnack(currentSnack.now);
  void rootNavigator.replaceAll(<RootScreen />);
});

test('an expiry leads to sign-in once, also while nobody looks, and ends the student view', async () => {
  PreviewMode.asGuest.now = true;
  // Both calls share the promise in `leading`, so the second starts nothing of its own.
  await Promise.all([goToLogin(), goToLogin()]);
  expect(shown()).toEqual(['login']);
  expect(PreviewMode.on).toBe(false);
  expect(currentSnack.now?.text).toMatch(/^আপনার লগইনের মেয়াদ শেষ/);
});

test.each([
  { who: 'the same student comes back to it', id: 5, stack: ['root', 'exam'] },
  { who: 'another account never touches it', id: 6, stack: ['root'] },
  { who: 'nor when its sign-in comes late', id: 6, late: true, stack: ['root'] },
  { who: 'nobody signs in, and it stays', id: null, stack: ['root', 'exam'] },
])('an expiry over an exam: $who', async ({ id, late, stack }) => {
  void rootNavigator.push('exam');
  openExam.id = 7;
  const back = goToLogin();
  await aMoment();
  // The first call still waits for its sign-in page to close, so this one gets the same promise
  // and stacks no second page.
  void goToLogin();
  expect(shown()).toEqual(['root', 'exam', 'login over it']);

  const signIn = rootNavigator.top!;
  const exam = { person: 5 };
  // The sign-in page has already gone when `afterSignIn` receives it, and the other account's exam
  // must still leave the stack.
  if (late) signIn.close();
  if (id !== null) {
    Api.userId = id;
    afterSignIn(signIn, exam);
  } else signIn.close();
  await back;
  expect(shown()).toEqual(stack);

  // Signed in or not, the next expiry is heard again.
  void goToLogin();
  await aMoment();
  expect(shown().at(-1)).toBe('login over it');
});

test('who goes back from sign-in and then leaves the exam is asked again: nothing else is open', async () => {
  void rootNavigator.push('exam');
  openExam.id = 7;
  const exam = rootNavigator.top!;
  // Each round leaves a watcher on the exam's `closed`. The second round replaces
  // `Api.stillHolds`, so only the later watcher finds its own function there and acts.
  for (let turn = 0; turn < 2; turn++) {
    const back = goToLogin();
    await aMoment();
    rootNavigator.top!.close();
    await back;
  }
  exam.close();
  // Still in time: `goToLogin` waits for a frame before it asks `isInExam`, and so replaces the
  // whole stack instead of standing above it.
  openExam.id = null;
  await aMoment();
  expect(shown()).toEqual(['login']);
});

test('who has signed in again, and signs out later, reads nothing of a session that ended', async () => {
  void rootNavigator.push('exam');
  openExam.id = 7;
  const unwanted = goToLogin();
  await aMoment();
  rootNavigator.top!.close();
  await unwanted;
  const back = goToLogin();
  await aMoment();
  // With a token there, `leadToLogin` returns without a new `stillHolds`. It had cleared the old
  // one, so the watcher of the unwanted round stays quiet when the exam page goes.
  Api.I.token = 't';
  afterSignIn(rootNavigator.top!, { person: 5 });
  await back;
  openExam.id = null;
  Api.I.token = null;
  dismissSnack(currentSnack.now!);
  void rootNavigator.replaceAll(<LoginScreen />);
  await aMoment();
  expect(currentSnack.now).toBe(null);
});

test('beneath the home lies nothing of a visitor', () => {
  void rootNavigator.replaceAll(<LoginScreen />);
  void rootNavigator.push('invitation');
  void rootNavigator.top!.replace(<LoginScreen />);
  // One sign-in page lies at the bottom and another has replaced the invitation; with no exam to
  // return to, both must go.
  afterSignIn(rootNavigator.top!, null);
  expect(shown()).toEqual(['root']);
});
