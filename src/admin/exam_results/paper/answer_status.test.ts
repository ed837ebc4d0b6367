/*
 * Checks label, haste and time for known, unknown and missing values.
 */
import { expect, test } from 'vitest';
import { answerStatus } from './answer_status';

// 1499 and 1500 lie on either side of the limit; `constructor` must not find an inherited
// property.
test.each([
  ['WRONG', 1499, 'ভুল', true, '1.5'],
  ['WRONG', 1500, 'ভুল', false, '1.5'],
  ['BLANK', 800, 'খালি', false, '0.8'],
  ['SKIPPED', 800, 'খালি', true, '0.8'],
  ['constructor', 800, 'খালি', true, '0.8'],
  ['CORRECT', 0, 'সঠিক', false, null],
  ['CORRECT', undefined, 'সঠিক', false, null],
])('%s after %s ms', (status, time_spent_ms, label, isFast, seconds) => {
  const time = seconds === null ? '' : expect.stringContaining(` ${seconds} `);
  expect(answerStatus({ status, time_spent_ms })).toMatchObject({ label, isFast, time });
});
