/*
 * Checks both directions between a stored question and its typed draft: defaults, ranges, and
 * above all which stored rubric points survive an edit.
 */
import { expect, test } from 'vitest';
import { draftOf, questionBody } from './question_draft';

const typed = (own: Partial<ReturnType<typeof draftOf>>) => ({ ...draftOf(), ...own });

test('a new question needs nothing; numbers are read in either kind of digits', () => {
  const blank = { prompt: '', marks: 0, model_answer: '', max_pages: 4, rubric_points: [] };
  expect(questionBody(typed({}))).toEqual(blank);
  // Cleared pages fall back to 4, and an order of 0 is sent, since only a blank order is left out.
  expect(questionBody(typed({ maxPages: '', marks: ' ১২.৫ ', order: '0' }))).toEqual({
    ...blank,
    marks: 12.5,
    order: 0,
  });
  expect(questionBody(typed({ marks: '200' }))).toMatchObject({ marks: 200 });
});

// Each row holds a draft field, values it must refuse, and words that must stand in the refusal.
test.each([
  ['marks', ['200.5', '-1', 'দশ', '1e2'], 'নম্বর ০'],
  ['maxPages', ['0', '201', '2.5'], 'সর্বোচ্চ পাতা'],
  ['order', ['-1', 'x'], 'ক্রম'],
])('%s that can’t be are refused', (field, values, words) => {
  for (const value of values) expect(() => questionBody(typed({ [field]: value }))).toThrow(words);
});

test('an edit sends back all that came with a rubric line that still stands', () => {
  // The last point has no text: it shows as an empty line in the draft and is dropped on saving.
  const question = {
    prompt: 'রচনা',
    marks: 10,
    max_pages: 3,
    order: 2,
    rubric_points: [{ text: 'তথ্য', marks: 6, id: 1 }, { text: 'ভাষা', marks: 4 }, {}],
  };
  const draft = draftOf(question);
  expect(draft).toMatchObject({ marks: '10', maxPages: '3', order: '2', rubric: 'তথ্য\nভাষা\n' });
  // Three lines against two stored points with text, so places count for nothing. The first তথ্য
  // takes the stored point; its double finds none left.
  const changed = { ...draft, rubric: ' নতুন \n\nতথ্য\nতথ্য' };
  expect(questionBody(changed, question).rubric_points).toEqual([
    { text: 'নতুন' },
    { text: 'তথ্য', marks: 6, id: 1 },
    { text: 'তথ্য' },
  ]);
  const pointsOf = (rubric: string) => questionBody({ ...draft, rubric }, question).rubric_points;
  // ভাষা still stands second and the count is the same, so the new first line inherits marks 6 and
  // id 1.
  expect(pointsOf('তথ্যসূত্র\nভাষা'), 'a line that was mended').toEqual([
    { text: 'তথ্যসূত্র', marks: 6, id: 1 },
    { text: 'ভাষা', marks: 4 },
  ]);
  // ভাষা has moved up to first, so বানান can't inherit by place.
  expect(pointsOf('ভাষা\nবানান'), 'another one in place of the first').toEqual([
    { text: 'ভাষা', marks: 4 },
    { text: 'বানান' },
  ]);
  const three = {
    rubric_points: [...question.rubric_points.slice(0, 2), { text: 'বানান', marks: 1 }],
  };
  const moved = { ...draftOf(three), rubric: 'বানান\nতথ্যসূত্র\nভাষারীতি' };
  expect(questionBody(moved, three).rubric_points, 'mended ones after a line was moved').toEqual([
    { text: 'বানান', marks: 1 },
    { text: 'তথ্যসূত্র' },
    { text: 'ভাষারীতি' },
  ]);
});

test('a whole paper has no pages of its own, whatever its prompt becomes', () => {
  const slot = { prompt: ' পুরো প্রশ্নপত্র ', marks: 0 };
  // Pages of x would be refused for another question. The stored prompt decides that this is a
  // whole paper, not the typed one.
  const draft = { ...draftOf(slot), prompt: 'অন্য', maxPages: 'x' };
  expect(draft.marks).toBe('');
  expect(questionBody(draft, slot)).not.toHaveProperty('max_pages');
});
