/*
 * Plays lost connections against SureQuestion, to show what a second form does after a first one
 * gave up without an answer.
 */
import { expect, test } from 'vitest';
import { writtenDeskCalls } from '../../../api/desks/written_calls';
import { scripted } from '../../../api/scripted';
import { WrittenSetup } from '../written_setup';
import { newQuestion, SureQuestion } from './sure_question';

const LOST = { failed: 'connectionError' } as const;
const told = (...prompts: string[]) => ({
  json: { questions: prompts.map((prompt, id) => ({ id, prompt, marks: 5 })) },
});
const question = (prompt: string) => ({ prompt, marks: 5 });

/** A form that was given up after a question of which nobody has heard, though it stands there. */
async function givenUp(...answers: Parameters<typeof scripted>) {
  // The first save uses up both lost answers, so the given ones are left for the second form.
  const { api, sent } = scripted(LOST, LOST, ...answers);
  const setup = new WrittenSetup(7, () => {}, writtenDeskCalls(api));
  setup.record = told().json;
  // Both forms share this one request, as two dialogs of an exam do, but each SureQuestion has its
  // own form identity.
  const adding = newQuestion(setup);
  await expect(new SureQuestion(setup.calls, adding).save(question('ক'))).rejects.toThrow();
  // Emptied in place, so that the tests see just the second form's requests.
  sent.length = 0;
  return { next: new SureQuestion(setup.calls, adding), sent };
}

test('the next form adds another question, and never writes over the one before', async () => {
  const { next, sent } = await givenUp(told('ক'), { json: {} });
  await next.save(question('খ'));
  expect(sent).toEqual([
    'GET /admin/written/7',
    'POST /admin/written/7/questions {"prompt":"খ","marks":5}',
  ]);
});

test('the same question once more is looked for first', async () => {
  const { next, sent } = await givenUp(told('ক'));
  await next.save(question('ক'));
  expect(sent).toEqual(['GET /admin/written/7']);
});
