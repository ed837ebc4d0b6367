/*
 * Runs the dialogs that add many questions, from opening to the message about the result.
 * `askMany` gives the dialog a function for sending, takes over the record it closes with and
 * answers the number added; the two exported functions choose the dialog and word the message.
 */
import type { ReactNode } from 'react';
import type { PageRoute } from '../../../kit/page/navigator';
import { asText, type JsonMap } from '../../../util/parse';
import { paperIn } from '../setup_record';
import { SureAddition } from '../sure_addition';
import type { WrittenSetup } from '../written_setup';
import { findMany, type SendMany } from './many_questions';
import { ManyQuestionsDialog } from './many_questions_dialog';
import { SlotsDialog } from './slots_dialog';

/** Answers how many came, or null where nobody asked for any. */
async function askMany(
  page: PageRoute,
  setup: WrittenSetup,
  dialog: (send: SendMany) => ReactNode,
): Promise<string | null> {
  // Made once for each dialog and not for each request, so a second try after a failure goes
  // through the same addition.
  const addition = new SureAddition<JsonMap>(setup, {
    list: 'questions',
    send: (body) => setup.calls.adminWrittenBulkQuestions(setup.examId, body),
    find: findMany,
  });
  // Set before the request goes out, so it also holds for a request that failed or whose answer
  // was lost.
  let wasSent = false;
  const send = async (body: JsonMap) => {
    wasSent = true;
    const added = await addition.send(body);
    // Without a reply, the record that was found stands in for it, and the rows recognised as
    // one's own are counted: two rows give `added: 2`.
    return added.reply ?? { ...added.record, added: added.rows.length };
  };
  const record = await page.dialog<JsonMap>(() => dialog(send));
  // A record that the setup does not take counts as no result, so no success is announced.
  if (record) return setup.take(record) ? asText(record.added) || '0' : null;
  // The dialog was closed without a result, but a request may still have added something, so the
  // record is loaded again.
  if (wasSent) await setup.load();
  return null;
}

/** Adds many questions at once. */
export async function addMany(page: PageRoute, setup: WrittenSetup): Promise<void> {
  const hasPaper = paperIn(setup.record.now).length > 0;
  const count = await askMany(page, setup, (send) => (
    <ManyQuestionsDialog hasPaper={hasPaper} send={send} />
  ));
  if (count !== null) await setup.added(`${count} টি প্রশ্ন যোগ হয়েছে।`);
}

/** Asks how many questions a paper has. `before` is what else went wrong, and stays in sight. */
export async function addSlots(
  page: PageRoute,
  setup: WrittenSetup,
  before: string,
): Promise<void> {
  const count = await askMany(page, setup, (send) => <SlotsDialog send={send} />);
  if (count === null) return;
  const text = `${count} টি প্রশ্নের উত্তরের ঘর তৈরি হয়েছে।`;
  // An earlier failure is put in front of the success, and the flag then marks the whole message.
  // With an empty `before` it is false.
  await setup.added(before ? `${before} ${text}` : text, before !== '');
}
