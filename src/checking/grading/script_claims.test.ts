/*
 * Tests how scripts left by a teacher are given back, with a fake device store and a call that
 * succeeds only while there is a line. `start` imports the modules anew, which stands for a
 * restart: what they remembered is gone, and only `kept` lasts. The tests compare `given`, the
 * scripts whose release got through, with the size of `kept`, which tells whether anything still
 * waits.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

/** What the device keeps over a restart. */
const kept = new Map<string, string>();
vi.mock('../../device/lasting_texts', () => ({
  lastingTexts: {
    read: async (key: string) => kept.get(key) ?? null,
    keys: async (start: string) => [...kept.keys()].filter((key) => key.startsWith(start)),
    write: (key: string, text: string) => void kept.set(key, text),
    remove: (key: string) => void kept.delete(key),
  },
}));

let hasLine: boolean;
let given: number[];

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('document', { visibilityState: 'visible' });
  kept.clear();
  given = [];
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/** A new run of the client. */
async function start(userId: number) {
  // Otherwise a retry of the run before could still send a script that this run has to find on the
  // device.
  vi.clearAllTimers();
  vi.resetModules();
  vi.stubGlobal('window', new EventTarget());
  const { Api } = await import('../../api/api');
  Api.userId = userId;
  Api.I.token = 'kept';
  const { CheckerApi } = await import('../../api/checker_calls');
  const { HttpFailure } = await import('../../util/failure');
  vi.spyOn(CheckerApi, 'checkerSkipScript').mockImplementation(async (id) => {
    const request = { method: 'POST', path: '', query: {}, headers: {} };
    if (!hasLine) throw new HttpFailure('connectionError', request);
    given.push(id);
  });
  return {
    ...(await import('./script_claims')),
    Api,
    calls: CheckerApi,
    sendInk: async () => true,
  };
}

test('a script that was left without a line is given back after a restart, while that matters', async () => {
  hasLine = false;
  const { releaseScript, ...way } = await start(3);
  await releaseScript(12, {}, way);
  hasLine = true;
  await (await start(4)).releaseLeftScripts();
  expect(given, 'by nobody else').toEqual([]);
  const again = await start(3);
  again.claimScript(13, {});
  await again.releaseLeftScripts();
  // The release is started without being awaited; running the timers lets it finish.
  await vi.advanceTimersByTimeAsync(10_000);
  expect([given, kept.size]).toEqual([[12], 0]);

  hasLine = false;
  await again.releaseScript(14, {}, again);
  hasLine = true;
  const late = await start(3);
  // Past the limit of 30 minutes the stored text is removed without a call, so `given` stays at
  // 12.
  vi.setSystemTime(Date.now() + 31 * 60_000);
  await late.releaseLeftScripts();
  await vi.advanceTimersByTimeAsync(10_000);
  expect([given, kept.size]).toEqual([[12], 0]);
});

test('somebody else on the same device gives nothing back, and takes nothing from who had the script', async () => {
  hasLine = false;
  const { Api, releaseScript, releaseLeftScripts, ...way } = await start(3);
  await releaseScript(15, {}, way);
  hasLine = true;
  Api.userId = 4;
  // A retry that comes due now forgets 15 in memory but leaves its text on the device, where
  // teacher 3 finds it again.
  await vi.advanceTimersByTimeAsync(10_000);
  expect(given).toEqual([]);
  Api.userId = 3;
  await releaseLeftScripts();
  await vi.advanceTimersByTimeAsync(10_000);
  expect([given, kept.size]).toEqual([[15], 0]);
});
