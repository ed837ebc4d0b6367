/*
 * Takes stored offers through `draftOf` and `offerBody` to check that a round trip keeps their
 * values, that defaults fill in what is missing, and that goals and start times are read or turned
 * down correctly.
 */
import { expect, test } from 'vitest';
import { timeLabel } from '../../../util/dates';
import { draftOf, offerBody } from './offer_draft';

/**
 * Has no gift, texts or `remind_day_before`, so the round trip also shows their defaults, '' and
 * true. The spaces around the title and the one-digit hour come back tidied.
 */
const stored = {
  title: ' ফ্রি টেস্ট ',
  goal: 500,
  exam_event_id: 7,
  exam_date: '2025-03-07',
  start_time: '9:05',
  remind_same_day: false,
  remind_hours_before: 5,
  status: 'CLOSED',
};

test('what is stored goes back as it came, and a new offer has no status', () => {
  const body = {
    title: 'ফ্রি টেস্ট',
    gift: '',
    details: '',
    goal: 500,
    exam_event_id: 7,
    exam_date: '2025-03-07',
    start_time: '09:05',
    remind_day_before: true,
    remind_same_day: false,
    remind_hours_before: 5,
    remind1_text: '',
    remind2_text: '',
  };
  expect(offerBody(draftOf(stored), false)).toEqual({ ...body, status: 'CLOSED' });
  // The same draft treated as new must lose its status, even though 'CLOSED' is in it.
  expect(offerBody(draftOf(stored), true)).toEqual(body);
  expect(offerBody({ ...draftOf(), title: 'ক' }, true)).toMatchObject({
    goal: null,
    exam_event_id: null,
    exam_date: null,
    start_time: '10:00',
  });
});

test('a goal is a whole number in either kind of digits', () => {
  const read = (goal: string) => offerBody({ ...draftOf(stored), goal }, false).goal;
  expect([read('৫০০'), read(' 500 ')]).toEqual([500, 500]);
  // '0' is a whole number but no goal, so it is refused like the rest. `toThrow` looks for this
  // word within the message.
  for (const wrong of ['0', '-5', '1.5', 'অনেক']) expect(() => read(wrong), wrong).toThrow('লক্ষ্য');
});

// '9:5' lacks a minute digit and '25:00' is past the last hour, so both fall back to 10:00, as
// null does.
test.each([
  ['9:05', 'সকাল ৯:০৫'],
  ['9:5', 'সকাল ১০:০০'],
  ['25:00', 'সকাল ১০:০০'],
  [null, 'সকাল ১০:০০'],
  ['20:05', 'রাত ৮:০৫'],
  ['00:30', 'রাত ১২:৩০'],
  ['12:15', 'দুপুর ১২:১৫'],
  ['17:59', 'বিকাল ৫:৫৯'],
])('a start at %s reads %s', (start_time, label) => {
  expect(timeLabel(draftOf({ start_time }).time)).toBe(label);
});
