/*
 * Checks that a span is read whole or not at all: 1 hour and 5 minutes are 3600 + 300 = 3900
 * seconds.
 */
import { expect, test } from 'vitest';
import { readSpan } from './span';

test.each([
  ['৭ সেকেন্ড', 7],
  ['১ ঘণ্টা ৫ মিনিট', 3900],
  ['2 দিন 3 ঘণ্টা ', 183_600],
  ['0 সেকেন্ড', 0],
  ['শীঘ্রই', null],
  ['৫ মিনিট পরে', null],
  ['৫', null],
  ['০২:০৫', null],
  ['', null],
])('‘%s’ is %s seconds', (text, seconds) => {
  expect(readSpan(text)).toBe(seconds === null ? null : seconds * 1000);
});
