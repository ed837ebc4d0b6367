/*
 * Checks redeemRequest against a scripted backend whose answers are given out in order, so no
 * network is needed.
 */
import { expect, it } from 'vitest';
import { courseCalls } from '../../api/course_calls';
import { scripted } from '../../api/scripted';
import { redeemRequest } from './redeem_request';

it('knows the key that has just opened a course from one that was used before', async () => {
  const lost = { failed: 'connectionError' } as const;
  const used = { status: 409, json: { message: 'ব্যবহার হয়েছে' } };
  // Answers with three courses of which the given ids are unlocked: open(1, 2) unlocks 1 and 2 but
  // not 3.
  const open = (...ids: number[]) => ({
    json: [1, 2, 3].map((id) => ({ id, unlocked: ids.includes(id) })),
  });
  const redeem = (...answers: Parameters<typeof scripted>) =>
    redeemRequest(courseCalls(scripted(...answers).api)).send('KV');
  // The list before has 1 open, the redeem call is lost, and the list after has 1 and 2, so 2 is
  // the course found. In the second case the backend did answer, and its 409 comes through as a
  // failure.
  expect(await redeem(open(1), lost, open(1, 2))).toEqual({ found: 2 });
  await expect(redeem(open(1), used)).rejects.toMatchObject({ status: 409 });
});
