/*
 * Tests the notice and release requests against a running backend. Each test gets a backend of its
 * own, changes its world directly and then asks through the same routes as a client.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { type Backend, startBackend } from '../backend';
import { ask, asker } from '../testing';
import { notice } from './notices';
import { release } from './releases';

let backend: Backend;
beforeEach(async () => {
  backend = await startBackend();
});
afterEach(() => backend.stop());

it('counts unread notices for each person alone', async () => {
  const [tania, rakib] = [asker(backend, 1), asker(backend, 2)];
  // Replaces whatever notices the world began with, so that only these two are counted.
  backend.world.notices = [
    notice(1, { title: 'for all', body: '', createdAt: 0 }),
    notice(2, { title: 'for one', body: '', createdAt: 0, personId: 1 }),
  ];
  const count = 'GET /notifications/unread-count';
  expect([await tania(count), await rakib(count)]).toMatchObject([{ unread: 2 }, { unread: 1 }]);
  // Marks the shared notice for Tania alone: her id joins its `readBy`, and Rakib's count stays at
  // 1.
  await tania('POST /notifications/read');
  expect([await tania(count), await rakib(count)]).toMatchObject([{ unread: 0 }, { unread: 1 }]);
});

it('bars every build before a mandatory release', async () => {
  backend.world.releases.push(release(5, { isMandatory: true }), release(6));
  // From 4, builds 5 and 6 are newer and 5 is mandatory; from 5, only the optional 6 is left; from
  // 6, nothing is newer.
  const check = (code: number) => ask(backend, `GET /app-version?code=${code}&platform=android`);
  expect(await check(4)).toMatchObject({ latest_code: 6, mandatory: true });
  expect(await check(5)).toMatchObject({ latest_code: 6, mandatory: false });
  expect(await check(6)).toMatchObject({ update_available: false });
});
