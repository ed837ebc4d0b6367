/*
 * Reports failures as a client, resolves one, lets it come back and then makes the backend itself
 * fail. The counts build on each other from an emptied list, so the order of the steps matters.
 */
import { expect, it, vi } from 'vitest';
import { asRecords, type JsonMap } from '../../src/util/parse';
import { startBackend } from '../backend';
import { asker } from '../testing';

it('counts failures by their kind, its own too, and opens one that comes back', async () => {
  const backend = await startBackend();
  const { world } = backend;
  const [student, admin] = [asker(backend, 1), asker<JsonMap>(backend, 4)];
  world.errorKinds.length = 0;
  // The context is a number on purpose: a malformed report must still be noted.
  const fail = (message: unknown, status_code?: number) =>
    student('POST /client-errors', { type: 'ApiFailure', message, status_code, context: 7 });
  // Numbers in a message don't count, so exams 12 and 7 are one kind. The 401 and the message that
  // isn't text make two more.
  for (const exam of [12, 7]) await fail(`GET /exams/${exam}`, 502);
  await fail('GET /exams/12', 401);
  await fail({ odd: true });
  expect(world.errorKinds.map(({ times }) => times.length)).toEqual([2, 1, 1]);

  const resolve = (note: string) =>
    admin('POST /admin/error-logs/1/resolve', { is_resolved: true, note });
  // The same note sent again is accepted; a different one is refused.
  for (const [note, status] of [
    ['ক', 200],
    ['ক', 200],
    ['খ', 409],
  ] as const) {
    expect(await resolve(note)).toMatchObject({ status });
  }
  const figures = { total: 3, last_24h: 4 };
  const open = 'GET /admin/error-logs?unresolved=1&page=1&per_page=50';
  expect(await admin(open)).toMatchObject({ ...figures, unresolved_count: 2 });
  expect((await admin(open)).data).toHaveLength(2);
  // Falls into the first kind and reopens it: unresolved goes from 2 to 3, the note stays, and the
  // kind leads the list as the latest.
  await fail('GET /exams/3', 502);
  expect(await admin(open)).toMatchObject({
    unresolved_count: 3,
    data: { 0: { id: 1, resolve_note: 'ক' } },
  });

  const said = vi.spyOn(console, 'error').mockImplementation(() => {});
  // Without its plans, the endpoint throws a TypeError when it filters them.
  Object.assign(world, { plans: null });
  expect(await student('GET /plans')).toMatchObject({ status: 500 });
  said.mockRestore();
  const [own] = asRecords((await admin('GET /admin/error-logs?source=SERVER')).data);
  expect(own).toMatchObject({ type: 'TypeError', method: 'GET', url: '/plans' });
  expect(own!.file).toMatch(/^backend\//);
  expect(JSON.stringify(own)).not.toContain(process.cwd());
  await backend.stop();
});
