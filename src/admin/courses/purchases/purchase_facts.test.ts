/*
 * Checks how a purchase request is read when its fields are missing, odd or at the edge: the
 * expected amount, whether too little was paid, the seat lines and the payment method.
 */
import { expect, test } from 'vitest';
import { methodLabel, purchaseFacts, seatLine } from './purchase_facts';

const course = { price: 500 };

test.each([
  ['nothing was said of the amount', { amount: 0, course }, { expected: 500, isShort: false }],
  ['less than the price', { amount: 400, course }, { expected: 500, isShort: true }],
  ['as much as it cost then', { amount: 450, expected_amount: 450, course }, { isShort: false }],
  ['a group that tells no price', { amount: 1, seats: 3, course }, { expected: 0, isShort: false }],
  [
    'a group that paid too little',
    { amount: 1200, seats: 3, expected_amount: '1500' },
    { isShort: true },
  ],
  ['an empty request', {}, { amount: 0, price: 0, seats: 1, expected: 0, isShort: false }],
])('%s', (_, request, facts) => {
  // toMatchObject compares only the facts a row names. With 400 paid at a price of 500, expected
  // is 500 and isShort true; an expected_amount of 450 takes precedence over that price.
  expect(purchaseFacts(request)).toMatchObject(facts);
});

test('seats tell who has them, and odd methods are the usual one', () => {
  const rows = [{ user_name: 'রিনা', mobile: '017' }, { mobile: '017' }, { user_name: 'রিনা' }, {}];
  expect(rows.map((row) => seatLine({ seat_no: 2, ...row }))).toEqual([
    '2. রিনা (017)',
    '2. 017',
    '2. রিনা',
    '2. এখনো কাউকে দেওয়া হয়নি',
  ]);
  // 'toString' would find an inherited function in a plain object. It guards the lookup by Map,
  // which falls back to the usual label.
  expect(['nagad', 'toString', undefined].map((method) => methodLabel({ method }))).toEqual([
    'নগদ',
    'বিকাশ',
    'বিকাশ',
  ]);
});
