import { afterEach, beforeEach, expect, it } from 'vitest';
import { type Backend, startBackend } from '../backend';
import { ask, asker } from '../testing';

let backend: Backend;
beforeEach(async () => {
  backend = await startBackend();
});
afterEach(() => backend.stop());

it('takes failure reports with a dead token too', async () => {
  await asker(backend, 1)('POST /client-errors', { message: 'one' });
  await ask(backend, 'POST /client-errors', { message: 'two' }, 'dead');
  expect(backend.world.failureReports).toMatchObject([
    { personId: 1, report: { message: 'one' } },
    { personId: null, report: { message: 'two' } },
  ]);
});
