/*
 * Checks how long a device counts a written exam as running, with a frozen clock and a map in
 * place of the stored preferences. `note` feeds a record through the real reader into
 * `notePhotoTime`, and `isWriting` then answers from the map.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { JsonMap } from '../util/parse';
import { isWriting, notePhotoTime } from './photo_time';
import { stubPage } from './photos/photo_rig';
import { readWrittenRecord } from './written_record';

const NOW = Date.parse('2027-01-01T10:00:00Z');
const HOUR = 3_600_000;
const at = (hours: number) => new Date(NOW + hours * HOUR).toISOString();

const kept = new Map<string, string>();
// Vitest lifts this call above `kept`, so the map may be touched only inside the functions, which
// run later.
vi.mock('../device/preferences', () => ({
  preferences: {
    text: (key: string) => kept.get(key) ?? null,
    setText: (key: string, text: string) => void kept.set(key, text),
    remove: (key: string) => void kept.delete(key),
    keys: () => [...kept.keys()],
  },
}));

beforeEach(() => {
  vi.useFakeTimers({ now: NOW });
  stubPage();
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/** The device's clock is two hours behind. */
const note = (event: JsonMap, submission?: JsonMap) => {
  // The server says 12:00 and the deadline is 14:00, so two hours are left: on this device, where
  // it is 10:00, the note must run out at 12:00.
  const times = { server_now: at(2), ends_at: at(3), upload_deadline: at(4) };
  notePhotoTime(7, readWrittenRecord({ event: { ...times, ...event }, submission }));
};

test('a written exam runs on the device from its start until it takes no photos any more', () => {
  note({ needs_start: true });
  expect(isWriting()).toBe(false);
  note({});
  expect([isWriting(), isWriting(7), isWriting(8)]).toEqual([true, true, false]);
  vi.setSystemTime(NOW + 1.9 * HOUR);
  expect(isWriting()).toBe(true);
  vi.setSystemTime(NOW + 2.1 * HOUR);
  // Asking is also what clears a note that has run out, hence the size of 0.
  expect([isWriting(), kept.size]).toEqual([false, 0]);

  vi.setSystemTime(NOW);
  note({});
  note({}, { can_upload: false });
  expect(isWriting(), 'it was handed in').toBe(false);
});
