/*
 * Runs `onHidden` and `onVisible` against a stubbed page and window, and checks by one log that
 * several events for the same change call a listener once.
 */
import { expect, test, vi } from 'vitest';
import { onHidden, onVisible } from './life_cycle';

test('each hiding and each return is told once, however many events it has', () => {
  const page = { visibilityState: 'visible' };
  const events = new EventTarget();
  vi.stubGlobal('document', page);
  vi.stubGlobal('window', events);
  const log: string[] = [];
  const happens = (event: string, state = page.visibilityState) => {
    page.visibilityState = state;
    events.dispatchEvent(new Event(event));
  };

  const stop = onHidden(() => log.push('hidden'));
  onVisible(() => log.push('visible'));
  happens('pageshow');
  happens('visibilitychange', 'hidden');
  happens('pagehide');
  happens('visibilitychange', 'visible');
  // The state still says visible, so the event's type alone makes this a hiding; the
  // `visibilitychange` after it adds nothing.
  happens('pagehide');
  happens('visibilitychange', 'hidden');
  expect(log).toEqual(['hidden', 'visible', 'hidden']);

  happens('pageshow', 'visible');
  stop();
  happens('pagehide');
  expect(log).toEqual(['hidden', 'visible', 'hidden', 'visible']);
});
