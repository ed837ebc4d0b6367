/*
 * Runs WordRun against a scripted backend and checks both its state and the requests that were
 * sent. Each test lists the answers in the order in which the run will use them, so an extra or a
 * left-out request shifts all that follow. The cases cover editing rows, refused marks, a stop
 * halfway and answers that get lost.
 */
import { expect, test } from 'vitest';
import { writtenDeskCalls } from '../../../../api/desks/written_calls';
import { scripted } from '../../../../api/scripted';
import { WrittenSetup } from '../../written_setup';
import { WordRun } from './word_run';

const POST = 'POST /admin/written/7/questions';
const draft = (text: string, marks: number | null = null) => ({ text, marks });
/**
 * The exam's list of questions as the backend would tell it. Ids are places in the list, so the
 * old question has 0 and the first new one 1.
 */
const told = (...prompts: string[]) => ({
  json: { questions: prompts.map((prompt, id) => ({ id, prompt, marks: 10 })) },
});
const LOST = { failed: 'connectionError' } as const;
const OK = { json: {} };

/** A run of these questions into an exam that has one already, with what its backend answers from then on. */
function runOf(drafts: ReturnType<typeof draft>[], ...answers: Parameters<typeof scripted>) {
  const { api, sent } = scripted(...answers);
  const setup = new WrittenSetup(7, () => {}, writtenDeskCalls(api));
  // What the exam held before the run; a question in a later list beyond these must have come from
  // the run.
  setup.record = told('পুরনো').json;
  return { run: new WordRun(setup, drafts), sent };
}
const textsOf = (run: WordRun) => run.state.now.rows.map(({ text }) => text);

test('rows are merged and taken out by their own keys; marks go up only where there are none', async () => {
  const { run } = runOf([draft('ক'), draft('খ', 2.5), draft('গ', 5), draft('ঘ', 1)]);
  // The first row has no marks and takes 2.5 from the second. The next merge finds 2.5 there, so
  // the 5 is dropped.
  run.mergeUp(1);
  run.mergeUp(2);
  run.remove(3);
  expect(run.state.now.rows).toEqual([{ key: 0, text: 'ক\nখ\nগ', marks: '2.5' }]);
  // Nothing stands above the first row, so this changes nothing.
  run.mergeUp(0);
  expect(textsOf(run)).toHaveLength(1);
});

test('marks that can’t be hold back all of them', async () => {
  const { run, sent } = runOf([draft('ক', 3), draft('খ')]);
  // Missing, too low and too high. The first question has valid marks of its own, yet it is not
  // sent either.
  for (const usual of ['', '0.4', '২০১']) {
    run.setUsual(usual);
    expect(await run.save()).toBe(false);
    expect(run.state.now).toMatchObject({ error: expect.stringContaining('০.৫'), sending: null });
  }
  expect(sent).toEqual([]);
});

test('a run that stops leaves what has not gone, and goes on there', async () => {
  const drafts = ['ক', 'খ', 'গ', 'ঘ'].map((text) => draft(text));
  const no = { status: 409, json: { message: 'এখন নয়।' } };
  // Two are added, the third is refused, and the last two answers serve the second save.
  const { run, sent } = runOf(drafts, OK, OK, no, OK, OK);
  expect(await run.save()).toBe(false);
  expect(run.state.now).toMatchObject({
    added: 2,
    sending: null,
    error: '2 টি প্রশ্ন যোগ হয়েছে, তারপর থেমে গেছে: এখন নয়। আবার চাপলে বাকিগুলো যাবে।',
  });
  expect(textsOf(run)).toEqual(['গ', 'ঘ']);
  expect(await run.save()).toBe(true);
  expect(run.state.now.added).toBe(4);
  expect(sent.at(-1)).toBe(`${POST} {"prompt":"ঘ","marks":10,"max_pages":4}`);
});

test('what has arrived without an answer is not sent again, also where two read alike', async () => {
  const same = [draft('ক'), draft('ক')];
  // The second answer is lost, but the list then shows both, so two posts are enough.
  const { run, sent } = runOf(same, OK, LOST, told('পুরনো', 'ক', 'ক'));
  expect(await run.save()).toBe(true);
  expect(sent.filter((line) => line.startsWith(POST))).toHaveLength(2);

  // The second has not arrived; and nobody hears of it, until the line is back.
  const again = runOf(same, OK, LOST, told('পুরনো', 'ক'), told('পুরনো', 'ক'), OK);
  expect(await again.run.save()).toBe(false);
  expect(await again.run.save()).toBe(true);
  // One new question in the list accounts for the first draft only, so the second is posted again:
  // three in all.
  expect(again.sent.filter((line) => line.startsWith(POST))).toHaveLength(3);
});

test('one that was mended after its answer was lost is changed, not added again', async () => {
  const { run, sent } = runOf([draft('ক'), draft('খ')], LOST, LOST, told('পুরনো', 'ক'), OK);
  expect(await run.save()).toBe(false);
  // The first text did arrive, as the later list shows, so the merged text must replace question
  // 1.
  run.mergeUp(1);
  expect(await run.save()).toBe(true);
  expect(sent.at(-1)).toBe(
    'PUT /admin/written/questions/1 {"prompt":"ক\\nখ","marks":10,"max_pages":4}',
  );
});
