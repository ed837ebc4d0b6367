/*
 * Checks which documents of a folder are found by what was typed, and in which order they come.
 */
import { expect, test } from 'vitest';
import { type DocumentOrder, isFound, ordered } from './folder_order';

/**
 * Document 2 has no views and 3 has them as a string, so that both ways of reading them are
 * covered.
 */
const documents = [
  { id: 1, title: 'a', views: 3 },
  { id: 2, title: 'Z', description: 'পড়া ৪৫' },
  { id: 3, title: 'খ', views: '12' },
  { id: 4, title: 'ক', views: 0 },
];

// By views 3 leads with 12, then 1 with 3; 2 and 4 tie at 0 and keep their order, as the sort is
// stable. By name 'Z' comes before 'a', its character number being the lower.
test.each<[DocumentOrder, query: string, ids: number[]]>([
  ['newest', '  ', [1, 2, 3, 4]],
  ['newest', ' A', [1]],
  ['mostRead', '', [3, 1, 2, 4]],
  ['name', '', [2, 1, 4, 3]],
  // The dot below typed as a letter of its own, and the other kind of digits.
  ['name', 'প\u09A1\u09BCা 45', [2]],
  ['name', 'ঘ', []],
])('%s first, with %j typed', (order, query, ids) => {
  expect(ordered(documents, query, order).map(({ id }) => id)).toEqual(ids);
});

test('what is typed is looked for as one piece', () => {
  expect(isFound('থেকে ৪৫', 'বিসিএস ৪০ থেকে ৪৫', null)).toBe(true);
  expect(isFound('৪৫ থেকে', 'বিসিএস ৪০ থেকে ৪৫', null)).toBe(false);
});
