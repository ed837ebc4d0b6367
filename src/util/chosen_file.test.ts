/*
 * Checks which files are accepted as a PDF or a picture, and how names and types are completed.
 * The files are built in memory from a name, a type and a little content, so each case can set
 * these against each other.
 */
import { expect, test } from 'vitest';
import { refusalOf, withEnding } from './chosen_file';
import { pictureType } from './file_type';

/**
 * `most` is reached but not passed by '%PDF-1.4', which has exactly 8 bytes, so the rows with that
 * content aren't refused for their size.
 */
const LIMIT = { most: 8, tooLarge: 'বড়' };
const fileOf = (name: string, type: string, content = 'x') => new File([content], name, { type });

test.each([
  // name, type, content, taken as a PDF, taken as a picture
  ['set.4.PDF', '', 'x', true, false],
  ['DOC-1', 'application/pdf', 'x', true, false],
  ['রুটিন ২.০৩', 'application/pdf', 'x', true, false],
  ['Dr. Rahman', 'application/octet-stream', '%PDF-1.4', true, false],
  ['notes.docx', 'application/pdf', '%PDF-1.4', false, false],
  ['a.PNG', '', 'x', false, true],
  ['photo', 'image/webp', 'x', false, true],
  ['photo', '', 'x', false, true],
  ['photo', 'image/heic', 'x', false, false],
  ['photo.heic', 'image/heic', 'x', false, false],
  ['png.txt', 'text/plain', 'x', false, false],
])('%s of type "%s" with %s: a PDF %s, a picture %s', async (name, type, content, pdf, image) => {
  const file = fileOf(name, type, content);
  // Each file is asked about twice, once for either kind. Null means that it is taken, so the
  // table holds only yes or no and doesn't depend on the words of a refusal.
  const refusals = [await refusalOf(file, 'pdf', LIMIT), await refusalOf(file, 'image', LIMIT)];
  expect(refusals.map((refusal) => refusal === null)).toEqual([pdf, image]);
});

test('what is empty or too large is refused, and any picture is taken where it is kept as it is', async () => {
  // With no type given, the ending .pdf has to be enough here, which leaves the size as the only
  // reason to refuse.
  const refusal = (content: string) => refusalOf(fileOf('a.pdf', '', content), 'pdf', LIMIT);
  expect(await refusal('')).toContain('খালি');
  expect(await refusal('12345678')).toBeNull();
  expect(await refusal('123456789')).toBe('বড়');
  const any = { ...LIMIT, anyPicture: true };
  expect(await refusalOf(fileOf('a.heic', 'image/heic'), 'image', any)).toBeNull();
  expect(await refusalOf(fileOf('a.pdf', 'application/pdf'), 'image', any)).toContain('ছবি');
});

test('a name gets the ending that it lacks, and a picture its type by its name', async () => {
  const files = [fileOf('DOC-1', 'application/pdf'), fileOf('a.PDF', ''), fileOf('photo', '')];
  const names = (await Promise.all(files.map(withEnding))).map(({ name }) => name);
  expect(names).toEqual(['DOC-1.pdf', 'a.PDF', 'photo']);
  // The last name has no dot: "png" alone is no ending, so it falls back to JPEG.
  expect(['a.PNG', 'a.webp', 'photo.jpeg', 'png'].map(pictureType)).toEqual([
    'image/png',
    'image/webp',
    'image/jpeg',
    'image/jpeg',
  ]);
});
