/*
 * Checks the pure helpers behind the form for new files: size, type and title of a file, and the
 * body made from a draft.
 */
import { expect, test } from 'vitest';
import { type FileDraft, fileBody, LIMIT, mimeOf, sizeInKb, titleOf } from './new_file';

/**
 * Blanks around the title and in the description show that the one is trimmed and the other left
 * out.
 */
const draft: FileDraft = { kind: 'pdf', title: ' সেট ৪ ', description: ' ', link: '', folderId: 3 };
const file = new File(['x'], 'set.4.PDF');

test('a file is taken up to its limit, under the name that it has', () => {
  // 12,583,423 / 1024 is just under 12,288.5 and rounds down; one byte more makes exactly that
  // half, which rounds up.
  expect([LIMIT.most, LIMIT.most + 1].map((size) => sizeInKb({ size }))).toEqual([12_288, 12_289]);
  expect(titleOf(file)).toBe('set.4');
  expect(mimeOf({ name: 'Photo.JPG', type: '' }, 'image')).toBe('image/jpg');
  expect(mimeOf({ name: '1000004521', type: 'image/png' }, 'image')).toBe('image/png');
});

test('only what is filled in is sent', () => {
  expect(fileBody(draft, file)).toEqual({
    title: 'সেট ৪',
    kind: 'pdf',
    folder_id: 3,
    is_visible: true,
  });
  const link = { ...draft, kind: 'link' as const, folderId: null };
  expect(fileBody({ ...link, link: ' https://a.bd/x ' }, null)).toMatchObject({
    kind: 'link',
    url: 'https://a.bd/x',
    folder_id: null,
  });
  // Each draft lacks one thing only, so the message tells which check refused it.
  expect(() => fileBody({ ...draft, title: ' ' }, file)).toThrow('একটি নাম দিন');
  expect(() => fileBody({ ...link, link: 'www.a.bd' }, null)).toThrow('লিংক দিন');
  expect(() => fileBody(draft, null)).toThrow('ফাইল বাছাই করুন');
});
