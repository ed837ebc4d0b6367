/*
 * Runs the browser form with a stubbed page, window and wake lock.
 */
import { expect, test, vi } from 'vitest';
import { keepAwake } from './awake';

test('the screen stays on, also after the client was hidden, until nobody needs it', async () => {
  const page = { visibilityState: 'visible' };
  const release = vi.fn();
  const request = vi.fn(async () => ({ release }));
  vi.stubGlobal('document', page);
  vi.stubGlobal('window', new EventTarget());
  vi.stubGlobal('navigator', { wakeLock: { request } });

  const letSleep = keepAwake();
  for (const state of ['hidden', 'visible']) {
    page.visibilityState = state;
    window.dispatchEvent(new Event('visibilitychange'));
  }
  // One request at the start and one on becoming visible again; hiding makes none.
  expect(request).toHaveBeenCalledTimes(2);
  letSleep();
  // The release waits for the lock's promise, so it comes after `letSleep` has returned.
  await vi.waitFor(() => expect(release).toHaveBeenCalledOnce());
});
