/*
 * Pins down how typed fields become the request's body, and which missing thing is refused first.
 */
import { expect, test } from 'vitest';
import { Refusal } from '../../util/failure';
import { newAdminBody } from './new_admin';

/**
 * Valid as it stands, though untidy: six spaces are a long enough password and must arrive
 * untrimmed, while the blank e-mail address is left out of the body.
 */
const typed = { name: ' রহিমা ', mobile: ' +৮৮ ০১৭১১২২৩৩৪৪ ', email: ' ', password: '      ' };

test('a new administrator is sent as typed, with digits that the backend reads', () => {
  const body = { name: 'রহিমা', mobile: '+88 01711223344', password: '      ' };
  expect(newAdminBody(typed)).toEqual(body);
});

// Each row spoils the valid input. The first lacks both name and mobile number, which shows that
// the name is asked for first.
test.each([
  [{ name: ' ', mobile: '' }, 'নতুন অ্যাডমিনের নাম দিন।', 'name'],
  [{ mobile: '017112233' }, 'মোবাইল নম্বর পুরো লিখুন (০১XXXXXXXXX)।', 'mobile'],
  [{ password: '12345' }, 'নতুন অ্যাডমিনের পাসওয়ার্ড অন্তত ৬ অক্ষর দিন।', 'password'],
])('with %j it is not sent: "%s"', (own, told, field) => {
  expect(() => newAdminBody({ ...typed, ...own })).toThrow(new Refusal(told, field));
});
