/*
 * Checks that every word of a query must occur in some field, whatever the order, the case or the
 * kind of digits.
 */
import { expect, test } from 'vitest';
import { searchMatch } from './search';

const row = ['রহিম উদ্দিন', 'KV-1024', 12, null];

// The last three rows mix the one-character and two-character forms of a dotted letter, in both
// directions.
test.each([
  ['', row, true],
  ['  ', [], true],
  ['রহিম ১০২৪', row, true],
  ['kv উদ্দিন', row, true],
  ['1', [12], true],
  ['রহিম করিম', row, false],
  ['null', row, false],
  ['\u09ac\u09a1\u09bc', ['\u09ac\u09dc'], true],
  ['\u09b8\u09ae\u09df', ['\u09b8\u09ae\u09af\u09bc'], true],
  ['\u0997\u09be\u09dd', ['\u0997\u09be\u09a2\u09bc'], true],
])('"%s" in %j: %s', (query, fields, found) => {
  expect(searchMatch(query, fields)).toBe(found);
});
