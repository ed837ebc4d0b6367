/*
 * Drives `patient` with replies taken from a list, under fake timers, and checks which reply comes
 * out and after how many sends.
 */
import { expect, test, vi } from 'vitest';
import { patient } from './patient_transport';
import type { Incoming, Outgoing } from './transport';

const OK: Incoming = { status: 200, body: '{}' };
const LOST: Incoming = { failed: 'connectionError' };
const SILENT: Incoming = { failed: 'connectionTimeout' };

// The columns are the name, what the request adds to a plain GET, the replies in order, the
// expected answer and the number of sends.
test.each<[string, Partial<Outgoing>, Incoming[], Incoming, number]>([
  ['what only reads is tried again', { isRead: true }, [LOST, LOST, OK], OK, 3],
  ['but no more than twice', { isRead: true }, [LOST, LOST, LOST, OK], LOST, 3],
  ['what may change something is sent once', {}, [LOST, OK], LOST, 1],
  ['silence was long enough', { isRead: true }, [SILENT, OK], SILENT, 1],
  ['nobody waits any more', { isRead: true, signal: AbortSignal.abort() }, [LOST, OK], LOST, 1],
])('%s', async (_, request, replies, answer, times) => {
  vi.useFakeTimers();
  const send = vi.fn(async () => replies.shift()!);
  // Not awaited yet: a retry rests on a fake timer, which moves only once the next line runs the
  // timers.
  const sent = patient(send)({ method: 'GET', url: '', headers: {}, silenceLimit: 1, ...request });
  await vi.runAllTimersAsync();
  expect(await sent).toBe(answer);
  expect(send).toHaveBeenCalledTimes(times);
  vi.useRealTimers();
});
