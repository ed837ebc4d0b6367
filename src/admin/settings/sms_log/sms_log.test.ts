/*
 * Checks the row keys and the short times of the message log.
 */
import { expect, test } from 'vitest';
import { keyed, shortTime } from './sms_log';

test('messages without an id are told apart, also two that read the same', () => {
  const page = keyed([{ mobile: '017' }, { mobile: '018' }, { mobile: '017' }]);
  expect(new Set(page.map(({ key }) => key)).size).toBe(3);
  expect(keyed([{ mobile: '018' }])[0]!.key, 'on the next page it is the same').toBe(page[1]!.key);
});

// The ISO text is made from a local time (month 2 is March), so the expected clock holds in any
// time zone.
test.each([
  [new Date(2025, 2, 5, 20, 7).toISOString(), '০৫/০৩ ২০:০৭'],
  ['গতকাল', 'গতকাল'],
  [null, ''],
])('%s is shown as %s', (value, shown) => expect(shortTime(value)).toBe(shown));
