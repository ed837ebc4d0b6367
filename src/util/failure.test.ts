/*
 * Checks the single line a user is shown for each sort of error, and the time limit put on a
 * promise. Most cases build a failed call through one helper and compare the whole line, trailing
 * spaces included, because a missing status or message still leaves its space in the fallback
 * text.
 */
import { afterEach, expect, test, vi } from 'vitest';
import {
  errorMessage,
  errorText,
  type FailureKind,
  HttpFailure,
  Refusal,
  TimeLimit,
  withLimit,
} from './failure';

const asked = { method: 'GET', path: '/me', query: {}, headers: {} };

/**
 * Without a status there is no reply at all, so the body is dropped too.
 */
const failed = (kind: FailureKind, status?: number, body = '', attached?: unknown) =>
  errorMessage(new HttpFailure(kind, asked, status ? { status, body } : null, attached));

afterEach(() => vi.useRealTimers());

// A non-empty message wins over the complaints. In the third row a plain parse would list "7"
// before "z"; prefixing the names keeps the reply's order, and the escaped quotes in the value
// must survive that.
test.each([
  ['{"message":"কোড ভুল","errors":{"a":["b"]}}', 'কোড ভুল'],
  ['{"message":"","errors":{"name":["নাম দিন","x"],"0":["y"]}}', 'নাম দিন'],
  ['{"errors":{"z":["\\"z\\": ভুল"],"7":["y"],"a":["x"]},"message":5}', '"z": ভুল'],
  ['{"errors":{}}', 'সমস্যা (badResponse 422) '],
  ['{"errors":{"a":"b","c":["d"]}}', 'সমস্যা (badResponse 422) '],
  ['{"errors":{"a":[]}}', 'সমস্যা (badResponse 422) '],
  ['[1]', 'সমস্যা (badResponse 422) '],
  ['<html>', 'সমস্যা (badResponse 422) '],
  ['', 'সমস্যা (badResponse 422) '],
])('a reply %s is told as "%s"', (body, line) => {
  expect(failed('badResponse', 422, body)).toBe(line);
});

test('failures without a reply are told by their kind', () => {
  const offline = 'সার্ভারে সংযোগ করা যায়নি — ইন্টারনেট দেখুন';
  expect(failed('connectionError')).toBe(offline);
  expect(failed('connectionTimeout')).toBe(offline);
  expect(failed('receiveTimeout')).toBe('সমস্যা (receiveTimeout ) ');
  expect(failed('cancel', undefined, '', 'এখন নয়')).toBe('এখন নয়');
  expect(failed('cancel')).toBe('সমস্যা (cancel ) ');
});

// This page doesn't parse as JSON, so no map of errors is found and the pattern that prefixes
// names is not run over it.
test('a long page of quotes in place of a reply does not hold up the client', () => {
  const page = `<script>"${'\\"'.repeat(100_000)}`;
  expect(failed('badResponse', 500, page)).toBe('সমস্যা (badResponse 500) ');
});

test('a failed call says which one it was', () => {
  expect(errorText(new HttpFailure('badResponse', asked, { status: 404, body: '' }))).toBe(
    'GET /me → 404',
  );
  expect(errorText(new HttpFailure('connectionError', asked))).toBe('GET /me → connectionError');
});

test('other errors are told by their own text', () => {
  expect(errorMessage(new Error('x'))).toBe('ত্রুটি: x');
  expect(errorMessage(new TypeError('x'))).toBe('ত্রুটি: x');
  expect(errorMessage('x')).toBe('ত্রুটি: x');
  expect(errorMessage(new Refusal('x'))).toBe('x');
  // An object without a prototype can't be turned into a string, so it has to end as empty text
  // instead of throwing.
  expect(errorMessage(Object.create(null))).toBe('ত্রুটি: ');
});

test('a limit ends the wait, and only the wait that is too long', async () => {
  vi.useFakeTimers();
  // Catching at once turns the later rejection into a plain value, so it is handled by the time
  // the clock is moved.
  const late = withLimit(new Promise(() => {}), 8000).catch((e) => e);
  await expect(withLimit(Promise.resolve(5), 8000)).resolves.toBe(5);
  await expect(withLimit(Promise.reject(new Error('x')), 8000)).rejects.toThrow('x');
  // Both settled waits have cleared their timers; only the pending one's is left.
  expect(vi.getTimerCount()).toBe(1);
  vi.advanceTimersByTime(8000);
  const limit = await late;
  expect(limit).toBeInstanceOf(TimeLimit);
  expect(errorMessage(limit)).toBe('সার্ভার সাড়া দিচ্ছে না — আবার চেষ্টা করুন');
});
