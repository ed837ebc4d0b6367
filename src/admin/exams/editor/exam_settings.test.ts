/*
 * Checks how an exam record becomes form settings and then a request again. Most cases go through
 * one helper that reads a record, applies a change as the form would, and looks at the body that
 * results.
 */
import { expect, test } from 'vitest';
import { isChanged, settingsBody, settingsOf } from './exam_settings';
import { loadedExam } from './loaded_exam';

/**
 * The unchanged settings are passed as the second argument, so that an end given in the change can
 * be told from the stored one.
 */
const sent = (exam: object, change: object = {}) => {
  const stored = settingsOf({ duration_mins: 60, ...exam });
  return settingsBody({ ...stored, ...change }, stored);
};

test('what a record lacks is sent as its defaults', () => {
  // No track and no time keys are expected: a null track is left out of the body, and so are the
  // times of an exam without a day. The unknown type falls back to FULL_MODEL.
  expect(sent({ title: ' t ', exam_type: 'ODD' })).toEqual({
    title: 't',
    duration_mins: 60,
    negative_mark: 0,
    pass_percent: 10,
    cut_mark: null,
    max_attempts: 1,
    allow_retake: false,
    bot_count: 0,
    exam_type: 'FULL_MODEL',
    syllabus: null,
    syllabus_part_ids: [],
    result_at: null,
    course_id: null,
    is_premium: false,
    is_visible: true,
    solutions_public: false,
  });
});

test('numbers are taken in either kind of digits, decimals as the backend writes them', () => {
  const typed = { minutes: '৬০', negative: '০.৫', cutMark: '৪০' };
  expect(sent({ negative_mark: '0.25', cut_mark: '16.00' })).toMatchObject({
    negative_mark: 0.25,
    cut_mark: 16,
  });
  expect(sent({}, typed)).toMatchObject({ duration_mins: 60, negative_mark: 0.5, cut_mark: 40 });
});

const day = { exam_date: '2026-01-07', start_time: '08:00' };
const end = { end_date: '2026-01-08', end_time: '22:00' };
const none = { end_date: null, end_time: null };
/**
 * Months count from zero, so this is 9 January, 18:30 local time.
 */
const evening = new Date(2026, 0, 9, 18, 30);

// Each row holds a name, the record, the change in the form and the time keys expected in the
// body.
test.each([
  ['a day goes with its time and end', { ...day, ...end }, {}, { ...day, ...end }],
  ['no end is told as none', day, {}, { ...day, ...none }],
  [
    'a day without a time begins at midnight',
    { exam_date: '2026-01-07', start_time: '8' },
    {},
    { exam_date: '2026-01-07', start_time: '00:00', ...none },
  ],
  ['without a day nothing is moved', end, {}, {}],
  [
    'but an end that was picked',
    end,
    { end: evening },
    { end_date: '2026-01-09', end_time: '18:30' },
  ],
  ['or cleared', end, { end: null }, none],
])('%s', (_, exam, change, times) => {
  const body = sent(exam, change);
  // Filtering by presence keeps a key that is sent as null apart from one that is not sent at all.
  const keys = ['exam_date', 'start_time', 'end_date', 'end_time'];
  expect(
    Object.fromEntries(keys.filter((key) => key in body).map((key) => [key, body[key]])),
  ).toEqual(times);
});

test('only what would be stored otherwise is a change', () => {
  const stored = settingsOf({ title: 't', result_at: '2026-01-07T12:30:00Z' });
  // The blank pass mark is sent as 10 by default, so typing "10" stores nothing new.
  expect(isChanged({ ...stored, title: 't ', pass: '10' }, stored)).toBe(false);
  expect(isChanged({ ...stored, resultAt: evening }, stored)).toBe(true);
});

test('a list that did not come takes no exam out of its course', () => {
  const event = { course_id: 7, course_title: 'c', exam_track_id: 3 };
  const read = (courses: { id: number }[]) => loadedExam({ event }, { courses, tracks: [] });
  // An empty list counts as one that did not arrive, and the exam's own course 7 is offered in its
  // place.
  expect(read([])).toMatchObject({ courses: [{ id: 7, title: 'c' }], settings: { courseId: 7 } });
  expect(read([{ id: 7 }]).settings.courseId).toBe(7);
  // A list that came without the course tells that it has been deleted.
  expect(read([{ id: 8 }]).settings.courseId).toBeNull();
  expect(read([]).settings.trackId).toBeNull();
});
