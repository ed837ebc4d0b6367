/*
 * Checks the way of the parts from the stored record to the form, from the form to the request,
 * and from the request back to a record that shows it. Each test starts from one sample record and
 * changes only the fields it is about.
 */
import { expect, test } from 'vitest';
import { draftOf, hasArrived, readParts, sentParts, subjectiveMarks } from './parts_draft';

/**
 * Switched on, 40 of 100 marks for the general part. The fields in `own` replace these at the top
 * level, so a given `parts` would replace the whole list.
 */
const record = (own: object) => ({
  parts: {
    enabled: true,
    full: 100,
    general_marks: 40,
    parts: [
      { key: 'general', checker_ids: [7, 99] },
      { key: 'subjective', checker_ids: [] },
    ],
    ...own,
  },
});

// Half is cut down to a whole number: 35 gives 17, not 17.5. Without full marks there is no half,
// and the field starts empty.
test.each([
  [{}, '40'],
  [{ general_marks: 12.25 }, '12.25'],
  [{ general_marks: null, full: 35 }, '17'],
  [{ general_marks: undefined, full: 0 }, ''],
])('the general part starts with what is stored, else with half: %o', (own, typed) => {
  expect(readParts(record(own)).generalMarks).toBe(typed);
});

test('what is typed in any digits splits the marks, and neither part gets all of them', () => {
  const info = readParts(record({}));
  const sent = (generalMarks: string) => sentParts(info, { ...draftOf(info), generalMarks });
  expect(subjectiveMarks(info, '৩০')).toBe(70);
  expect(sent(' ৩০ ')).toMatchObject({ generalMarks: 30, generalIds: [7, 99] });
  // Both ends are excluded, as each part needs some marks. A comma is not read as a decimal point.
  for (const typed of ['100', '0', '', '12,5', '-3']) expect(sent(typed), typed).toBeNull();
  expect([subjectiveMarks(info, '100'), subjectiveMarks(info, '')]).toEqual([null, null]);
});

test('switched off no marks are sent, whatever is typed', () => {
  const info = readParts(record({}));
  const sent = sentParts(info, { ...draftOf(info), enabled: false, generalMarks: 'x' })!;
  expect(sent).toMatchObject({ enabled: false, generalMarks: null, generalIds: [7, 99] });
  // The sample is still switched on, so the change has not arrived. In the next record it is off,
  // and then the marks are not compared.
  expect(hasArrived(record({}), sent)).toBe(false);
  expect(hasArrived(record({ enabled: false, general_marks: null }), sent)).toBe(true);
});
