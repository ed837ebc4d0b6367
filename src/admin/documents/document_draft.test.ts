import { expect, test } from 'vitest';
import { documentBody, draftOf, needsFile } from './document_draft';

const stored = {
  category: 'misc',
  title: ' নাম ',
  kind: 'pdf',
  folder_id: 77,
  is_visible: false,
  is_downloadable: false,
  has_file: true,
};

test('a document that nobody changed goes out as it was, also from a folder that is gone', () => {
  expect(documentBody(draftOf(stored))).toEqual({
    category: 'misc',
    title: 'নাম',
    description: '',
    kind: 'pdf',
    is_visible: false,
    is_downloadable: false,
    folder_id: 77,
  });
});

test('each kind sends what belongs to it, and each category what it has', () => {
  const draft = { ...draftOf(stored), body: ' লেখা ', url: ' https://a.b ' };
  const text = documentBody({ ...draft, kind: 'text', category: 'correction' });
  expect(text).toMatchObject({ body: 'লেখা', is_downloadable: true, folder_id: null });
  expect(text).not.toHaveProperty('url');
  expect(documentBody({ ...draft, kind: 'link' })).toMatchObject({ url: 'https://a.b' });
  for (const [missing, words] of [
    [{ title: ' ' }, 'শিরোনাম দিন'],
    [{ kind: 'text', body: ' ' }, 'পোস্টের লেখা দিন'],
    [{ kind: 'link', url: '' }, 'লিংক দিন'],
  ] as const) {
    expect(() => documentBody({ ...draft, ...missing })).toThrow(words);
  }
});

test('a file counts only for the kind that it has', () => {
  const draft = draftOf(stored);
  expect(needsFile(draft, stored)).toBe(false);
  expect(needsFile(draft, undefined)).toBe(true);
  expect(needsFile({ ...draft, kind: 'image' }, stored)).toBe(true);
  expect(needsFile({ ...draft, kind: 'text' }, stored)).toBe(false);
});

test('a new one stands where the page says', () => {
  expect(draftOf(undefined, { category: null })).toMatchObject({
    category: 'previous',
    kind: 'pdf',
    folderId: null,
    isVisible: true,
  });
  const place = { category: 'misc', folderId: 4 };
  expect(draftOf(undefined, place)).toMatchObject(place);
});
