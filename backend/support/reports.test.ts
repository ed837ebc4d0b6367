/*
 * Runs the support routes against a backend started afresh for each test, and checks both the
 * replies and the records left in `backend.world`. The tests cover who a failure is booked under,
 * what the activity log keeps and leaves out, and how complaints and votes are gathered by
 * question. Expected counts depend on the exact requests made before them, so an added request can
 * change them.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { asList, type JsonMap } from '../../src/util/parse';
import { DEMO_MOBILES, DEMO_PASSWORD } from '../accounts/people';
import { type Backend, startBackend } from '../backend';
import { ask, asker } from '../testing';

let backend: Backend;
beforeEach(async () => {
  backend = await startBackend();
});
afterEach(() => backend.stop());

it('takes failure reports with a dead token too', async () => {
  await asker(backend, 1)('POST /client-errors', { message: 'one' });
  // A token that belongs to nobody must not cost the report: it is kept with `personId` null.
  await ask(backend, 'POST /client-errors', { message: 'two' }, 'dead');
  expect(backend.world.failureReports).toMatchObject([
    { personId: 1, report: { message: 'one' } },
    { personId: null, report: { message: 'two' } },
  ]);
});

it('notes every request by who asked, and nothing that opens a door', async () => {
  const { world } = backend;
  const signIn = { identifier: DEMO_MOBILES.student, password: DEMO_PASSWORD };
  const { token } = await ask<{ token: string }>(backend, 'POST /auth/login', signIn);
  await ask(backend, 'GET /notifications?page=2', undefined, token);
  await ask(backend, 'GET /kept-files/s3cret');
  await ask(backend, 'POST /auth/logout-all', {}, token);
  // Paths are kept without their query, and the name of a kept file is cut to '…', because either
  // could carry something secret.
  expect(world.activities).toMatchObject([
    { method: 'POST', path: '/auth/login', status: 200, personId: null },
    { path: '/notifications', personId: 1 },
    { path: '/kept-files/…', status: 404 },
    { path: '/auth/logout-all', personId: 1 },
  ]);
  // Searching the whole log as one string also covers fields that the list above does not name.
  const told = JSON.stringify(world.activities);
  for (const secret of [DEMO_PASSWORD, token, 's3cret']) expect(told).not.toContain(secret);

  const admin = asker<JsonMap>(backend, 4);
  await admin('GET /admin/reports');
  await admin('GET /admin/activity');
  const found = await admin('GET /admin/activity?admin_only=1&page=1&per_page=50');
  expect(found).toMatchObject({
    total: 1,
    last_page: 1,
    data: [{ action_label: 'admin.reports' }],
  });
  expect(await admin('GET /admin/activity?q=LOGOUT')).toMatchObject({ total: 1 });
  // Four requests came before the admin's and `GET /admin/reports` is the fifth; looking at the
  // activity itself adds nothing. The one error is the 404, and the two users on one address are
  // the student and the admin.
  expect(await admin('GET /admin/activity/summary')).toMatchObject({
    total: 5,
    errors_24h: 1,
    shared_ips: [{ users: 2 }],
  });
});

it('puts together what is said of a question, also of one that is gone', async () => {
  const { world } = backend;
  const [tania, admin] = [asker(backend, 1), asker<JsonMap>(backend, 4)];
  // The demo's own reports and votes would upset the exact counts below.
  world.problemReports.length = 0;
  world.questionVotes.length = 0;
  const about = { message: 'ভুল আছে', category: 'QUESTION', exam_event_id: 10 };
  for (const question_id of [1, 1, 1, 2]) await tania('POST /reports', { ...about, question_id });
  await tania('POST /questions/3/rate', { vote: -1, exam_event_id: 10 });
  await admin('DELETE /admin/questions/2');
  const feedback = async (only = '') =>
    asList((await admin(`GET /admin/question-feedback${only}`)).data);
  // Most complaints come first: 3, 1, 0. Question 1 has three, but only the latest two are shown
  // beside it.
  expect(await feedback()).toMatchObject([
    { question_id: 1, reports: 3, exists: true, recent_reports: [{ who: 'তানিয়া রহমান' }, {}] },
    { question_id: 2, reports: 1, exists: false },
    { question_id: 3, reports: 0, down: 1 },
  ]);
  expect(await feedback('?only=reported')).toHaveLength(2);
  expect(await feedback('?only=disliked')).toHaveLength(1);
  expect(await admin('GET /admin/question-feedback/3/reports')).toMatchObject({
    data: [],
    dislikes: [{ exam_title: expect.any(String) }],
  });
  // Four reports were sent, so settling one leaves three that are NEW.
  const settle = { status: 'RESOLVED' };
  await admin(`POST /admin/reports/${world.problemReports[0]!.id}/status`, settle);
  expect(await admin('GET /admin/reports?status=RESOLVED')).toMatchObject({
    total: 1,
    new_count: 3,
  });
});
