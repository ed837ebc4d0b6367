/*
 * Cuts the same POST at two points, before it takes effect and after, and tells them apart by the
 * failure reports the backend holds, since the page itself hears 'cut' both times.
 */
import { expect, open, test } from './kelvano';

test('a connection that is cut stays cut, and what was done is done once', async ({
  page,
  backend,
}) => {
  await open(page);
  const report = () =>
    page.evaluate(() =>
      fetch('/api/client-errors', { method: 'POST' }).then(
        (reply) => reply.status,
        () => 'cut',
      ),
    );
  backend.faults.next('/client-errors', { cut: true });
  expect(await report()).toBe('cut');
  expect(backend.world.failureReports).toHaveLength(0);
  backend.faults.next('/client-errors', { cut: 'reply' });
  expect(await report()).toBe('cut');
  expect(backend.world.failureReports).toHaveLength(1);
  expect(await report()).toBe(200);
});
