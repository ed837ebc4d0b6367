import { Fragment } from 'react';
import { expect, test, vi } from 'vitest';
import { fakeStorage } from '../api/scripted';

/**
 * A saved page in the form the trail stores; its key must equal the one that `Checker` is
 * registered under.
 */
const KEPT = { k: 'checkerhome', a: {} };

/** The home of somebody who has just started the client, with the desks that staff have. */
async function start({ flags = {}, trail = [] as object[], invited = false, studentView = false }) {
  // Modules keep state such as the token and the open pages. Resetting them and importing below,
  // after the stubs, gives each case its own copies that find the stubbed globals.
  vi.resetModules();
  const storage = fakeStorage();
  storage.held.set('resume_trail_v2', JSON.stringify({ at: Date.now(), trail, tabs: {} }));
  vi.stubGlobal('localStorage', storage);
  vi.stubGlobal('window', new EventTarget());
  vi.stubGlobal('document', { visibilityState: 'visible' });
  vi.stubGlobal('HTMLElement', class {});
  vi.stubGlobal('requestAnimationFrame', (drawn: () => void) => setTimeout(drawn));

  const { Api } = await import('../api/api');
  const { AccountApi } = await import('../api/account_calls');
  const { AppApi } = await import('../api/app_calls');
  const { PreviewMode } = await import('../api/preview_mode');
  const { rootNavigator } = await import('../kit/page/navigator');
  const { ResumeSpot } = await import('../resume/resume_spot');
  const { resumablePage } = await import('../resume/resumable');
  const { PLACES } = await import('./places');
  const { startHome, startShell } = await import('./desk');

  const Checker = resumablePage('checkerhome', async () => () => null);
  // The array is changed in place, because the imported desk code holds the same one.
  const desk = { label: '', icon: Fragment as never };
  // Two desks in place of all the real pages.
  (PLACES as object[]).splice(
    0,
    PLACES.length,
    { ...desk, shell: 10, desk: 'is_admin', view: () => 'console' },
    { ...desk, shell: 17, desk: 'is_checker', view: () => <Checker /> },
  );
  // Stands in for the account request: whoever signs in is user 1 with the flags of the case.
  AccountApi.me = async () => Api.I.rememberUser({ id: 1, ...flags });
  AppApi.appLocks = async () => ({});
  PreviewMode.asGuest.now = studentView;
  ResumeSpot.load();
  void rootNavigator.push('home');
  // Taken before the invitation is pushed, so that it is the home page even when something lies
  // over it.
  const home = rootNavigator.top!;
  if (invited) void rootNavigator.push('invitation');

  // Names the pages above the home from the bottom up. Pages given as plain strings keep their
  // name, and any other content counts as 'desk'.
  const opened = () =>
    rootNavigator.pages.now
      .slice(1)
      .map(({ content }) => (typeof content === 'string' ? content : 'desk'));
  const inShell = async (left: number | null) => {
    // Stays 0, the first page, if `startShell` never calls back with a place.
    let page: number | undefined = 0;
    await startShell(home, left, ({ shell }) => {
      page = shell;
    });
    return page;
  };
  // A changed token is what makes the next start count as another sign-in.
  const signInAnew = () => {
    Api.I.token = 'another';
  };
  return { home, opened, inShell, startHome, signInAnew };
}

const student = {};
const teacher = { is_checker: true };
const administrator = { is_admin: true, is_checker: true };

// An administrator is a checker too, yet only the console opens by itself. A kept page comes back
// on top of it, while a teacher whose kept page is the desk gets it once and not twice. An
// invitation keeps the desks away.
test.each([
  { who: 'a student', flags: student, opens: [] },
  { who: 'a teacher', flags: teacher, opens: ['desk'] },
  { who: 'an administrator', flags: administrator, opens: ['console'] },
  { who: 'an invited teacher', flags: teacher, invited: true, opens: ['invitation'] },
  { who: 'an invited administrator', flags: administrator, invited: true, opens: ['invitation'] },
  { who: 'a teacher who left the desk open', flags: teacher, trail: [KEPT], opens: ['desk'] },
  {
    who: 'an administrator who left a page open',
    flags: administrator,
    trail: [KEPT],
    opens: ['console', 'desk'],
  },
  {
    who: 'an administrator in the student view',
    flags: administrator,
    studentView: true,
    opens: [],
  },
])('over the home, $who finds $opens, once for each sign-in', async ({ opens, ...how }) => {
  const { home, opened, startHome } = await start(how);
  await startHome(home, null);
  expect(opened()).toEqual(opens);
  // Closes everything down to the home. The second start with the same token must then open
  // nothing, or closing a desk would only bring it back.
  while (home.navigator.top !== home) home.navigator.top?.close();
  await startHome(home, null);
  expect(opened()).toEqual([]);
});

test('who signs in after somebody else finds their own desk', async () => {
  const { home, opened, startHome, signInAnew } = await start({ flags: teacher });
  await startHome(home, null);
  home.navigator.top?.close();
  signInAnew();
  await startHome(home, null);
  expect(opened()).toEqual(['desk']);
});

// `left` is the page that was open last, and null means that none is known. A page of a desk the
// person lacks leads to page 0 and not to their own desk: a teacher with 10 gets 0, not 17. An
// administrator's 0 is kept as a choice, while null leads to 10.
test.each([
  { who: 'a student', flags: student, left: null, page: 0 },
  { who: 'a student after an administrator', flags: student, left: 10, page: 0 },
  { who: 'a teacher', flags: teacher, left: null, page: 17 },
  { who: 'a teacher after an administrator', flags: teacher, left: 10, page: 0 },
  { who: 'an administrator', flags: administrator, left: null, page: 10 },
  { who: 'an administrator who left elsewhere', flags: administrator, left: 17, page: 17 },
  { who: 'an administrator who left the first page', flags: administrator, left: 0, page: 0 },
])('beside the sidebar, $who starts at page $page', async ({ flags, left, page }) => {
  const { inShell } = await start({ flags });
  expect(await inShell(left)).toBe(page);
});
