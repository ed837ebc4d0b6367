/*
 * Pins down how course files are grouped by folder and how the line under a file's title is
 * worded.
 */
import { expect, it } from 'vitest';
import { fileGroups, fileLine } from './course_files';

it('puts files into their folders, and what has none of them at the end', () => {
  const folders = [
    { id: 1, name: 'a' },
    { id: 2, name: 'empty' },
    { id: 3, name: 'c' },
  ];
  // One file each for folders 3 and 1, then three that belong nowhere: an unknown folder, null,
  // and no folder_id.
  const files = [{ folder_id: 3 }, { folder_id: 1 }, { folder_id: 9 }, { folder_id: null }, {}];
  const sorted = (list: object[], known = folders) =>
    fileGroups(list as never, known).map(({ key, files }) => [key, files.length]);
  // The order follows the folders, not the files, and folder 2 drops out because it is empty.
  expect(sorted(files)).toEqual([
    [1, 1],
    [3, 1],
    ['#loose', 3],
  ]);
  expect(sorted(files.slice(2))).toEqual([['#loose', 3]]);
  expect(sorted([])).toEqual([]);
});

// Sizes turn to MB at 1024 KB, so 1536 reads 1.5 MB, and 0 is left out. A link ignores its size,
// and a description wins over everything else once trimmed.
it.each([
  [{ kind: 'pdf', size_kb: 350 }, 'PDF • 350 KB'],
  [{ kind: 'image', size_kb: 1024 }, 'IMAGE • 1.0 MB'],
  [{ kind: 'pdf', size_kb: 1536 }, 'PDF • 1.5 MB'],
  [{ kind: 'pdf', size_kb: 0 }, 'PDF'],
  [{ kind: 'link', size_kb: 5 }, 'বাইরের লিংক'],
  [{ kind: 'link', description: ' x ' }, 'x'],
])('%j reads “%s”', (file, line) => {
  expect(fileLine(file)).toBe(line);
});
