/*
 * Moves the fake wall clock apart from the fake timers, with the page shown or hidden, and checks
 * what `steadyNow` counts and how often `onClockSet` calls back.
 */
import { expect, test, vi } from 'vitest';
import { onClockSet, steadyNow } from './steady_clock';

test('a sleep of the phone counts, a clock that is set does not', () => {
  vi.useFakeTimers({ now: 0 });
  const page = { visibilityState: 'visible' };
  vi.stubGlobal('document', page);
  vi.stubGlobal('window', new EventTarget());
  const look = (state: string) => {
    page.visibilityState = state;
    window.dispatchEvent(new Event('visibilitychange'));
  };
  /** The device's clock goes on alone. */
  const move = (ms: number) => vi.setSystemTime(Date.now() + ms);

  const start = steadyNow();
  const told = vi.fn();
  onClockSet(told);
  const passed = () => steadyNow() - start;
  move(3600_000);
  vi.advanceTimersByTime(1000);
  expect(passed()).toBe(1000);

  look('hidden');
  move(60_000);
  // The hour set while the page was shown is left out, the minute while it was hidden counts: 1000
  // + 60,000.
  expect(passed()).toBe(61_000);
  vi.advanceTimersByTime(1000);
  look('visible');
  move(60_000);
  expect(passed()).toBe(62_000);

  look('hidden');
  move(-3600_000);
  look('visible');
  expect(passed()).toBe(62_000);
  expect(told).toHaveBeenCalledTimes(2);
  look('hidden');
  // Clock and timers go on together here, so nothing new is told.
  vi.advanceTimersByTime(1000);
  look('visible');
  expect(told).toHaveBeenCalledTimes(2);
});
