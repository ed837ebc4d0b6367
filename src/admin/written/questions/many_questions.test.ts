/*
 * Checks the requests that add many questions, and how the added ones are recognised afterwards.
 * The two forms differ on purpose in the cases: one passes odd numbers on to the backend, the
 * other refuses them itself.
 */
import { expect, test } from 'vitest';
import { findMany, manyBody, NO_QUESTIONS, slotsBody } from './many_questions';

/**
 * Fills in the empty form, so each case names only what was typed; the pages stay at "4"
 * otherwise.
 */
const many = (own: Partial<typeof NO_QUESTIONS>) => manyBody({ ...NO_QUESTIONS, ...own });

test('lines go before a count, and the backend judges the numbers', () => {
  expect(many({ lines: ' ১। ক [১০]\n', count: '5', marks: '২.৫' })).toEqual({
    text: '১। ক [১০]',
    marks: 2.5,
    max_pages: 4,
  });
  // Blank lines count as no text, so the count is used. Marks that are no number are left out, and
  // 2.5 pages fall back to 4.
  expect(many({ lines: ' \n', count: '১২', marks: 'দশ', maxPages: '2.5' })).toEqual({
    count: 12,
    max_pages: 4,
  });
  expect(many({ count: '0', marks: '-5', maxPages: '500' })).toEqual({
    count: 0,
    marks: -5,
    max_pages: 500,
  });
  expect(() => many({ lines: '  ', count: '2.5' })).toThrow('প্রশ্নগুলো লিখুন');
});

test('the places for answers have their limits, the count first', () => {
  expect(slotsBody({ count: '১২', marks: '২.৫' })).toEqual({ count: 12, marks: 2.5, max_pages: 4 });
  // The marks are empty here too, yet the error is about the count, which shows that it is checked
  // first.
  for (const count of ['', '0', '101', 'x']) {
    expect(() => slotsBody({ count, marks: '' })).toThrow('কয়টি প্রশ্ন');
  }
  // 0.4 and 200.5 lie just outside the limits of 0.5 and 200.
  for (const marks of ['', '0.4', '200.5']) {
    expect(() => slotsBody({ count: '1', marks })).toThrow('প্রতি প্রশ্নের নম্বর');
  }
});

test('what another administrator has added meanwhile is not taken for one’s own', () => {
  const [own, other] = [
    { id: 4, prompt: 'ক' },
    { id: 5, prompt: 'অন্য' },
  ];
  // With texts, a new question is one's own if its prompt occurs in what was sent. With only a
  // count there is nothing to compare: one new question for a count of 2 is not enough, two are.
  expect(findMany([own, other], { text: '1. ক [10]' })).toEqual([own]);
  expect(findMany([own], { count: 2 })).toEqual([]);
  expect(findMany([own, other], { count: 2 })).toEqual([own, other]);
});
