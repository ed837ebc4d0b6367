/*
 * Checks the administrators' desk through a running backend, mostly by what students get after
 * each change. Every test starts its own backend and stops it afterwards, so changes don't reach
 * the next test. Inside a test they add up: each step builds on the state that the requests before
 * it left, so the order of the requests matters.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { asList, asMap } from '../../src/util/parse';
import { type Backend, startBackend } from '../backend';
import { asker } from '../testing';

type Reply = Record<string, unknown> & { length: number };

let backend: Backend;
let admin: ReturnType<typeof asker<Reply>>;
let student: ReturnType<typeof asker<Reply>>;
beforeEach(async () => {
  backend = await startBackend();
  const { people } = backend.world;
  admin = asker<Reply>(backend, people.find(({ isAdmin }) => isAdmin)!.id);
  student = asker<Reply>(backend, 1);
});
afterEach(() => backend.stop());

const PDF = { category: 'misc', title: 'নতুন', kind: 'pdf', mime: 'application/pdf' };

it('gives students no hidden document or folder, and no shelf that is off', async () => {
  const sees = async (path: string) => (await student(`GET ${path}`)).status === 200;
  // Document 8 lies in folder 5, and document 9 closes along with track 1, as does folder 3.
  const all = ['/documents/8', '/documents/9', '/doc-folders/5', '/doc-folders/3', '/doc-tracks/1'];
  const seen = async () => Promise.all(all.map(sees));
  expect(await seen()).toEqual([true, true, true, true, true]);

  await admin('PUT /admin/documents/8', { is_visible: false });
  await admin('POST /admin/locks/track/1/doc', { is_doc_visible: false });
  expect(await seen()).toEqual([false, false, true, false, false]);
  // The file route asks for no token but looks among the open documents too, so a closed
  // document's file can't be fetched by its number.
  expect((await fetch(`${backend.url}/api/doc-files/9`)).status).toBe(404);

  // Document 8 is visible by itself again, so only its folder can close it now. The track is still
  // off, which keeps the other three closed.
  await admin('PUT /admin/documents/8', { is_visible: true });
  await admin('POST /admin/doc-folders/5', { is_visible: false });
  expect(await seen()).toEqual([false, false, false, false, false]);

  // Without its folder it is among the others.
  await admin('DELETE /admin/doc-folders/5');
  expect(await student('GET /documents/8')).toMatchObject({ folder_id: null, has_file: true });
});

it('tells students what a course has corrected, while that is shown', async () => {
  const told = async () => {
    const categories = Object.values(await student('GET /documents')).map(asMap);
    const { corrections } = categories.find(({ key }) => key === 'correction')!;
    return asList(corrections).map((one) => asMap(one).title);
  };
  const before = await told();
  const path = '/admin/courses/1/corrections';
  const { id } = await admin(`POST ${path}`, { title: 'প্রশ্ন ৭', body: 'উত্তর ক' });
  // The newest correction comes first, ahead of those that the world began with.
  expect(await told()).toEqual(['প্রশ্ন ৭', ...before]);
  await admin(`POST ${path}/${id}`, { is_visible: false });
  expect(await told()).toEqual(before);
});

it('gives one document a file that has come whole, and no second one', async () => {
  const token = String((await admin('POST /admin/doc-uploads', { name: 'a', size: 6 })).token);
  // The chunks go as form data through a plain fetch, which needs the token of an administrator's
  // session.
  const session = backend.world.sessions.find(({ personId }) =>
    backend.world.people.some(({ id, isAdmin }) => isAdmin && id === personId),
  )!;
  const send = async (offset: string, bytes: string) => {
    const form = new FormData();
    form.append('offset', offset);
    form.append('chunk', new File([bytes], 'chunk'));
    const reply = await fetch(`${backend.url}/api/admin/doc-uploads/${token}`, {
      method: 'POST',
      headers: { Authorization: `Bearer ${session.token}` },
      body: form,
    });
    return [reply.status, ((await reply.json()) as Reply).received];
  };
  const save = () => admin('POST /admin/documents', { ...PDF, upload_token: token });
  expect(await send('0', 'abcd')).toEqual([200, 4]);
  // The same chunk again is refused, and the reply still says 4, the offset at which to go on.
  expect(await send('0', 'abcd')).toEqual([409, 4]);
  // With 4 of 6 bytes there the save is refused, but the upload survives it and takes the next
  // chunks.
  expect((await save()).status).toBe(422);
  // 4 + 3 bytes would pass the declared 6. Nothing of this chunk is kept, since offset 4 still
  // fits afterwards.
  expect(await send('4', 'efg')).toEqual([422, undefined]);
  expect(await send('4', 'ef')).toEqual([200, 6]);
  const { id } = await save();
  // The first save used up the token.
  expect((await save()).status).toBe(422);
  expect(await (await fetch(`${backend.url}/api/doc-files/${id}`)).text()).toBe('abcdef');

  // What is not sent stays; another kind wants another file.
  const edited = await admin(`PUT /admin/documents/${id}`, { title: 'নাম' });
  expect(edited).toMatchObject({ title: 'নাম', has_file: true, category: 'misc' });
  expect((await admin(`PUT /admin/documents/${id}`, { kind: 'image' })).status).toBe(422);
});
