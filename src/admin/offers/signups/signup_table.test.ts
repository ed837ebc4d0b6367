/*
 * Checks the copied table with names that would break a cell or start a formula or quotation.
 */
import { expect, test } from 'vitest';
import { numbersOf, tableOf } from './signup_table';

test('a stranger’s name stays in its cell, and is no formula', () => {
  // Tabs and line breaks shrink to one space; an apostrophe goes before a leading sign, but "ক=খ"
  // stays as it is.
  const names = ['সাদিয়া', 'ক\tখ\r\nগ', '=1+1', ' \t@ক', '-ক', '"ক', 'ক=খ'];
  const signups = names.map((name) => ({ name, mobile: '01711111111', at: 'আজ' }));
  expect(tableOf(signups).split('\n')).toEqual([
    'নাম\tনম্বর\tকবে',
    ...['সাদিয়া', 'ক খ গ', "'=1+1", "'@ক", "'-ক", `'"ক`, 'ক=খ'].map(
      (name) => `${name}\t01711111111\tআজ`,
    ),
  ]);
  expect(numbersOf(signups.slice(0, 2))).toBe('01711111111\n01711111111');
  expect([tableOf([]), numbersOf([])]).toEqual(['নাম\tনম্বর\tকবে', '']);
});
