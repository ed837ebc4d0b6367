import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { fakeStorage } from '../api/scripted';
import { lastingTexts } from '../device/lasting_texts';
import { ExamClock } from './exam_clock';

const NOW = Date.parse('2025-03-01T04:00:00Z');
const inSeconds = (seconds: number) => new Date(NOW + seconds * 1000).toISOString();
const pass = (seconds: number) => vi.advanceTimersByTime(seconds * 1000);

beforeEach(() => {
  vi.useFakeTimers({ now: NOW });
  vi.stubGlobal('window', new EventTarget());
  vi.stubGlobal('document', { visibilityState: 'visible' });
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

const device = (records: Record<string, unknown> = {}) => {
  const texts = Object.entries(records).map(([key, record]) => [
    `exam_clock:${key}`,
    typeof record === 'string' ? record : JSON.stringify(record),
  ]);
  // A browser lists the entries of its storage as the object's keys.
  const entries = Object.fromEntries(texts);
  const storage = Object.assign(Object.create(fakeStorage(entries)), entries);
  vi.stubGlobal('localStorage', storage);
  return { record: (key: string) => JSON.parse(storage.getItem(`exam_clock:${key}`) ?? 'null') };
};

async function started(reply: Record<string, unknown>, { practice = false, waited = 0 } = {}) {
  const clock = new ExamClock(7, practice);
  const arrived = performance.now();
  pass(waited);
  await clock.start(reply, 20, arrived);
  return clock;
}

test.each([
  ['nothing tells: the full length', {}, {}, 1200],
  ['0 seconds left: the full length', { seconds_left: 0 }, {}, 1200],
  ['the end caps it', { seconds_left: 900, ends_at: inSeconds(100) }, {}, 100],
  [
    'by the backend’s clock, an hour ahead of the device’s',
    { seconds_left: 900, server_now: inSeconds(3600), ends_at: inSeconds(3700) },
    {},
    100,
  ],
  ['an end in the past', { ends_at: inSeconds(-1) }, {}, 0],
  ['the device held less', { seconds_left: 900 }, { remaining: 300 }, 300],
  ['the device held more', { seconds_left: 900 }, { remaining: 1200 }, 900],
  [
    'the student got more time since',
    { seconds_left: 600, ends_at: inSeconds(600) },
    { remaining: 0, ends_at: inSeconds(0) },
    600,
  ],
  [
    'the end has moved a little: no more than that',
    { seconds_left: 600, ends_at: inSeconds(602.9) },
    { remaining: 50, ends_at: inSeconds(600) },
    52,
  ],
  [
    'the same end as before',
    { seconds_left: 600, ends_at: inSeconds(600) },
    { remaining: 590, ends_at: inSeconds(600) },
    590,
  ],
  ['another session’s time', { seconds_left: 900 }, { session_id: 4, remaining: 1 }, 900],
])('the time at the start: %s', async (_, reply, record, seconds) => {
  device({ 'l:7': { session_id: 5, ...record } });
  expect((await started({ session_id: 5, ...reply })).remaining).toBe(seconds);
});

test('what has passed since the reply came is not given back', async () => {
  device();
  const reply = { seconds_left: 600, server_now: inSeconds(50), ends_at: inSeconds(650) };
  const clock = await started(reply, { waited: 40 });
  expect(clock.remaining).toBe(560);
  expect(clock.elapsed).toBe(0);
  pass(60);
  expect(clock.remaining).toBe(500);
});

test('a device whose clock is set in the middle neither ends the exam nor gives time', async () => {
  device();
  const clock = await started({ seconds_left: 600, ends_at: inSeconds(600) });
  vi.setSystemTime(NOW + 3600_000);
  expect(clock.remaining).toBe(600);
  vi.setSystemTime(NOW - 3600_000);
  pass(10);
  expect(clock.remaining).toBe(590);
});

test('a paused clock stands, and goes on from what it is given', async () => {
  device();
  const clock = await started({ seconds_left: 440 });
  pass(3.5);
  clock.pause();
  pass(100);
  expect([clock.remaining, clock.elapsed]).toEqual([437, 3500]);
  clock.restartSection(437);
  pass(7);
  expect([clock.remaining, clock.elapsed]).toEqual([430, 10_500]);
});

test('the record holds the clock and the answers, and survives the client', async () => {
  const { record } = device({
    'l:7': {
      session_id: 5,
      elapsed_ms: 2000,
      chosen: { 12: '40', x: 3 },
      marked: ['3', 5, 'x', 0],
    },
  });
  const reply = { session_id: 5, seconds_left: 900, ends_at: '2025-03-01T11:00:00+06:00' };
  const clock = await started(reply, {});
  expect(clock.draft).toEqual({ chosen: new Map([[12, 40]]), marked: new Set([3, 5]) });

  pass(10);
  for (let tick = 0; tick < 4; tick++) clock.tick();
  expect(record('l:7').remaining).toBe(900);
  clock.tick();
  expect(record('l:7')).toMatchObject({ remaining: 890, elapsed_ms: 12_000, chosen: { 12: 40 } });

  clock.write({ chosen: new Map([[12, 41]]), marked: new Set([9]) });
  expect(JSON.stringify(record('l:7'))).toBe(
    '{"session_id":5,"remaining":890,"elapsed_ms":12000,"ends_at":"2025-03-01T05:00:00.000Z",' +
      '"saved_at":"2025-03-01T04:00:10.000Z","chosen":{"12":41},"marked":[9]}',
  );

  clock.clear();
  clock.write();
  expect(record('l:7')).toBeNull();
});

test('what the one store refused comes back from the other', async () => {
  device({ 'l:7': { session_id: 5, elapsed_ms: 9000, chosen: { 1: 10 }, marked: [3] } });
  const other = { session_id: 5, elapsed_ms: 4000, chosen: { 1: 10, 2: 20 }, marked: [] };
  // After a dead battery a phone is slow.
  vi.spyOn(lastingTexts, 'read').mockImplementation(
    () => new Promise((resolve) => setTimeout(resolve, 3000, JSON.stringify(other))),
  );
  const clock = new ExamClock(7, false);
  const left = clock.start({ session_id: 5, seconds_left: 60 }, 20);
  await vi.advanceTimersByTimeAsync(3000);
  const chosen = new Map([
    [1, 10],
    [2, 20],
  ]);
  expect(await left).toEqual({ chosen, marked: new Set([3]) });
  expect(clock.elapsed).toBe(9000);
});

test('another session’s answers are gone with its record', async () => {
  const { record } = device({ 'p:7': { session_id: null, chosen: { 1: 2 } } });
  await started({ session_id: 5 }, { practice: true });
  expect(record('p:7')).toMatchObject({ session_id: 5, chosen: {} });
});

test('without a store the exam goes on', async () => {
  vi.stubGlobal('localStorage', undefined);
  const clock = await started({ seconds_left: 60 });
  pass(10);
  clock.tick();
  expect(clock.remaining).toBe(50);
});

test.each([
  ['a running exam', { 'l:7': { ends_at: inSeconds(60) } }, true],
  ['beside an unreadable record', { 'l:1': '{', 'l:7': { ends_at: inSeconds(60) } }, true],
  ['a practice', { 'p:7': { ends_at: inSeconds(60) } }, false],
  ['an exam without an end', { 'l:7': { ends_at: null } }, false],
  ['one that is over', { 'l:7': { ends_at: inSeconds(-60) } }, false],
])('an exam that runs on this device: %s', (_, records, runs) => {
  device(records);
  expect(ExamClock.hasLiveSitting()).toBe(runs);
});
