import { expect, test } from 'vitest';
import { writtenDeskCalls } from '../../api/desks/written_calls';
import { scripted } from '../../api/scripted';
import type { JsonMap } from '../../util/parse';
import { PanelSetup } from './panel_setup';

const question = { id: 1, prompt: 'ক', marks: 5 };
const record = (mode: string, questions: JsonMap[] = [question]) => ({
  event: { mode },
  questions,
});

/** A panel on the screen, whose backend answers these one after the other, the first to its load. */
async function panel(...answers: Parameters<typeof scripted>) {
  const { api, sent } = scripted(...answers);
  const setup = new PanelSetup(7, writtenDeskCalls(api));
  const heard: string[] = [];
  const leave = setup.enter({
    hasMcq: () => true,
    changed: () => void heard.push('changed'),
    recorded: () => void heard.push('recorded'),
  });
  await setup.load();
  sent.length = 0;
  return { setup, sent, heard, leave, said: () => setup.message.now?.text };
}

test('the written part goes on with the first question, and only that is said', async () => {
  const off = { json: record('MCQ') };
  const { setup, sent, said } = await panel(off, off, off, { json: record('MIXED') });
  await setup.questionSaved(true);
  expect(sent).toEqual(['GET /admin/written/7', 'PUT /admin/written/7 {"mode":"MIXED"}']);
  expect(said()).toMatch(/^প্রশ্নটি যোগ হয়েছে। লিখিত অংশ চালু হয়েছে/);
  await setup.added('২ টি');
  expect(said()).toBe('২ টি');
});

test('nothing was added, so nothing is switched on', async () => {
  const { setup, sent, said } = await panel({ json: record('MCQ', []) });
  await setup.added('0 টি প্রশ্ন যোগ হয়েছে।');
  expect([sent, said()]).toEqual([[], '0 টি প্রশ্ন যোগ হয়েছে।']);
});

test('a switch that fails still tells what was added; one whose answer is lost has worked', async () => {
  const off = { json: record('MCQ') };
  const lost = { failed: 'connectionError' } as const;
  const failed = await panel(off, off, lost, off);
  await failed.setup.added('ক');
  expect(failed.setup.message.now).toMatchObject({ isError: true });
  expect(failed.said()).toMatch(/^ক কিন্তু লিখিত অংশ চালু করা যায়নি/);

  const worked = await panel(off, off, lost, { json: record('MIXED') });
  await worked.setup.turnOn();
  expect(worked.said()).toMatch(/^লিখিত অংশ চালু হয়েছে/);
});

test('an older record never replaces a newer one, and nobody hears of what comes later', async () => {
  const { setup, heard, leave } = await panel({ json: record('MCQ') });
  const old = setup.load();
  setup.take(record('WRITTEN'));
  await old;
  expect(setup.record.now).toEqual(record('WRITTEN'));
  leave();
  heard.length = 0;
  expect(setup.take(record('MCQ'))).toBe(false);
  expect(heard).toEqual([]);
});

test('the host hears of a rule that is changed here, and not of a look at the same record', async () => {
  const written = { json: record('WRITTEN') };
  const { setup, heard } = await panel(written, written, written, { json: record('MIXED') });
  heard.length = 0;
  await setup.load();
  expect(heard).toEqual(['recorded']);
  await setup.changeRules({ mode: 'MIXED' });
  expect(heard).toEqual(['recorded', 'recorded', 'changed']);
});
