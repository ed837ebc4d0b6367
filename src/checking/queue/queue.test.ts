/*
 * Pins how the number of waiting scripts is chosen from an event, and how a queue is read when the
 * call for courses fails. Spies stand in for the backend calls, so each read gets its answer from
 * the test.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { CheckerApi } from '../../api/checker_calls';
import { HttpFailure } from '../../util/failure';
import { pendingOfEvent, readQueue } from './queue';

// Own work goes before the general count: with 0 of their own and 5 pending, a teacher reads 0.
test.each([
  [{ scripts_pending: 3, mine: { pending: 1 } }, 3],
  [{ mine: { pending: 0 }, pending: 5 }, 0],
  [{ pending: 5 }, 5],
  [{}, 0],
])('of %j wait %i', (event, pending) => expect(pendingOfEvent(event)).toBe(pending));

afterEach(() => vi.restoreAllMocks());

const failure = (status: number) =>
  new HttpFailure(
    'badResponse',
    { method: 'GET', path: '', query: {}, headers: {} },
    {
      status,
      body: '',
    },
  );

test('a backend without courses gives one queue of exams; any other failure is one', async () => {
  const courses = vi.spyOn(CheckerApi, 'checkerCourses').mockRejectedValueOnce(failure(404));
  vi.spyOn(CheckerApi, 'checkerQueue').mockResolvedValue({ events: [{ event_id: '12' }] });
  expect(await readQueue()).toMatchObject({ courses: null, events: [{ event_id: '12' }] });
  // Each one-time answer serves a single read, so the 404 is used up by now.
  courses.mockRejectedValueOnce(failure(500));
  await expect(readQueue()).rejects.toMatchObject({ status: 500 });
  courses.mockResolvedValueOnce({ courses: [] });
  expect(await readQueue()).toMatchObject({ courses: [], events: [] });
});
