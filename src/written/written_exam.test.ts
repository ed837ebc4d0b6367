/*
 * Tests the exam and the reading of its record with replies that are settled by hand. Loading,
 * starting and handing in all leave a promise in one list, and a test answers them by number, in
 * the order it likes. A stage that only takes notes shows what was told and which paper was
 * opened. Most tests are about replies that are lost, late or overtaken.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { scripted } from '../api/scripted';
import { writtenCalls } from '../api/written_calls';
import { steadyNow } from '../device/steady_clock';
import type { JsonMap } from '../util/parse';
import { stubPage } from './photos/photo_rig';
import { WrittenExam } from './written_exam';
import { readWrittenRecord } from './written_record';

beforeEach(stubPage);

const reply = (event: JsonMap = {}, more: JsonMap = {}) => ({ event, ...more });
const PAPER = { paper: [{ id: 1 }] };
const HANDED_IN = { submission: { can_upload: false, pages_count: 2 } };

/** An exam whose replies a test gives by hand, in any order. */
function sit() {
  // Nothing is taken out of this list, so a request keeps its number, counted from 0, for the
  // whole test.
  const waiting: ((reply: JsonMap | Error) => void)[] = [];
  const ask = () =>
    new Promise<JsonMap>((resolve, reject) => {
      waiting.push((reply) => (reply instanceof Error ? reject(reply) : resolve(reply)));
    });
  const calls = {
    ...writtenCalls(scripted().api),
    writtenExam: ask,
    writtenStart: ask,
    writtenSubmit: ask,
  };
  const told: string[] = [];
  const opened: number[] = [];
  const stage = {
    shown: true,
    tell: (text: string) => void told.push(text),
    openPaper: async (index: number) => void opened.push(index),
  };
  const exam = new WrittenExam(7, stage, calls);
  // The timer fires after the pending promise callbacks have run. By then the exam has dealt with
  // the reply, and any request that follows from it is in the list.
  const answer = async (which: number, reply: JsonMap | Error) => {
    waiting[which]?.(reply);
    await new Promise((resolve) => setTimeout(resolve));
  };
  return { exam, stage, told, opened, answer, asked: () => waiting.length };
}

test('a start opens the paper, where there is one', async () => {
  const at = sit();
  void at.exam.start();
  // The first start has set `busy`, so this one returns without asking.
  void at.exam.start();
  expect(at.asked()).toBe(1);
  await at.answer(0, new Error('x'));
  expect([at.told, at.exam.busy.now]).toEqual([['ত্রুটি: x'], false]);
  // Request 1 is the exam's own: after a failed start it asks for the record. This one still needs
  // a start, so no paper opens.
  await at.answer(1, reply({ needs_start: true }));
  expect(at.opened).toEqual([]);
  void at.exam.start();
  await at.answer(2, reply({}, PAPER));
  void at.exam.start();
  // This start succeeds without a paper, so `opened` keeps the single 0 from request 2.
  await at.answer(3, reply());
  expect(at.opened).toEqual([0]);
});

test('minutes are told to who sits the exam; whoever starts late was given none', async () => {
  const at = sit();
  const until = (time: string, more: JsonMap = {}) =>
    reply({ ends_at: `2027-01-01T${time}Z`, upload_deadline: '2027-01-01T13:00Z', ...more });
  void at.exam.load();
  await at.answer(0, until('10:00', { needs_start: true }));
  void at.exam.start();
  // Across the start the end moves from 10:00 to 10:20, and nothing may be told. Only the later
  // move to 10:30 counts as a gift, of 10 minutes.
  await at.answer(1, until('10:20'));
  expect(at.told).toEqual([]);
  void at.exam.load();
  await at.answer(2, until('10:30'));
  expect(at.told).toEqual(['পরীক্ষার সময় ১০ মিনিট বাড়ানো হয়েছে।']);
});

test('what was done counts though its reply was lost', async () => {
  const at = sit();
  void at.exam.start();
  await at.answer(0, new Error('cut'));
  // The record asked for after the failure needs no start and takes photos, which proves that the
  // start went through.
  await at.answer(1, reply({}, PAPER));
  expect(at.opened).toEqual([0]);
  void at.exam.submit();
  await at.answer(2, new Error('cut'));
  await at.answer(3, reply({}, HANDED_IN));
  expect(at.told.at(-1)).toContain('খাতা জমা হয়েছে।');

  // Where that can't be known, what stood there stays.
  void at.exam.submit();
  // The hand-in and the look after it both fail. `#act` swallows the second failure, so `error`
  // stays null and the last thing told is the first one.
  await at.answer(4, new Error('cut'));
  await at.answer(5, new Error('cut'));
  expect([at.exam.error.now, at.told.at(-1)]).toEqual([null, 'ত্রুটি: cut']);
});

