/*
 * Checks findNotice on rows that differ in just their time or body.
 */
import { expect, test } from 'vitest';
import { findNotice } from './sure_notice';

test('a notice is told from an older one with the same words by its time', () => {
  const sent = { title: 'কাল পরীক্ষা', body: '' };
  // The stored null must match the empty body that was sent.
  const old = { title: 'কাল পরীক্ষা', body: null, created_at: '2026-03-07T09:05:00Z' };
  const fresh = { ...old, created_at: '2026-03-08T09:05:00Z' };
  const other = { ...fresh, body: 'সকাল ৯টায়' };
  expect(findNotice(sent, [other, old], [old])).toBeNull();
  expect(findNotice(sent, [fresh, old], [old])).toBe(fresh);
  // Without an earlier list a match could be old or new, hence 'maybe'.
  expect(findNotice(sent, [old], null)).toBe('maybe');
  expect(findNotice(sent, [other], null)).toBeNull();
});
