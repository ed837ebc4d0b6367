/*
 * Pins down how a course reply is read: when it counts as a package, how its exams are rewritten,
 * and when a saving is told.
 */
import { expect, it } from 'vitest';
import { readCourseDetail, savingLine } from './course_detail';

const bundle = { is_bundle: true, unlocked: true };

it.each([
  ['a course', { exam_count: 0 }, false],
  ['a package to be bought', { is_bundle: true, exam_count: 2 }, true],
  ['one that is owned, with nothing of its own', { ...bundle, exam_count: 0, materials: [] }, true],
  ['one that is owned, with exams', { ...bundle, exam_count: 2 }, false],
  ['one that is owned, with files', { ...bundle, materials: [{}] }, false],
])('shows %s as what it is', (_, reply, isPackage) => {
  expect(readCourseDetail(4, reply)?.isPackage).toBe(isPackage);
});

it('leaves it to the course who may take its exams', () => {
  const exam = { id: 1, unlocked: false, is_premium: true };
  // The string 'true' must not count as unlocked, and the empty record must drop out of the
  // running exams.
  const detail = readCourseDetail(4, { unlocked: 'true', running: [exam, {}] })!;
  expect(detail).toMatchObject({ unlocked: false, course: { id: 4 } });
  expect(detail.running).toEqual([{ id: 1, unlocked: true, is_premium: false }]);
  expect(readCourseDetail(4, {})).toBeNull();
});

it('tells what a package saves only where it does', () => {
  // 1200 apart less 900 together gives the 300 in the pattern.
  expect(savingLine({ price: 900, parts_total: 1200 })).toMatch(/৳১২০০.*৳৩০০/);
  // Equal prices already count as no saving.
  expect(savingLine({ price: 1200, parts_total: 1200 })).toBe('');
  expect(savingLine({ price: 0 })).toBe('');
});
