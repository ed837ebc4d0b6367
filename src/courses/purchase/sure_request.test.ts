/*
 * Checks a purchase request that reads the course after a lost reply to learn whether it arrived.
 * The tests compare the message or kind of failure told, the calls made, and whether the request
 * is left unsure.
 */
import { expect, it } from 'vitest';
import { courseCalls } from '../../api/course_calls';
import { scripted } from '../../api/scripted';
import { SureRequest } from './sure_request';

const purchase = { method: 'bkash', seats: 1, members: [], includeSelf: true };
const lost = { failed: 'connectionError' } as const;
const pending = { json: { purchase_pending: true } };
const untouched = { json: {} };
const received = { json: { message: 'পেয়েছি' } };

/** What became of each try, what was sent, and whether the course has to load again. */
async function tries(
  count: number,
  answers: Parameters<typeof scripted>,
  course: Record<string, unknown> = {},
) {
  // The answers begin with that to the first POST: the earlier state of the course is given to the
  // constructor and not read.
  const { api, sent } = scripted(...answers);
  const request = new SureRequest({ id: 3, ...course }, courseCalls(api));
  const told: unknown[] = [];
  for (let at = 0; at < count; at++) {
    // A failure is turned into its kind, so told holds one entry per try and the loop goes on.
    told.push(await request.send(purchase).catch(({ kind }) => kind));
  }
  // isUnsure is read after the last try.
  return { told, sent: sent.map((line) => line.split(' ')[0]), isUnsure: request.isUnsure };
}

it('tells what the backend says', async () => {
  expect(await tries(1, [received])).toEqual({ told: ['পেয়েছি'], sent: ['POST'], isUnsure: false });
  const refused = { json: {}, status: 422 };
  expect(await tries(1, [refused])).toMatchObject({ told: ['badResponse'], sent: ['POST'] });
});

it('asks the course when the answer was lost, and does not send twice what has arrived', async () => {
  const SENT = 'অনুরোধ পাঠানো হয়েছে';
  // The reply with its message was lost, so a standard text is told once the course shows the
  // purchase waiting.
  expect(await tries(1, [lost, pending])).toMatchObject({ told: [SENT], sent: ['POST', 'GET'] });
  // The line comes back only later.
  expect(await tries(2, [lost, lost, pending])).toEqual({
    told: ['connectionError', SENT],
    sent: ['POST', 'GET', 'GET'],
    isUnsure: true,
  });
  // Here the course shows nothing on both readings, so the second try does post again.
  expect(await tries(2, [lost, untouched, untouched, received])).toMatchObject({
    told: ['connectionError', 'পেয়েছি'],
    sent: ['POST', 'GET', 'GET', 'POST'],
  });
});

it('takes an earlier request for no answer to this one', async () => {
  // The payment waited before this try, so seeing it wait afterwards proves nothing and the
  // connection error stands.
  const { told } = await tries(1, [lost, pending], { purchase_pending: true });
  expect(told).toEqual(['connectionError']);
});
