/*
 * Checks which failures the client reports to the backend, what a report holds and when a repeated
 * one is held back. Most tests provoke a failure through `scripted`, which collects reports apart
 * from ordinary requests. Crumbs and the open exam are shared module state, so the tests depend on
 * what is set up and reset around them.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { asList, asMap, asText } from '../util/parse';
import { AppTrace } from './app_trace';
import { get, post } from './http_client';
import { openExam } from './open_exam';
import { scripted } from './scripted';

beforeEach(() => {
  // Months count from 0, so this is 5 March, 09:05:07 local time; the crumb expected below carries
  // that time.
  vi.useFakeTimers({ now: new Date(2025, 2, 5, 9, 5, 7) });
  for (let i = 1; i <= 21; i++) AppTrace.crumb(`step ${i}`);
});
afterEach(() => vi.useRealTimers());

async function reportsOf(...answers: Parameters<typeof scripted>) {
  const { api, reports } = scripted(...answers);
  await api.client.nothing(get('/a')).catch(() => {});
  return reports;
}

// An undefined level stands for no report at all: of the replies below 500, only 401, 403 and 429
// are reported.
test.each([
  [400, undefined],
  [404, undefined],
  [403, 'WARN'],
  [429, 'WARN'],
  [500, 'ERROR'],
])('a reply with %i is reported as %s', async (status, level) => {
  const [report] = await reportsOf({ status, body: '' });
  expect(report?.level).toBe(level);
});

test('a report tells what failed and what led there, its keys in order', async () => {
  AppTrace.enter('ExamScreen');
  openExam.id = 7;
  const [report] = await reportsOf({ failed: 'connectionError' });
  // Reset because the object is shared: the snapshot at the end of this test must have no exam
  // keys.
  openExam.id = null;

  const { crumbs, ...context } = asMap(report?.context);
  expect(crumbs).toHaveLength(20);
  // With 20 crumbs kept, steps 4 to 21 fill 18 places, and newer crumbs, the failed call's own
  // among them, fill the other two.
  expect(asList(crumbs)[0]).toBe('09:05:07 step 4');
  // Compared as text because `toEqual` would ignore the order of keys.
  expect(JSON.stringify({ ...report, context })).toBe(
    JSON.stringify({
      message: 'API GET /a → connectionError: ',
      type: 'ApiFailure/connectionError',
      url: '/a',
      method: 'GET',
      level: 'WARN',
      context: {
        build: 'dev',
        route: 'ExamScreen',
        platform: 'android',
        in_exam: true,
        exam_event_id: 7,
      },
    }),
  );
  expect(Object.keys(AppTrace.snapshot())).toEqual(['build', 'route', 'platform', 'crumbs']);
});

test('the same failure is reported once in five minutes', async () => {
  const { api, reports } = scripted({ failed: 'connectionError' });
  const fail = (path: string) => api.client.nothing(post(path)).catch(() => {});
  await fail('/a');
  await fail('/a');
  await fail('/b');
  // At 299,999 ms the repeat is still held back; one millisecond more makes 300,000, which is no
  // longer below the pause.
  vi.advanceTimersByTime(299_999);
  await fail('/a');
  expect(reports).toHaveLength(2);
  vi.advanceTimersByTime(1);
  await fail('/a');
  expect(reports).toHaveLength(3);
});

test('so is the same error of a view that fails on every frame', () => {
  const { api, reports } = scripted();
  // The text differs in each frame, but only its first line enters the key, so all 60 share
  // `View|no row`.
  for (let i = 0; i < 60; i++)
    api.reportOnce('View', new Error(`no row\nframe ${i}`), { library: 'l' });
  api.reportOnce('View', new Error('other'));
  api.reportOnce('UncaughtAsync/string', 'no row');
  api.reportOnce('View', new Error('ResizeObserver loop limit exceeded'));
  expect(reports.map(({ type, message }) => [type, message])).toEqual([
    ['View', 'no row\nframe 0'],
    ['View', 'other'],
    ['UncaughtAsync/string', 'no row'],
  ]);
  const { library, stack } = asMap(reports[0]?.context);
  expect(library).toBe('l');
  expect(asText(stack).split('\n')).toHaveLength(8);
});

test('a report that cannot be sent is dropped, and not reported in turn', async () => {
  const { api, sent } = scripted();
  const circle: Record<string, unknown> = {};
  circle.a = circle;
  await expect(api.logClientError('m', circle, 't')).resolves.toBeUndefined();
  expect(sent).toEqual([]);
});
