import { onVisible } from './life_cycle';

/** Keeps the screen on until the returned function is called, as far as the browser lets it. */
export function keepAwake(): () => void {
  let lock: Promise<WakeLockSentinel | undefined> | undefined;
  const ask = () => {
    lock = globalThis.navigator?.wakeLock?.request('screen').catch(() => undefined);
  };
  ask();
  // The browser lets the screen go dark again once the client was hidden.
  const end = onVisible(ask);
  return () => {
    end();
    void lock?.then((held) => held?.release());
  };
}
