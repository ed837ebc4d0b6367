/*
 * Signing in again with the same id after a logout finds the drafts as they were; signing in with
 * another id in between leaves none.
 */
import { expect, test } from 'vitest';
import { Api } from '../../api/api';
import { ownAnswers } from './answers';

test('whose session ended finds what they had begun, and who signs in next does not', async () => {
  Api.I.rememberUser({ id: 1 });
  ownAnswers().keep(7, 'হ্যাঁ');
  await Api.I.logout();
  Api.I.rememberUser({ id: 1 });
  expect(ownAnswers().texts.now).toEqual({ 7: 'হ্যাঁ' });
  Api.I.rememberUser({ id: 2 });
  Api.I.rememberUser({ id: 1 });
  expect(ownAnswers().texts.now).toEqual({});
});
