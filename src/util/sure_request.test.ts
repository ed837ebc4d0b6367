/*
 * Plays a backend that loses, delays or refuses requests, and checks that nothing is made twice
 * unless it is meant. Most cases go through `press`, which takes one fate for each request that
 * goes out and one for each reading of the list, and reports what the person was told beside the
 * rows that exist. The later tests build their own request where they need to change the owner,
 * count the readings or call `learn` by hand.
 */
import { expect, it, test } from 'vitest';
import { errorMessage, HttpFailure, Refusal, Unheard } from './failure';
import { keepOnlyFor } from './own_things';
import { newRow, SureRequest } from './sure_request';

const asked = { method: 'POST', path: '/notices', query: {}, headers: {} };
const noLine = () => new HttpFailure('connectionError', asked);
const answered = (status: number) =>
  new HttpFailure('badResponse', asked, { status, body: '{"message":"না"}' });

/**
 * What becomes of one request. "lost" has worked, "late" does so after the first look, and "gone" never
 * does; none of them is answered. "broken" is an answer of status 500.
 */
type Fate = 'ok' | 'lost' | 'late' | 'gone' | 'refused' | 'broken';

/** Somebody presses for each of the titles in turn. What they are told, and what there is at the end. */
async function press(titles: string[], fates: Fate[], lists: ('ok' | 'gone' | 'broken')[] = []) {
  // This row has the title that the tests send, so a search by title alone would take it for the
  // new one. Only its id, known from the reading before, rules it out.
  const rows = [{ id: 1, title: 'a' }];
  let late: string[] = [];
  const add = (title: string) => rows.push({ id: rows.length + 1, title });
  const list = async () => {
    // When `lists` has run out, the fate is undefined and the reading succeeds.
    const fate = lists.shift();
    if (fate === 'gone') throw noLine();
    if (fate === 'broken') throw answered(500);
    // The copy is taken before the late rows are added, so this reading misses them and the next
    // one shows them. It also keeps the earlier reading from changing when rows are pushed later.
    const now = structuredClone(rows);
    late.forEach(add);
    late = [];
    return now;
  };
  const send = async ({ title }: { title: string }) => {
    const fate = fates.shift();
    if (fate === 'refused') throw answered(409);
    if (fate === 'late') late.push(title);
    if (fate === 'ok' || fate === 'lost') add(title);
    if (fate === 'broken') throw answered(500);
    // "lost", "late" and "gone" all end here with the same failure; they differ only in what has
    // happened to the rows.
    if (fate !== 'ok') throw noLine();
    return { message: 'ok' };
  };
  const request = new SureRequest(send, newRow(list, ['title']));
  const told: unknown[] = [];
  for (const title of titles) {
    const end = await request.send({ title }).catch((failure) => failure);
    // This has to tell the two kinds of `Unheard` apart: the list could not be read, or it was
    // read and only allows a guess.
    if (end instanceof Unheard) told.push(end.trace === 'maybe' ? 'maybe' : 'not known');
    else if (end instanceof HttpFailure) told.push(end.status ?? 'no line');
    else told.push(end.found ? `found ${end.found.id}` : end.reply?.message);
  }
  // The row that was there from the start is left out, so the titles are just what the presses
  // made.
  return { told, titles: rows.slice(1).map(({ title }) => title), isUnsure: request.isUnsure };
}

// Each row gives the titles pressed, the fates, what is told and what is made. In "corrected in
// vain" the refusal of 'b' leaves the unheard 'a' remembered, so the third press finds row 2
// without using up a fate.
test.each<[string, string[], Fate[], unknown[], string[]]>([
  ['is answered', ['a'], ['ok'], ['ok'], ['a']],
  ['is refused', ['a'], ['refused'], [409], []],
  ['has worked, unheard', ['a'], ['lost'], ['found 2'], ['a']],
  [
    'never arrives, and is sent by the next press',
    ['a', 'a'],
    ['gone', 'ok'],
    ['no line', 'ok'],
    ['a'],
  ],
  ['has not worked on a broken backend', ['a'], ['broken'], [500], []],
  [
    'arrives late, and is found by the next press',
    ['a', 'a'],
    ['late'],
    ['no line', 'found 2'],
    ['a'],
  ],
  ['is corrected meanwhile', ['a', 'b'], ['late', 'ok'], ['no line', 'ok'], ['a', 'b']],
  [
    'is corrected in vain',
    ['a', 'b', 'a'],
    ['late', 'refused'],
    ['no line', 409, 'found 2'],
    ['a'],
  ],
  ['is meant to be made twice', ['a', 'a'], ['lost', 'lost'], ['found 2', 'found 3'], ['a', 'a']],
])('a request that %s', async (_, titles, fates, told, made) => {
  expect(await press(titles, fates)).toMatchObject({ told, titles: made });
});

// The readings go: before the first request, after it, before the second press, before the third.
// The two in the middle fail, and the fourth finds row 2, so the second fate is never used.
it('does not send again before it could look', async () => {
  expect(await press(['a', 'a', 'a'], ['lost', 'ok'], ['ok', 'gone', 'gone'])).toEqual({
    told: ['not known', 'not known', 'found 2'],
    titles: ['a'],
    isUnsure: false,
  });
});

it('sends nothing where there is no line to ask what there was', async () => {
  expect(await press(['a'], ['ok'], ['gone'])).toMatchObject({ told: ['no line'], titles: [] });
});

