/*
 * Checks when PanelSetup switches the written part on by itself and what it then says. Scripted
 * answers stand in for the backend, and the tests compare the requests sent and the last message.
 */
import { expect, test } from 'vitest';
import { writtenDeskCalls } from '../../api/desks/written_calls';
import { scripted } from '../../api/scripted';
import type { JsonMap } from '../../util/parse';
import { PanelSetup } from './panel_setup';

const question = { id: 1, prompt: 'ক', marks: 5 };
const told = (mode: string, questions: JsonMap[] = [question]) => ({
  json: { event: { mode }, questions },
});
const LOST = { failed: 'connectionError' } as const;

/** The panel of an exam that is only ticked until then, whose backend answers these one after the other. */
function panel(...answers: Parameters<typeof scripted>) {
  const { api, sent } = scripted(...answers);
  const setup = new PanelSetup(7, writtenDeskCalls(api));
  setup.enter();
  setup.record = told('MCQ', []).json;
  // With this set, switching on asks for MIXED and not WRITTEN.
  setup.hasMcq = true;
  return { setup, sent, said: () => setup.message.now?.text };
}

test('the written part goes on with the first question, and only that is said', async () => {
  const { setup, sent, said } = panel(told('MCQ'), told('MIXED'));
  await setup.questionAdded();
  expect(sent).toEqual(['GET /admin/written/7', 'PUT /admin/written/7 {"mode":"MIXED"}']);
  expect(said()).toMatch(/^প্রশ্নটি যোগ হয়েছে। লিখিত অংশ চালু হয়েছে/);
  // Set by hand, as no page loads it here. The record now says the part is on, so the next
  // addition sends nothing and the count stays at 2.
  setup.record = told('MIXED').json;
  await setup.added('২ টি');
  expect([said(), sent.length]).toEqual(['২ টি', 2]);
});

test('nothing was added, so nothing is switched on', async () => {
  const { setup, sent, said } = panel(told('MCQ', []));
  await setup.added('0 টি প্রশ্ন যোগ হয়েছে।');
  expect(sent).toEqual(['GET /admin/written/7']);
  expect(said()).toBe('0 টি প্রশ্ন যোগ হয়েছে।');
});

test('a switch that fails still tells what was added; one whose answer is lost has worked', async () => {
  // The read after the lost answer still says MCQ, so the switch counts as failed.
  const failed = panel(told('MCQ'), LOST, told('MCQ'));
  await failed.setup.added('ক');
  expect(failed.setup.message.now).toMatchObject({ isError: true });
  expect(failed.said()).toMatch(/^ক কিন্তু লিখিত অংশ চালু করা যায়নি/);

  // The same loss, but the exam now reads MIXED, so the switch counts as done.
  const worked = panel(told('MCQ'), LOST, told('MIXED'));
  await worked.setup.turnOn();
  expect(worked.said()).toMatch(/^লিখিত অংশ চালু হয়েছে/);
});
