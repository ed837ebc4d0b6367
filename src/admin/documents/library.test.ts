import { expect, test } from 'vitest';
import { documentsAt, foldersAt, type Place } from './library';

const folders = [
  { id: 1, category: 'previous', exam_track_id: 3 },
  { id: 2, category: 'previous', exam_track_id: 4 },
  { id: 3, category: 'previous', exam_track_id: null },
  { id: 4, category: 'misc', exam_track_id: null },
];
const documents = [
  { id: 10, category: 'previous', folder_id: 1 },
  { id: 11, category: 'previous', folder_id: 2 },
  { id: 12, category: 'previous', folder_id: null },
  { id: 13, category: 'previous', folder_id: 99 },
  { id: 14, category: 'misc', folder_id: 4 },
  { id: 15, category: 'correction' },
];

// biome-ignore format: one place a line
test.each<[string, Place, folders: number[], documents: number[], unknown: number[]]>([
  ['everything', { category: null, shelf: 3 }, [], [10, 11, 12, 13, 14, 15], [10, 11, 12, 13, 14, 15]],
  ['one shelf', { category: 'previous', shelf: 3 }, [1], [10, 12], [10, 11, 12, 13]],
  ['no shelves yet', { category: 'previous', shelf: null }, [3], [10, 11, 12, 13], [10, 11, 12, 13]],
  ['a category with folders', { category: 'misc', shelf: 3 }, [4], [14], [14]],
  ['one without', { category: 'correction', shelf: 3 }, [], [15], [15]],
])('%s', (_, place, inside, shown, unknown) => {
  const ids = (rows: readonly { id: number }[]) => rows.map(({ id }) => id);
  expect(ids(foldersAt(place, folders))).toEqual(inside);
  expect(ids(documentsAt(place, documents, folders))).toEqual(shown);
  expect(ids(documentsAt(place, documents, undefined))).toEqual(unknown);
});
