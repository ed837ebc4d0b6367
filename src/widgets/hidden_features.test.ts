/*
 * Runs the lock store against a mocked `AppApi.appLocks`: how requests are shared, how flags and
 * track ids are read, what a failure leaves behind, and what taps do that wait for the locks. The
 * store keeps its state at module level, so each test imports a fresh copy in which nothing is
 * known yet.
 */
import { beforeEach, expect, test, vi } from 'vitest';

/**
 * `vi.mock` is moved above the imports, so what its factory uses has to be hoisted too.
 */
const appLocks = vi.hoisted(() => vi.fn());
vi.mock('../api/app_calls', () => ({ AppApi: { appLocks } }));

let HiddenFeatures: typeof import('./hidden_features').HiddenFeatures;
let openUnlessLocked: typeof import('./hidden_features').openUnlessLocked;
const load = () => new Promise<void>((done) => HiddenFeatures.ensureLoaded(done));

beforeEach(async () => {
  vi.resetModules();
  appLocks.mockReset();
  ({ HiddenFeatures, openUnlessLocked } = await import('./hidden_features'));
});

test('the locks are asked for once, for everybody who waits', async () => {
  appLocks.mockResolvedValue({ features: { subjects: true, store: 1 }, tracks: [4, '৬'] });
  expect(HiddenFeatures.locked('subjects')).toBe(false);
  // The second call joins the running request; the third, below, finds the locks known.
  await Promise.all([load(), load()]);
  await load();
  expect(appLocks).toHaveBeenCalledTimes(1);
  expect(HiddenFeatures.locked('subjects')).toBe(true);
  expect(HiddenFeatures.locked('store')).toBe(false);
  // '৬' is read as 6, and null matches no track.
  expect([4, 5, 6, null].map(HiddenFeatures.trackLocked)).toEqual([true, false, true, false]);
});

test.each([
  [false, true],
  [true, false],
  [null, false],
  [undefined, false],
])('the tutor locked: %s, shown: %s', async (ai_tutor, shown) => {
  appLocks.mockResolvedValue({ features: { ai_tutor } });
  expect(HiddenFeatures.visible()).toBe(false);
  await load();
  expect(HiddenFeatures.visible()).toBe(shown);
});

test('a failure hides the tutor until somebody asks again, and later ones change nothing', async () => {
  // The first failure stores an empty map: the tutor shows only where `ai_tutor` is exactly false.
  appLocks.mockRejectedValueOnce(new Error());
  await load();
  expect(HiddenFeatures.visible()).toBe(false);
  appLocks.mockResolvedValueOnce({ features: { ai_tutor: false } });
  await HiddenFeatures.reload();
  appLocks.mockRejectedValueOnce(new Error());
  await HiddenFeatures.reload();
  expect(HiddenFeatures.visible()).toBe(true);
});

test('locks that come late open a page once, and take nobody away from another', async () => {
  // Imported after `resetModules`, to get the same navigator that `openUnlessLocked` looks at.
  const { rootNavigator } = await import('../kit/page/navigator');
  void rootNavigator.push('home');
  const tap = (name: string) =>
    openUnlessLocked(
      name,
      () => HiddenFeatures.locked('store'),
      () => void rootNavigator.push(name),
    );
  appLocks.mockResolvedValue({});
  tap('store');
  // Both taps wait from 'home'. The first opens 'store', so the second finds another page on top
  // and does nothing.
  tap('store');
  await load();
  expect(rootNavigator.pages.now.map(({ content }) => content)).toEqual(['home', 'store']);
});
