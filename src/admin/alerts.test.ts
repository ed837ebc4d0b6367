/*
 * Checks that `countAlerts` merges partial counts into the shared `adminAlerts` and stays silent
 * when nothing differs.
 */
import { expect, test } from 'vitest';
import { adminAlerts, countAlerts } from './alerts';

test('a page takes over its own counts, and only a change is told', () => {
  let told = 0;
  adminAlerts.watch(() => {
    told += 1;
  });
  const all = { pending: 3, tickets: 2, newReports: 5, errors: 7 };
  // Only this first call changes anything, from the initial zeros; the equal copy and the repeated
  // `errors: 7` must not be told.
  countAlerts(all);
  countAlerts({ ...all });
  countAlerts({ errors: 7 });
  expect(told).toBe(1);
  countAlerts({ newReports: 0 });
  expect(adminAlerts.now).toEqual({ ...all, newReports: 0 });
  expect(told).toBe(2);
});
