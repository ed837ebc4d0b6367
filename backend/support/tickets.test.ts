/*
 * Plays a student and an admin against a freshly started backend, to check when the team's view of
 * a ticket says that the student has seen it.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import type { JsonMap } from '../../src/util/parse';
import { type Backend, startBackend } from '../backend';
import { asker } from '../testing';

let backend: Backend;
beforeEach(async () => {
  backend = await startBackend();
});
afterEach(() => backend.stop());

it('a student has seen the thread once she has opened it with an answer in it', async () => {
  const [student, admin] = [asker<JsonMap>(backend, 1), asker<JsonMap>(backend, 4)];
  const { id } = await student('POST /tickets', { subject: 'পেমেন্ট', body: 'টাকা কেটেছে।' });
  // Null until the student opens a thread that holds a team message, since `see` sets `seenAt`
  // under that condition alone.
  const seen = async () => (await admin(`GET /admin/tickets/${id}`)).user_seen_label;
  await student(`GET /tickets/${id}`);
  expect(await seen(), 'her own words alone').toBeNull();
  await admin(`POST /admin/tickets/${id}/reply`, { body: 'দেখছি।' });
  expect(await seen()).toBeNull();
  // She writes on a page that was loaded before the answer came.
  expect(await student(`POST /tickets/${id}/reply`, { body: 'কেউ আছেন?' })).toMatchObject({
    unread: 1,
  });
  // Posting a reply doesn't count as reading, so the answer stays unread until the next GET.
  expect(await seen()).toBeNull();
  expect(await student(`GET /tickets/${id}`)).toMatchObject({ unread: 0 });
  expect(await seen()).toEqual(expect.any(String));
});
