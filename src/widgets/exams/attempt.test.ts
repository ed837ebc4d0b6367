/*
 * Checks that a written kind wins over the type, that an empty attempt counts as practice, and
 * that null marks become empty text.
 */
import { expect, test } from 'vitest';
import { kindOf, marksOf } from './attempt';

test.each([
  [{ kind: 'WRITTEN', type: 'EXAM' }, 'লিখিত পরীক্ষা'],
  [{ type: 'EXAM' }, 'মডেল টেস্ট'],
  [{}, 'অনুশীলন'],
])('%j is called %s', (attempt, kind) => {
  expect(kindOf(attempt)).toBe(kind);
});

test('marks in their shortest form', () => {
  expect([12.0, '50', 45.5, 'N/A', null].map(marksOf)).toEqual(['12', '50', '45.5', 'N/A', '']);
});
