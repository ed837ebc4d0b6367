/*
 * Follows one student and one administrator through a started backend and compares the overview
 * before, between and after. The student's requests must show as open work without revenue, and
 * the approval must turn the plan request into a sale. Expectations are differences from the first
 * reading, so the totals of the demo data need not be known.
 */
import { expect, test } from 'vitest';
import { asList, asMap, asText, type JsonMap } from '../../src/util/parse';
import { startBackend } from '../backend';
import { asker } from '../testing';

test('what students do and pay shows in the figures', async () => {
  const backend = await startBackend();
  const { world } = backend;
  const [student, admin] = [asker(backend, 1), asker<JsonMap>(backend, 4)];
  const overview = () => admin('GET /admin/overview');
  const before = await overview();
  // With 3 open tickets before, more('open_tickets', 1) gives { open_tickets: 4 }.
  const more = (key: string, by: number) => ({ [key]: Number(before[key]) + by });

  await student('POST /subscriptions/request', { plan_id: 1, sender_number: '01', txn_id: 'DD77' });
  await student('POST /tickets', { subject: 'প্রশ্ন', category: 'OTHER', body: 'কবে খুলবে?' });
  await student('POST /reports', { message: 'উত্তর ভুল', question_id: 3 });
  const failure = { type: 'ApiFailure/timeout', message: 'GET /exam-events' };
  // The same failure twice makes one unresolved error but two in errors_24h, which counts each
  // time it happened.
  for (const _ of [1, 2]) await student('POST /client-errors', failure);
  expect(await overview()).toMatchObject({
    ...more('pending_requests', 1),
    ...more('open_tickets', 1),
    ...more('unanswered_tickets', 1),
    ...more('new_reports', 1),
    ...more('question_reports', 1),
    ...more('unresolved_errors', 1),
    ...more('errors_24h', 2),
    revenue_total: before.revenue_total,
  });

  // Relies on the student's request being the last in the list.
  const { id } = world.subscriptionRequests.at(-1)!;
  await admin(`POST /admin/subscription-requests/${id}/decide`, { approve: true });
  const after = await overview();
  // The approved request leaves the pending ones, and its 149 enters the total and today's revenue
  // alike.
  expect(after).toMatchObject({
    pending_requests: before.pending_requests,
    ...more('premium_users', 1),
    ...more('subscriptions_total', 1),
    ...more('revenue_total', 149),
    ...more('revenue_today', 149),
  });
  const days = asList(after.growth).map(asMap);
  expect(days).toHaveLength(14);
  // The days run from the oldest to today, so the last one must agree with the separate figures
  // for today.
  expect(days.at(-1)).toMatchObject({
    revenue: after.revenue_today,
    exams: after.attempts_today,
    users: after.new_users_today,
  });
  expect(asText(days[0]?.date)).not.toBe('');
  await backend.stop();
});
