/*
 * Checks how courseRequest settles a purchase whose reply may be lost. Scripted answers stand in
 * for the backend and are used up in order, so each case fixes both what the caller learns and
 * which calls are made. The first answer is the course as it was before the purchase, against
 * which later readings are compared.
 */
import { expect, it } from 'vitest';
import { courseCalls } from '../../api/course_calls';
import { scripted } from '../../api/scripted';
import { Unheard } from '../../util/failure';
import { courseRequest } from './course_request';

const purchase = { txnId: 'A', method: 'bkash', seats: 1, members: [], includeSelf: true };
const lost = { failed: 'connectionError' } as const;
const pending = { json: { purchase_pending: true } };
/**
 * Neither waiting, unlocked nor with seats, so a reading like this says that nothing has arrived.
 */
const untouched = { json: {} };
const received = { json: { message: 'পেয়েছি' } };

/**
 * What became of each try with one of these transactions, and what was sent after the course was read, as it
 * is then.
 */
async function tries(txnIds: string, answers: Parameters<typeof scripted>, course = {}) {
  const { api, sent } = scripted({ json: course }, ...answers);
  const request = courseRequest({ id: 3 }, courseCalls(api));
  const ends: unknown[] = [];
  // Goes letter by letter on one request object: 'AA' repeats a transaction, 'AB' corrects it.
  for (const txnId of txnIds) {
    const end = request.send({ ...purchase, txnId }).then(
      ({ reply }) => reply?.message ?? 'arrived',
      (failure) => (failure instanceof Unheard ? 'not known' : failure.kind),
    );
    // Waits for each try before the next, or the scripted answers could go to the wrong call.
    ends.push(await end);
  }
  // The slice drops the first reading of the course, so the lists of calls below begin with POST.
  return [
    ends,
    sent
      .slice(1)
      .map((line) => line.split(' ')[0])
      .join(' '),
  ];
}

// Columns: name, transactions, answers, ends, calls. In the 'dead line' case the POST and the GET
// after it are both lost, so the first end is 'not known'; the second try reads the course first,
// finds it waiting and posts nothing.
it.each<[string, string, Parameters<typeof scripted>, string[], string]>([
  ['the answer', 'A', [received], ['পেয়েছি'], 'POST'],
  ['a refusal', 'A', [{ json: {}, status: 422 }], ['badResponse'], 'POST'],
  ['the course, for a lost answer', 'A', [lost, pending], ['arrived'], 'POST GET'],
  [
    'it later, on a dead line',
    'AA',
    [lost, lost, pending],
    ['not known', 'arrived'],
    'POST GET GET',
  ],
  [
    'the answer to a second try',
    'AA',
    [lost, untouched, untouched, received],
    ['connectionError', 'পেয়েছি'],
    'POST GET GET POST',
  ],
  // The course is read anew: the first one may wait there by now.
  [
    'the answer to a corrected transaction',
    'AB',
    [lost, lost, pending, received],
    ['not known', 'পেয়েছি'],
    'POST GET GET POST',
  ],
  [
    'nothing from the first request about a corrected one',
    'AB',
    [lost, lost, pending, lost, pending],
    ['not known', 'connectionError'],
    'POST GET GET POST GET',
  ],
])('tells %s', async (_, txnIds, answers, ends, sent) => {
  expect(await tries(txnIds, answers)).toEqual([ends, sent]);
});

it('takes an earlier request for no answer to this one', async () => {
  // With a payment waiting already, the flag proves nothing, and neither does an unlocking. Seats
  // do: 5 > 5 fails, 6 > 5 succeeds.
  const course = { purchase_pending: true, my_seat_count: 5 };
  const now = (more: object) => ({ json: { ...course, ...more } });
  expect((await tries('A', [lost, now({})], course))[0]).toEqual(['connectionError']);
  const approved = now({ purchase_pending: false, unlocked: true });
  expect((await tries('A', [lost, approved], course))[0]).toEqual(['connectionError']);
  expect((await tries('A', [lost, now({ my_seat_count: 6 })], course))[0]).toEqual(['arrived']);
});
