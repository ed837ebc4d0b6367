/*
 * Builds up one record in steps, empty at first, then full with just a first context, then with a
 * newer context beside it, and checks the wording and order of the facts, and from which context
 * steps and trace are taken.
 */
import { expect, it } from 'vitest';
import { crumbsOf, factsOf, traceOf } from './error_facts';

const texts = (error: object) => factsOf({ ...error }).map(({ text }) => text);

it('tells what is known of a failure, and the latest of where it came', () => {
  expect(texts({})).toEqual(['শেষ: ']);
  const first = {
    route: 'home',
    crumbs: ['→ home'],
    trace: ['at a', 'at b'],
    had_token: true,
  };
  const error = {
    url: '/x',
    method: 'GET',
    file: 'a.ts',
    line: 4,
    last_seen_at: '৫ জানুয়ারি',
    user: { name: 'রিতা' },
    ip: '203.0.113.1',
    resolve_note: 'ঠিক',
    context: first,
  };
  expect(texts(error).slice(0, 5)).toEqual([
    'GET /x',
    'a.ts:4',
    'শেষ: ৫ জানুয়ারি',
    '👤 রিতা',
    'IP 203.0.113.1',
  ]);
  // Place 5 is passed over here: it holds the token warning, as `had_token` is true.
  expect(texts(error).slice(6)).toEqual(['পর্দা: home', '📝 ঠিক']);
  expect(crumbsOf(error)).toBe('→ home');

  const last = { build: '41', platform: 'android', in_exam: true, exam_event_id: 7, while: 'at C' };
  const again = { ...error, last_context: last };
  expect(texts(again).slice(6, 8)).toEqual(['বিল্ড: 41 · android · 🔴 পরীক্ষা চলাকালীন (#7)', 'at C']);
  // The newer context brings no steps, and the first one's aren't borrowed.
  expect(crumbsOf(again)).toBe('');
  expect(traceOf(again)).toBe('at a\nat b');
});
