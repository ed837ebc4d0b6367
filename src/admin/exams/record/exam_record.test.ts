/*
 * Checks how an exam's end is sent, read back and shown, and how odd types and times in a record
 * are read.
 */
import { expect, test } from 'vitest';
import { examEndFromServer, examEndLabel, examEndPayload } from './exam_end';
import { examTypeOf, readTime } from './exam_record';

/**
 * Months count from 0, so these are days of January 2026 in local time.
 */
const day = (date: number, hour = 0, minute = 0) => new Date(2026, 0, date, hour, minute);

test('an end goes out as the local day and time, none as two nulls', () => {
  expect(examEndPayload(null)).toEqual({ end_date: null, end_time: null });
  expect(examEndPayload(day(7, 9, 5))).toEqual({ end_date: '2026-01-07', end_time: '09:05' });
});

// 23:59 becomes null only on the exam's own day. "23:59:00" splits into three parts and is no
// time, while "ab:30" keeps its minutes and gets hour 0.
test.each([
  ['the last minute of its own day is the default', '2026-01-07', '23:59', day(7), null],
  ['the last minute of another day was chosen', '2026-01-07', '23:59', day(6), day(7, 23, 59)],
  ['so was one of an exam without a day', '2026-01-07', '23:59', null, day(7, 23, 59)],
  ['a time has two parts', '2026-01-07', '23:59:00', null, null],
  ['odd hours are none', '2026-01-07', 'ab:30', null, day(7, 0, 30)],
  ['no date', null, '10:00', day(7), null],
])('a stored end is read: %s', (_, date, time, examDay, end) => {
  expect(examEndFromServer(date, time, examDay)).toEqual(end);
});

// Midnight and 23:59 share a label, each with its own date.
test.each([
  [null, 'রাত ১২টা (ডিফল্ট)'],
  [day(7, 17, 30), '7/1/2026 • 17:30'],
  [day(7), '7/1/2026 • রাত ১২টা'],
  [day(7, 23, 59), '7/1/2026 • রাত ১২টা'],
])('the end %s is shown as %s', (end, label) => {
  expect(examEndLabel(end)).toBe(label);
});

test('odd types and times of a record have their defaults', () => {
  expect(examTypeOf({ exam_type: 'QUIZ' })).toBe('QUIZ');
  // 'toString' exists on every plain object, so looking types up by key would wrongly find it.
  expect(examTypeOf({ exam_type: 'toString' })).toBe('FULL_MODEL');
  expect(readTime('08:05')).toEqual({ hour: 8, minute: 5 });
  expect(readTime(undefined)).toBeNull();
});
