/*
 * Checks how a stored part becomes a draft and the draft a request: which details are sent, how
 * the order is read, and that a name is required.
 */
import { expect, it } from 'vitest';
import { partBody, partDraft } from './part_draft';

/**
 * The space in front and the line break at the end show that a pasted document is not trimmed.
 */
const TABLE = ' <table><tr><td>ক</td></tr></table>\n';
const stored = { title: 'ব্যাকরণ', details: 'সন্ধি', details_html: TABLE, sort_order: 3 };

it('sends either plain details or the pasted document as it came', () => {
  const draft = partDraft(stored, 7);
  expect(draft).toMatchObject({ isPasted: true, order: '3', isVisible: true });
  const body = partBody(draft, 7);
  // Compares all entries, so a `details` key sent along by mistake would fail the test.
  expect(Object.entries(body)).toEqual([
    ['title', 'ব্যাকরণ'],
    ['details_html', TABLE],
    ['sort_order', 3],
    ['is_visible', true],
  ]);
  expect(partBody({ ...draft, html: ' ' }, 7)).toMatchObject({ details_html: null });
  const plain = partBody({ ...draft, isPasted: false, details: ' ' }, 7);
  expect(plain).toMatchObject({ details: null, details_html: null });
  expect(partDraft({ details_html: ' ' }, 0).isPasted).toBe(false);
});

// An empty order falls back to the place, 7, and not to the stored 3; Bengali digits, spaces and
// signs are read too.
it.each([
  ['', 7],
  [' ১২ ', 12],
  ['+4', 4],
  ['-2', -2],
])('the order %j is %d', (order, sent) => {
  expect(partBody({ ...partDraft(stored, 7), order }, 7).sort_order).toBe(sent);
});

it('a part without a name is refused', () => {
  expect(() => partBody({ ...partDraft(stored, 7), title: ' ' }, 7)).toThrow('অংশের নাম দিন');
});
