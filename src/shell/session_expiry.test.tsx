import { beforeEach, expect, test, vi } from 'vitest';
import { Api } from '../api/api';
import { AppTrace } from '../api/app_trace';
import { PreviewMode } from '../api/preview_mode';
import { currentSnack, dismissSnack } from '../kit/messenger';
import { rootNavigator } from '../kit/navigator';
import { LoginScreen, RootScreen } from '../pages';
import { goToLogin } from './session_expiry';

const shown = () =>
  rootNavigator.pages.now.map(({ content }) => {
    const { type, props } = content as React.ReactElement<object>;
    if (type === LoginScreen) return 'popOnSuccess' in props ? 'login over it' : 'login';
    return type === RootScreen ? 'root' : 'exam';
  });

const aMoment = () => new Promise((done) => setTimeout(done, 120));

beforeEach(() => {
  // A hidden page draws no frames at all.
  vi.stubGlobal('requestAnimationFrame', () => 0);
  AppTrace.inExam = false;
  Api.userId = 5;
  Api.I.token = null;
  while (currentSnack.now) dismissSnack(currentSnack.now);
  void rootNavigator.replaceAll(<RootScreen />);
});

test('an expiry leads to sign-in once, also while nobody looks, and ends the student view', async () => {
  PreviewMode.asGuest.now = true;
  await Promise.all([goToLogin(), goToLogin()]);
  expect(shown()).toEqual(['login']);
  expect(PreviewMode.on).toBe(false);
  expect(currentSnack.now?.text).toMatch(/^আপনার লগইনের মেয়াদ শেষ/);
});

test.each([
  { who: 'the same student comes back to the exam', id: 5, token: 't2', stack: ['root', 'exam'] },
  { who: 'another account never touches it', id: 6, token: 't2', stack: ['root'] },
  { who: 'nobody: the exam stays', id: 5, token: null, stack: ['root', 'exam'] },
])('an expiry over an exam: $who', async ({ id, token, stack }) => {
  void rootNavigator.push('exam');
  AppTrace.inExam = true;
  const back = goToLogin();
  await aMoment();
  void goToLogin();
  expect(shown()).toEqual(['root', 'exam', 'login over it']);

  Api.userId = id;
  Api.I.token = token;
  rootNavigator.top?.close(token !== null || undefined);
  await back;
  expect(shown()).toEqual(stack);

  // Signed in or not, the next expiry is heard again.
  void goToLogin();
  await aMoment();
  expect(shown().at(-1)).toBe('login over it');
});
