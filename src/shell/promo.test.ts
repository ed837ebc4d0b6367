/*
 * Checks when a pop-up is due and that marking one gives the next its turn. Markers sit in a fake
 * `localStorage` under the key that promo.ts builds, and the time is a fixed number handed in, so
 * no test has to wait.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { fakeStorage } from '../api/scripted';
import { duePromo, markSeen } from './promo';

const HOUR = 3_600_000;
const NOW = 1_800_000_000_000;

let storage: ReturnType<typeof fakeStorage>;
beforeEach(() => {
  storage = fakeStorage();
  vi.stubGlobal('localStorage', storage);
});

test.each([
  [null, {}, true],
  [`3|${NOW - 23 * HOUR}`, {}, false],
  [`3|${NOW - 24 * HOUR}`, {}, true],
  [`3|${NOW - HOUR}`, { repeat_hours: 1.9 }, true],
  [`3|${NOW}`, { repeat_hours: 0 }, true],
  [`2|${NOW}`, {}, true],
  [`|${NOW}`, { version: null }, false],
  ['3', {}, true],
  ['3|x', {}, true],
])('seen %j, a pop-up with %j is due: %s', (marker, own, due) => {
  if (marker !== null) storage.held.set('promo_seen_7', marker);
  expect(duePromo([{ id: 7, version: 3, ...own }], NOW) !== null).toBe(due);
});

test('one at a time: the first that is due, and it leaves its mark', () => {
  const popups = [{ title: 'without id' }, { id: 1, version: 'a' }, { id: 2, title: ' দুই ' }];
  const first = duePromo(popups, NOW);
  expect(first?.id).toBe(1);
  // Without this mark the second call would find id 1 again.
  markSeen(first!, NOW);
  expect(storage.held.get('promo_seen_1')).toBe(`a|${NOW}`);
  expect(duePromo(popups, NOW)).toMatchObject({ id: 2, title: 'দুই', hasImage: false });
});
