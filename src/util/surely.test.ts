/*
 * Checks when a record may answer in place of a lost reply, and when a refusal stands. `press`
 * repeats a change under one name with a given fate and record for each try, and tells how each
 * ended.
 */
import { expect, test } from 'vitest';
import { HttpFailure } from './failure';
import { surely, surelyDelete } from './surely';

const asked = { method: 'POST', path: '/results', query: {}, headers: {} };
const lost = new HttpFailure('connectionError', asked);
const refused = (status: number) => new HttpFailure('badResponse', asked, { status, body: '{}' });
const no = refused(409);

/** Presses the same button once for each of the fates; after each the record says `isOut`. */
async function press(about: string, tries: [fate: 'ok' | 'lost' | 'no', isOut: boolean | null][]) {
  const told: string[] = [];
  for (const [fate, isOut] of tries) {
    const work = async () => {
      if (fate !== 'ok') throw fate === 'no' ? no : lost;
      return 'answered';
    };
    const read = async () => {
      // null stands for a record that can't be read either, so the try stays unheard.
      if (isOut === null) throw lost;
      return { isOut };
    };
    const end = surely(about, work, read, (now) => now.isOut);
    told.push(
      await end.then(
        (reply) => (reply === 'answered' ? reply : 'found'),
        (failure) => (failure === no ? 'no' : 'lost'),
      ),
    );
  }
  return told;
}

test('a change that is refused has not worked, whatever the record says', async () => {
  // The names differ because unheard tries are remembered by name for the whole module, and 'c'
  // stays remembered after its case.
  expect(await press('a', [['no', true]])).toEqual(['no']);
  expect(await press('b', [['lost', true]])).toEqual(['found']);
  expect(await press('c', [['lost', false]])).toEqual(['lost']);
});

// The first try leaves 'd' unheard, so the second one's refusal is checked against the record,
// which says it worked. That clears 'd', and the third refusal is final.
test('only after a try that nobody heard of may a no mean that one', async () => {
  expect(
    await press('d', [
      ['lost', null],
      ['no', true],
      ['no', true],
    ]),
  ).toEqual(['lost', 'found', 'no']);
});

test('what is not there any more counts as deleted, and nothing else does', async () => {
  await surelyDelete(() => Promise.reject(refused(404)));
  await expect(surelyDelete(() => Promise.reject(no))).rejects.toBe(no);
  await expect(surelyDelete(() => Promise.reject(lost))).rejects.toBe(lost);
});