test('a load that began before the script was handed in changes nothing any more', async () => {
  const at = sit();
  void at.exam.load();
  await at.answer(0, new Error('x'));
  expect(at.exam.error.now).toBe('ত্রুটি: x');
  void at.exam.load();
  void at.exam.submit();
  await at.answer(2, reply({}, { ...PAPER, ...HANDED_IN }));
  expect(at.exam.error.now).toBeNull();
  // The load took turn 2, and the hand-in stored its record as turn 3. An answer of turn 2 is
  // therefore dropped, and the script stays handed in.
  await at.answer(1, reply());
  expect(at.exam.record.now?.handedIn).toBe(true);
  expect(at.told).toHaveLength(1);
  // The record itself doesn't hide the paper; handing in does.
  expect(at.exam.paperHidden.now).toBe(true);
  // The exam goes on for others, and this paper is still given out.
  void at.exam.openPaper(0);
  // Although the look fails, `openPaper` goes on with the record it has. As that is handed in,
  // `paperHidden` goes back to what the record says.
  await at.answer(3, new Error('cut'));
  expect([at.exam.paperHidden.now, at.opened]).toEqual([false, [0]]);
});

test('who opens the question paper gets the one that holds now', async () => {
  const at = sit();
  const open = async (which: number, paper: JsonMap[]) => {
    void at.exam.openPaper(1);
    await at.answer(which, reply({}, { paper }));
  };
  // Index 1 is asked for each time. Of two files it opens 1, of a single one it is cut to 0, and
  // with none left a message takes the place of the viewer.
  await open(0, [{ id: 1 }, { id: 2 }]);
  await open(1, [{ id: 3 }]);
  expect([at.opened, at.exam.record.now?.paper]).toEqual([[1, 0], [{ id: 3 }]]);
  await open(2, []);
  expect([at.opened.length, at.told]).toEqual([2, ['প্রশ্নপত্রটি এখন আর দেওয়া নেই।']]);
});

test('of two loads the newer one counts, whichever answers last', async () => {
  const at = sit();
  void at.exam.load();
  void at.exam.load();
  await at.answer(1, reply({ title: 'new' }));
  // The older load answers last and is dropped, as its turn 1 is below the answered 2.
  await at.answer(0, reply({ title: 'old' }));
  expect(at.exam.record.now?.event.title).toBe('new');
  void at.exam.load();
  // The page has been left, so even the newest reply is not stored.
  at.stage.shown = false;
  await at.answer(2, reply({ title: 'late' }));
  expect(at.exam.record.now?.event.title).toBe('new');
});

// Each row holds the event, what lies beside it, and the fields to expect; `toMatchObject` ignores
// the others. A `can_upload` of null is not a no, one unreadable time voids both, and a page
// without an id is dropped.
test.each([
  [{}, {}, { canUpload: true, handedIn: false }],
  [{ closed: true }, {}, { canUpload: false, handedIn: false }],
  [{}, { submission: { can_upload: null } }, { canUpload: true, handedIn: false }],
  [{}, HANDED_IN, { canUpload: false, handedIn: true, pagesCount: 2 }],
  [{ server_now: '2025-01-01T00:00:05Z' }, {}, { ahead: 5000 }],
  [{ ends_at: '2025-01-01', upload_deadline: 'soon' }, {}, { times: null }],
  [
    {},
    { general_max_pages: '12', general_pages: [{ id: 3 }, {}] },
    { generalMaxPages: 12, generalPages: [{ id: 3 }] },
  ],
])('a record with %j and %j', (event, more, read) => {
  const now = Date.parse('2025-01-01T00:00:00Z');
  expect(readWrittenRecord(reply(event, more), now)).toMatchObject(read);
});

test('a clock that is set in the middle changes nothing', () => {
  vi.useFakeTimers();
  const { ahead } = readWrittenRecord(reply({ server_now: '2025-01-01T00:00:00Z' }));
  // The wall clock goes back 20 minutes and then one minute passes. Only that minute may show, so
  // the backend's time reads 00:01:00.
  vi.setSystemTime(Date.now() - 20 * 60_000);
  vi.advanceTimersByTime(60_000);
  expect(new Date(steadyNow() + ahead).toISOString()).toBe('2025-01-01T00:01:00.000Z');
  vi.useRealTimers();
});
