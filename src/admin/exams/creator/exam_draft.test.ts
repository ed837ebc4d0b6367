/*
 * Pins down what the exam form sends, what it refuses and when it counts as holding work. The
 * cases start from one valid draft and override single fields. Most look at the request after a
 * pass through JSON, which is how it leaves the browser.
 */
import { expect, test } from 'vitest';
import { type ExamDraft, examBody, holdsWork, missingIn, newDraft, newRow } from './exam_draft';

/**
 * The spaces around the title and the second row without a subject are deliberate: the first must
 * be trimmed, the second left out of the composition.
 */
const draft = (own: Partial<ExamDraft> = {}): ExamDraft => ({
  ...newDraft(3),
  title: ' মডেল টেস্ট ',
  rows: [{ ...newRow(), subjectId: 2 }, newRow()],
  ...own,
});
/**
 * The round trip through JSON drops keys whose value is undefined. Without it not.toHaveProperty
 * would fail on a key such as duration, which examBody sets to undefined.
 */
const sent = (own: Partial<ExamDraft>, asDraft = false) =>
  JSON.parse(JSON.stringify(examBody(draft(own), asDraft)));
/**
 * A local moment on 7 January 2026, as months count from 0. Day and time are sent in local terms,
 * so at(8) gives 08:05 in any time zone.
 */
const at = (hour: number) => new Date(2026, 0, 7, hour, 5);

test('a new exam says what was chosen, and nothing of what was not', () => {
  // Compared as a string, so the order of the keys counts too, and any additional key fails the
  // test.
  expect(JSON.stringify(examBody(draft(), false))).toBe(
    '{"title":"মডেল টেস্ট","track_id":3,"draft":false,"duration_mins":25,"negative_mark":0.25,"pass_percent":10,"max_attempts":1,"bot_count":0,"is_premium":false,"sectional":false,"is_live":false,"exam_type":"FULL_MODEL","composition":[{"type":"subject","id":2,"count":10}]}',
  );
});

test('numbers are read in both kinds of digits, and an empty field has its own number', () => {
  expect(sent({ minutes: '৬০', negative: '০.৫', cutMark: '৪০', attempts: '' })).toMatchObject({
    duration_mins: 60,
    negative_mark: 0.5,
    cut_mark: 40,
    max_attempts: 1,
  });
});

test('an ordinary exam has a day and an end, a live one a start and a window, a draft neither', () => {
  const all = { opensAt: at(8), end: at(22), isLive: true, liveAt: at(21) };
  const day = { exam_date: '2026-01-07', start_time: '08:05' };
  const end = { end_date: '2026-01-07', end_time: '22:05' };
  const live = { scheduled_at: at(21).toISOString(), live_window_mins: 60 };
  expect(sent({ ...all, isLive: false })).toMatchObject({ is_live: false, ...day, ...end });
  expect(sent({ end: at(22) }), 'an end without a day').toMatchObject(end);
  expect(sent(all)).toMatchObject({ is_live: true, ...live });
  expect(sent(all)).not.toHaveProperty('end_date');
  // With every time filled in, a draft must send none of them, so the filter over all the time
  // keys has to come out empty.
  const kept = Object.keys(sent(all, true));
  expect(sent(all, true)).toMatchObject({ draft: true, is_live: false });
  expect(kept.filter((key) => key in { ...day, ...end, ...live })).toEqual([]);
});

test('minutes of a subject go out only while sections have their own time', () => {
  const rows = [{ ...newRow(), subjectId: 2, count: '১৫', minutes: '১২' }];
  const [timed] = sent({ rows, isSectional: true }).composition;
  expect(timed).toEqual({ type: 'subject', id: 2, count: 15, duration: 12 });
  expect(sent({ rows }).composition[0]).not.toHaveProperty('duration');
});

test.each([
  ['শিরোনাম ও ট্র্যাক দিন', { title: '  ' }, true],
  ['শিরোনাম ও ট্র্যাক দিন', { trackId: null }, true],
  ['অন্তত একটি বিষয় দিন (বা খসড়া সংরক্ষণ করুন)', { rows: [newRow()] }, false],
  ['লাইভ কুইজের শুরুর সময় নির্বাচন করুন', { isLive: true }, false],
])('%s', (line, own, alsoAsDraft) => {
  // Each case runs twice: as an exam it is always refused with its line, as a draft only where the
  // last column is true.
  expect(missingIn(draft(own), false)).toBe(line);
  expect(missingIn(draft(own), true)).toBe(alsoAsDraft ? line : null);
});

test('an untouched form holds nothing that would be missed', () => {
  // Numbers with a default, such as the minutes, don't count as work, even when changed.
  expect(holdsWork({ ...newDraft(3), minutes: '50' })).toBe(false);
  expect(holdsWork(draft())).toBe(true);
});