it('sends nothing when the session turns out to have ended', async () => {
  let sent = 0;
  // The Authorization header matters: only a 401 to a request that carried one stops the sending.
  // Without it the list would count as unavailable and the request would go out.
  const mine = { ...asked, headers: { Authorization: 'Bearer t1' } };
  const ended = new HttpFailure('badResponse', mine, { status: 401, body: '' });
  const list = () => Promise.reject(ended);
  const request = new SureRequest(async (_: { title: string }) => ++sent, newRow(list, ['title']));
  await expect(request.send({ title: 'a' })).rejects.toThrow(HttpFailure);
  expect(sent).toBe(0);
});

it('sends nothing in the name of somebody else who signs in while it looks', async () => {
  let sent = 0;
  const list = async () => {
    // The owner changes during the reading, which is after `send` has noted the owner and before
    // the request would go out.
    keepOnlyFor(2);
    return [];
  };
  const request = new SureRequest(async (_: { title: string }) => ++sent, newRow(list, ['title']));
  keepOnlyFor(1);
  await expect(request.send({ title: 'a' })).rejects.toThrow(Refusal);
  expect(sent).toBe(0);
  // The list sets the same owner 2 again, so nothing changes during this try and it goes out.
  await request.send({ title: 'a' });
  expect(sent).toBe(1);
});

// The first reading fails with 500, so nobody knows what was there before. After the lost request
// the old row titled 'a' matches and can only give "maybe". The warning makes the second press
// pass over that match, read the list anew and send.
it('warns of what may be there, and leaves it to the person to send again', async () => {
  const end = await press(['a', 'a'], ['gone', 'ok'], ['broken']);
  expect(end).toMatchObject({ told: ['maybe', 'ok'], titles: ['a'] });
});

it('takes "there already" for the echo of the one before', async () => {
  const there: string[] = [];
  let looks = 0;
  const request = new SureRequest(
    async (key: string) => {
      if (there.includes(key)) throw answered(409);
      there.push(key);
      throw noLine();
    },
    // The first two looks are too early.
    {
      read: async () => there,
      loaded: [],
      find: (key) => (++looks > 2 && there.includes(key) ? { key } : null),
    },
  );
  // Look 1 comes after the lost answer and finds nothing, so the failure itself is passed on.
  await expect(request.send('k')).rejects.toThrow(HttpFailure);
  // Look 2, before sending, finds nothing either. The request then gets 409, which counts as final
  // only where nothing was unheard, so look 3 follows and finds the key.
  expect(await request.send('k')).toEqual({ found: { key: 'k' } });
});

it('asks for no list that was loaded already', async () => {
  let asked = 0;
  const list = async () => {
    asked += 1;
    return [{ id: 1, title: 'a' }];
  };
  const send = async (_: { title: string }) => ({});
  const request = new SureRequest(send, newRow(list, ['title'], [{ id: 1, title: 'a' }]));
  // The loaded list serves as the state before and is used up by this first try.
  await request.send({ title: 'a' });
  expect(asked).toBe(0);
  await request.send({ title: 'a' });
  expect(asked).toBe(1);
});

it('keeps what was never sent a plain refusal', async () => {
  const request = new SureRequest(() => Promise.reject(new Refusal('নাম দিন')), {
    // A reading would end in this error instead of the refusal. `loaded: null` prevents it, since
    // only undefined means that nothing was loaded.
    read: () => Promise.reject(new Error('nobody asks')),
    loaded: null,
    find: () => null,
  });
  const told = await request.send(undefined).catch(errorMessage);
  expect([told, request.isUnsure]).toEqual(['নাম দিন', false]);
});

it('sends the same thing once while it is on its way, and another one after it', async () => {
  const sent: string[] = [];
  const request = new SureRequest(
    async (title: string) => {
      sent.push(title);
      // The pause gives an overlapping request time to add its title. That 'a' still gets 1 shows
      // that 'b' has waited.
      await Promise.resolve();
      return sent.length;
    },
    { read: async () => null, find: () => null },
  );
  const ends = Promise.all(['a', 'a', 'b'].map((title) => request.send(title)));
  expect(request.isUnsure).toBe(true);
  expect(await ends).toEqual([{ reply: 1 }, { reply: 1 }, { reply: 2 }]);
  expect([sent, request.isUnsure]).toEqual([['a', 'b'], false]);
});

test('what the page finds there is over: the same words later are a new message', async () => {
  const rows: { id: number; title: string }[] = [];
  const list = async () => {
    // The list fails while there is exactly one row, and `send` fails on making that row, so the
    // first message can be neither confirmed nor ruled out.
    if (rows.length === 1) throw noLine();
    return [...rows];
  };
  const send = async ({ title }: { title: string }) => {
    rows.push({ id: rows.length + 1, title });
    if (rows.length === 1) throw noLine();
    return 'ok';
  };
  const request = new SureRequest(send, newRow(list, ['title'], []));
  await expect(request.send({ title: 'a' })).rejects.toThrow(Unheard);
  // A list without the row proves nothing, as the request may still arrive, so it stays
  // remembered.
  expect([request.learn([]), request.isUnsure]).toEqual([null, true]);
  expect([request.learn(rows), request.isUnsure]).toEqual([rows[0], false]);
  // The list is asked for what there was before, and it can't be had.
  rows.push({ id: 2, title: 'b' });
  // Nothing is outstanding now, so the old row is not taken for this message, which adds a row of
  // its own.
  expect(await request.send({ title: 'a' })).toEqual({ reply: 'ok' });
  expect(rows.map(({ title }) => title)).toEqual(['a', 'b', 'a']);
});
