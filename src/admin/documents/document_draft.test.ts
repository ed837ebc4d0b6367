/*
 * Checks how a draft is made from a stored document or from a place, what body it turns into,
 * which changes go out and when a file has to be picked.
 */
import { expect, test } from 'vitest';
import { changesOf, documentBody, draftOf, needsFile } from './document_draft';

/**
 * The spaces around the title matter: both sides of the comparison are trimmed, so an untouched
 * form yields no change.
 */
const stored = {
  category: 'misc',
  title: ' নাম ',
  kind: 'pdf',
  folder_id: 77,
  is_visible: false,
  is_downloadable: false,
  has_file: true,
};

test('of a stored document only what was changed goes out, also from a folder that is gone', () => {
  const draft = draftOf(stored);
  const changes = (typed: Partial<typeof draft>) =>
    changesOf(stored, documentBody({ ...draft, ...typed }));
  expect(changes({})).toEqual({});
  expect(changes({ title: 'নতুন ' })).toEqual({ title: 'নতুন' });
  // is_downloadable goes out untouched by the user: a text counts as downloadable whatever the
  // draft says, and the stored value is false.
  expect(changes({ kind: 'text', body: 'লেখা' })).toEqual({
    kind: 'text',
    is_downloadable: true,
    body: 'লেখা',
  });
});

test('each kind sends what belongs to it, and each category what it has', () => {
  const draft = { ...draftOf(stored), body: ' লেখা ', url: ' https://a.b ' };
  const text = documentBody({ ...draft, kind: 'text', category: 'correction' });
  // The draft still holds folder 77, but 'correction' is not among the categories with folders, so
  // null is sent.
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
  // The stored file belongs to a PDF, so it can't serve an image; a text needs no file at all.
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
