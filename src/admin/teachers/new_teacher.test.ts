/*
 * Checks `newTeacherBody` from both sides: what it sends for input that it accepts, and which
 * refusal it throws for the rest. Each row changes only some fields of `typed`, which is itself
 * valid.
 */
import { expect, test } from 'vitest';
import { Refusal } from '../../util/failure';
import { newTeacherBody } from './new_teacher';

/**
 * The password is six spaces: long enough for the rule, and expected back untrimmed, unlike the
 * name.
 */
const typed = { name: ' রহিমা ', mobile: '০১৭১১-২২৩৩৪৪', email: '', password: '      ' };
const known = { name: 'রহিমা', password: '      ' };

test.each([
  [{}, { ...known, mobile: '01711-223344' }],
  [
    { mobile: ' ', email: ' r@example.com ' },
    { ...known, email: 'r@example.com' },
  ],
  [{ mobile: '1234567890' }, { ...known, mobile: '1234567890' }],
])('a new teacher with %j is sent as typed, with digits that the backend reads', (own, body) => {
  expect(newTeacherBody({ ...typed, ...own })).toEqual(body);
});

// The first row lacks name, contact and password at once, and expects the name to be told: the
// order of the checks counts.
test.each([
  [{ name: ' ', mobile: '', password: '' }, 'শিক্ষকের নাম দিন।', 'name'],
  [{ mobile: ' ' }, 'মোবাইল নম্বর বা ইমেইল — অন্তত একটা দিন।', 'mobile'],
  [{ mobile: '০১৭১১-২২৩৩' }, 'মোবাইল নম্বর পুরো লিখুন (০১XXXXXXXXX)।', 'mobile'],
  [{ email: 'r@example' }, 'ইমেইলটা ঠিক নেই — যেমন karim@example.com', 'email'],
  [{ email: 'r@h@example.com' }, 'ইমেইলটা ঠিক নেই — যেমন karim@example.com', 'email'],
  [{ password: '12345' }, 'শিক্ষকের লগইনের পাসওয়ার্ড অন্তত ৬ অক্ষর দিন।', 'password'],
])('with %j it is not sent: "%s"', (own, told, field) => {
  expect(() => newTeacherBody({ ...typed, ...own })).toThrow(new Refusal(told, field));
});
