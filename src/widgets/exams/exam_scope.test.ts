/*
 * Checks how a kept scope is read and written: Bengali digits count as numbers, 7.9 is cut to 7,
 * and what can't be read becomes null.
 */
import { expect, test } from 'vitest';
import { ExamScope } from './exam_scope';

const ALL = { trackId: null, courseId: null, type: null, label: null };

test.each<[unknown, ExamScope]>([
  [
    { t: '৩', c: 7.9, y: 'QUIZ', l: 'কুইজ' },
    { trackId: 3, courseId: 7, type: 'QUIZ', label: 'কুইজ' },
  ],
  [{ t: 'তিন', c: {}, y: 5, l: null }, ALL],
  ['QUIZ', ALL],
  [[3], ALL],
  [null, ALL],
  [undefined, ALL],
])('a scope kept as %j', (kept, scope) => {
  expect(ExamScope.fromJson(kept)).toEqual(scope);
});

test('every key is kept', () => {
  expect(ExamScope.toJson({ type: 'QUIZ' })).toEqual({ t: null, c: null, y: 'QUIZ', l: null });
});
