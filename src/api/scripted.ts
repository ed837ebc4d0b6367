import { expect, test } from 'vitest';
import { Api } from './api';
import type { Incoming, Outgoing } from './transport';

/** What a scripted backend answers: a JSON value, or a whole reply or failure. */
type Answer = Incoming | { json: unknown; status?: number };

/** How a request reads in a test: `POST /auth/resend {"contact":"a","purpose":"reset"}`. */
const line = ({ method, url, body }: Outgoing) =>
  [method, decodeURIComponent(url.replace('http://backend', '')), body]
    .filter((part) => part !== undefined)
    .join(' ');

/**
 * For unit tests: a client whose backend answers from a script, the last answer again and again.
 * Failure reports are kept apart and always accepted.
 */
export function scripted(...answers: Answer[]) {
  const sent: string[] = [];
  const reports: Record<string, unknown>[] = [];
  const requests: Outgoing[] = [];
  const api = new Api(async (request) => {
    if (request.url.endsWith('/client-errors')) {
      reports.push(JSON.parse(String(request.body)));
      return { status: 200, body: '' };
    }
    sent.push(line(request));
    requests.push(request);
    const answer = (answers.length > 1 ? answers.shift() : answers[0]) ?? { json: {} };
    if (!('json' in answer)) return answer;
    return { status: answer.status ?? 200, body: JSON.stringify(answer.json) };
  }, 'http://backend');
  return { api, sent, requests, reports };
}

/**
 * One row of a family's table: the request, the call that makes it, a reply, and what comes of it:
 * the reply itself unless told otherwise, or the type of the failure.
 */
export type Row<Calls> = [
  request: string,
  call: (api: Calls) => Promise<unknown>,
  reply?: unknown,
  result?: unknown,
];

/** Tests a family of endpoints by its table. */
export const testCalls = <Calls>(family: (api: Api) => Calls, rows: Row<Calls>[]): void =>
  test.each(rows)('%s', async (request, call, reply = {}, ...expected) => {
    const { api, sent } = scripted({ json: reply });
    const result = await call(family(api)).catch((e) => e.constructor);
    expect(sent).toEqual([request]);
    expect(result).toEqual(expected.length > 0 ? expected[0] : reply);
  });

/** For unit tests: the browser's storage. */
export function fakeStorage(entries: Record<string, string> = {}) {
  const held = new Map(Object.entries(entries));
  return {
    held,
    getItem: (key: string) => held.get(key) ?? null,
    setItem: (key: string, value: string) => void held.set(key, value),
    removeItem: (key: string) => void held.delete(key),
  };
}
