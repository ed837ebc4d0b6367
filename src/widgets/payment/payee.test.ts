import { expect, test } from 'vitest';
import type { JsonMap } from '../../util/parse';
import { payeeOf } from './payee';

const OWN = '01700000000';
const reload = async () => {};
const loaded = (value: JsonMap) => ({ is: 'loaded', value }) as const;

test.each([
  // The build's number may be an old one: it waits for the backend to name none.
  ['on its way', { is: 'pending' }, null, ''],
  ['not to be had', { is: 'failed', failure: null }, '', ''],
  ['none', loaded({ bkash_number: ' ' }), OWN, ''],
  ['both', loaded({ bkash_number: ' ০১৮১ ', nagad_number: '০১৯১' }), '0181', '0191'],
] as const)('who is paid, where the answer is %s', (_, state, number, nagad) => {
  const payee = payeeOf({ state, reload }, OWN);
  expect(payee).toMatchObject({ number, nagad });
  expect(payee.onRetry).toBe(state.is === 'failed' ? reload : undefined);
});
