/*
 * Checks that the settings outlive a restart and that unusable stored texts do no harm. A Map
 * stands in for the device's storage; each restart imports the settings module afresh, so it loads
 * again from whatever the Map holds.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { preferences } from '../device/preferences';

const kept = new Map<string, string>();

beforeEach(() => {
  vi.resetModules();
  kept.clear();
  vi.spyOn(preferences, 'text').mockImplementation((key) => kept.get(key) ?? null);
  vi.spyOn(preferences, 'setText').mockImplementation((key, value) => void kept.set(key, value));
});

/** The settings as a new run of the client finds them. */
async function restart() {
  vi.resetModules();
  // The fresh module must get this same spied object, or it would not read from the Map.
  vi.doMock('../device/preferences', () => ({ preferences }));
  const { InkPrefs } = await import('./ink_settings');
  InkPrefs.load();
  return InkPrefs;
}

test('the pen is found as it was left, but for the stamp', async () => {
  const prefs = await restart();
  prefs.change({ tool: 'marker', color: 3, enhance: true, hints: 7, stamp: 'cross' });
  const { now } = await restart();
  expect(now).toEqual({ ...prefs.now, stamp: 'tick' });
});

test('what cannot be set is not taken over', async () => {
  for (const [key, value] of [
    ['ink_tool', '3'],
    ['ink_size', '9'],
    ['ink_text_size', '-2'],
    ['ink_color', 'red'],
  ] as const) {
    kept.set(key, value);
  }
  // The 9 is clamped to 4, the last of five pen sizes, and -2 to 0.
  expect((await restart()).now).toMatchObject({ tool: 'pen', size: 4, textSize: 0, color: 0 });
});
