/*
 * Checks the first values of a quick exam and the request made from them. Bodies are compared as
 * JSON text, so the order of the keys counts as well as their values.
 */
import { expect, test } from 'vitest';
import { quickExam, quickExamBody } from './quick_exam';

const TRACKS = [{ id: 3 }, { id: 7 }];
const body = (own: Partial<ReturnType<typeof quickExam>> = {}) =>
  JSON.stringify(quickExamBody({ ...quickExam(7, TRACKS), title: ' ক ', ...own }, 5));

test('an exam in a course stands on its track, or on the first that there is', () => {
  // Track 9 isn't in the list, so the first one, 3, is taken; without tracks there is null.
  expect(
    [quickExam(7, TRACKS), quickExam(9, TRACKS), quickExam(7, [])].map((one) => one.trackId),
  ).toEqual([7, 3, null]);
});

test('a draft has no times; an exam that goes out has those that were chosen', () => {
  const opensAt = new Date(2026, 2, 7, 8);
  const start =
    '{"title":"ক","track_id":7,"course_id":5,"duration_mins":60,"negative_mark":0.25,"exam_type":"FULL_MODEL"';
  const times = { opensAt, end: new Date(2026, 2, 8, 0, 0) };
  // The times are set here, yet a draft's request leaves them out.
  expect(body(times)).toBe(`${start},"draft":true,"syllabus_part_ids":[]}`);
  expect(body({ isDraft: false })).toBe(`${start},"draft":false,"syllabus_part_ids":[]}`);
  // Bengali digits are read as 90 and an empty negative mark as 0. The midnight that ends 7 March
  // goes out as 00:00 on 8 March.
  expect(body({ ...times, isDraft: false, minutes: '৯০', negative: '' })).toBe(
    '{"title":"ক","track_id":7,"course_id":5,"duration_mins":90,"negative_mark":0,"exam_type":"FULL_MODEL","draft":false,"syllabus_part_ids":[],"exam_date":"2026-03-07","start_time":"08:00","end_date":"2026-03-08","end_time":"00:00"}',
  );
});
