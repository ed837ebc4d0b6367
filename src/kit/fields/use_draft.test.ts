/*
 * Checks `emptied` with one field changed since sending, one unchanged, and one, `level`, that was
 * not sent and so stays.
 */
import { expect, test } from 'vitest';
import { emptied } from './use_draft';

test('a form that stays open is emptied only where it still holds what was sent', () => {
  const first = { stem: '', options: '', level: 'EASY' };
  const now = { stem: 'next', options: 'a', level: 'HARD' };
  expect(emptied(now, first, { stem: 'sent', options: 'a' })).toEqual({
    stem: 'next',
    options: '',
    level: 'HARD',
  });
});
