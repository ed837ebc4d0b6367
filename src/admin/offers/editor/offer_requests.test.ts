/*
 * Feeds scripted answers to `offerCreation` and checks that three tries from one form create a
 * single offer, though the first answer is lost and the title is corrected in between.
 */
import { expect, test } from 'vitest';
import { offersCalls } from '../../../api/desks/offers_calls';
import { scripted } from '../../../api/scripted';
import { offerCreation } from './offer_requests';

const lost = { failed: 'receiveTimeout' } as const;
const no = { json: {}, status: 500 };

test('one form makes one offer, also when it was corrected after a lost answer', async () => {
  const there = { json: { offers: [{ id: 5, title: 'a', status: 'OPEN' }] } };
  // In order: the list before creating is empty, the POST is lost, and the look for it fails,
  // which ends the first try. The second finds offer 5 but its PUT fails; the third PUT succeeds.
  const { api, sent } = scripted({ json: { offers: [] } }, lost, no, there, no, { json: {} });
  const create = offerCreation(offersCalls(api));
  await expect(create({ title: 'a' })).rejects.toThrow();
  await expect(create({ title: 'b' })).rejects.toThrow();
  await create({ title: 'b' });
  // Reads are left out, as the point is what gets written: one POST, then changes to offer 5, with
  // the status it has in the list.
  expect(sent.filter((one) => !one.startsWith('GET'))).toEqual([
    'POST /admin/exam-offers {"title":"a"}',
    'PUT /admin/exam-offers/5 {"title":"b","status":"OPEN"}',
    'PUT /admin/exam-offers/5 {"title":"b","status":"OPEN"}',
  ]);
});
