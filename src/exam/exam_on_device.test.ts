/*
 * Checks what the device keeps of an attempt: the clock's state, the answers, and whose they are.
 * `device` fills a fake `localStorage` with records from before, an `ExamRecord` then reads or
 * writes them, and the tests look at the raw text or at a second record for the same exam. The
 * last table asks `ExamClock` whether such records still amount to a running exam.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { fakeStorage } from '../api/scripted';
import { lastingTexts } from '../device/lasting_texts';
import { ExamClock } from './exam_clock';
import { type ClockState, draftOf, ExamRecord } from './exam_on_device';

const NOW = Date.parse('2025-03-01T04:00:00Z');
const inSeconds = (seconds: number) => new Date(NOW + seconds * 1000).toISOString();

beforeEach(() => {
  vi.useFakeTimers({ now: NOW });
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

/**
 * Keys are given without their prefix, such as `l:7` for a live exam and `p:7` for a practice. A
 * string is stored as it is, which lets a case put in text that is no valid JSON.
 */
const device = (records: Record<string, unknown> = {}) => {
  const texts = Object.entries(records).map(([key, record]) => [
    `exam_clock:${key}`,
    typeof record === 'string' ? record : JSON.stringify(record),
  ]);
  // A browser lists the entries of its storage as the object's keys.
  const entries = Object.fromEntries(texts);
  const storage = Object.assign(Object.create(fakeStorage(entries)), entries);
  vi.stubGlobal('localStorage', storage);
  return { text: (key: string) => storage.getItem(`exam_clock:${key}`) };
};

const state = (session_id: number | null): ClockState => ({
  ...{ session_id, remaining: 890, elapsed_ms: 12_000, ends_at: '2025-03-01T05:00:00.000Z' },
});
const draft = (...answers: [number, number][]) => ({
  chosen: new Map(answers),
  marked: new Set<number>(),
});

// Reading turns the texts '40' and '3' into numbers and drops the key x and the marks 'x' and 0. A
// write without a draft keeps the stored answers; with one, its answers are laid over them, so 41
// replaces 40, while its marks replace the old ones entirely.
test('the record holds the clock and the answers, and survives the client', async () => {
  const left = { chosen: { 12: '40', x: 3 }, marked: ['3', 5, 'x', 0] };
  const { text } = device({ 'l:7': { session_id: 5, elapsed_ms: 2000, ...left } });
  const record = new ExamRecord(7, false, '1');
  const kept = draftOf(await record.find(5));
  expect(kept).toEqual({ chosen: new Map([[12, 40]]), marked: new Set([3, 5]) });

  record.write(state(5));
  expect(JSON.parse(text('l:7'))).toMatchObject({ remaining: 890, chosen: { 12: 40 } });
  record.write(state(5), { chosen: new Map([[12, 41]]), marked: new Set([9]) });
  expect(text('l:7')).toBe(
    '{"session_id":5,"remaining":890,"elapsed_ms":12000,"ends_at":"2025-03-01T05:00:00.000Z",' +
      '"saved_at":"2025-03-01T04:00:00.000Z","chosen":{"12":41},"marked":[9]}',
  );
  record.clear();
  record.write(state(5), draft([12, 41]));
  expect(text('l:7')).toBeNull();
});

// The copy with more elapsed time, 9000 against 4000, supplies the clock and the marks, but the
// answers of both are joined, so question 2 survives.
test('what the one store refused comes back from the other', async () => {
  device({ 'l:7': { session_id: 5, elapsed_ms: 9000, chosen: { 1: 10 }, marked: [3] } });
  const other = { session_id: 5, elapsed_ms: 4000, chosen: { 1: 10, 2: 20 }, marked: [] };
  // After a dead battery a phone is slow.
  vi.spyOn(lastingTexts, 'read').mockImplementation(
    () => new Promise((resolve) => setTimeout(resolve, 3000, JSON.stringify(other))),
  );
  const left = new ExamRecord(7, false, '1').find(5);
  // The fake time has to move before the result is awaited, or the slow read would never finish.
  await vi.advanceTimersByTimeAsync(3000);
  expect(await left).toMatchObject({ elapsed_ms: 9000, chosen: { 1: 10, 2: 20 }, marked: [3] });
});

test('another session’s answers are gone with its record', async () => {
  const { text } = device({ 'p:7': { session_id: null, chosen: { 1: 2 } } });
  const record = new ExamRecord(7, true, '1');
  expect(await record.find(5)).toBeNull();
  // The empty draft matters: without a draft, and with nothing stored for session 5, `write` would
  // leave the old record in place.
  record.write(state(5), draft());
  expect(JSON.parse(text('p:7'))).toMatchObject({ session_id: 5, chosen: {} });
});

// Building a record is itself a step here, since the constructor puts the other person's record
// aside and brings back the sitter's own. The order of the `sit` calls therefore decides whose
// record lies in the main place.
test('two people who share a phone each keep their own', async () => {
  device();
  const sit = (sitter: string) => new ExamRecord(7, false, sitter);
  const begin = (sitter: string, session: number) => {
    const record = sit(sitter);
    // The note names the sitter. The next constructor needs that name to know where to put the
    // record aside, and `own` needs it to recognise its owner.
    record.note({ section: session });
    record.write(state(session), draft([1, session]));
    return record;
  };
  begin('1', 5);
  expect(sit('2').own).toBeNull();
  const second = begin('2', 6);
  const first = sit('1');
  expect([first.notes.section, first.own]).toMatchObject([5, { session_id: 5, chosen: { 1: 5 } }]);
  first.clear();
  expect(sit('2').own).toMatchObject({ chosen: { 1: 6 } });
  // This removes the second person's record because the `sit('2')` just before brought it back to
  // the main place.
  second.clear();
  expect([sit('1').own, sit('2').own]).toEqual([null, null]);
});

// Only keys of live exams count, and the end must lie after the device's present time. A record
// that can't be read doesn't hide the others.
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
