import { expect, test } from 'vitest';
import { Api } from '../../api/api';
import { ownAnswers } from './answers';

test('who signs in next on the same device finds nothing that a colleague has begun', () => {
  Api.userId = 1;
  ownAnswers().keep(7, 'হ্যাঁ');
  Api.userId = 2;
  expect(ownAnswers().texts.now).toEqual({});
  Api.userId = 1;
  expect(ownAnswers().texts.now).toEqual({ 7: 'হ্যাঁ' });
});
