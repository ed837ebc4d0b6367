/*
 * Carries out the steps around editing and deleting a question: ask on the page, act, then bring
 * the setup up to date. A deletion goes on only after a yes, and a failed one is reported and ends
 * there.
 */
import { confirm } from '../../../kit/layers/dialog';
import type { PageRoute } from '../../../kit/page/navigator';
import { errorMessage } from '../../../util/failure';
import type { JsonMap, RecordMap } from '../../../util/parse';
import { questionsIn } from '../setup_record';
import type { WrittenSetup } from '../written_setup';
import { QuestionDialog } from './question_dialog';
import { SureQuestion } from './sure_question';

/** Asks for a new question, or changes the one it is given. */
export async function editQuestion(
  page: PageRoute,
  setup: WrittenSetup,
  question?: RecordMap,
): Promise<void> {
  const { save } = new SureQuestion(setup, question?.id);
  let wasSent = false;
  // The flag is set before the wait, so a save that fails counts as sent too.
  const trySave = async (body: JsonMap) => {
    wasSent = true;
    await save(body);
  };
  const isSaved = await page.dialog<true>(() => (
    <QuestionDialog question={question} onSave={trySave} />
  ));
  if (isSaved) await setup.questionSaved(!question);
  // It may have arrived all the same, or another administrator has changed something.
  else if (wasSent) await setup.load();
}

export async function deleteQuestion(
  page: PageRoute,
  setup: WrittenSetup,
  id: number,
): Promise<void> {
  const sure = await confirm(page, {
    title: 'প্রশ্নটি মুছবেন?',
    text: 'নম্বর দেওয়া শুরু হয়ে গেলে মোছা যাবে না।',
    no: 'না',
    yes: 'মুছুন',
    danger: true,
  });
  if (!sure) return;
  // True for an empty list as well, and no matter who deleted the question.
  const isGone = (now: JsonMap) => questionsIn(now).every((question) => question.id !== id);
  try {
    await setup.surely(() => setup.calls.adminWrittenDeleteQuestion(id), isGone);
  } catch (failure) {
    setup.say(errorMessage(failure), true);
    return;
  }
  // The success remark waits for the fresh record; if loading throws, it isn't shown.
  setup.changed();
  await setup.load();
  setup.remark('প্রশ্নটি মোছা হয়েছে।');
}
