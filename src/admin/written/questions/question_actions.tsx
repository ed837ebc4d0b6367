/*
 * Adds, changes and deletes single questions from the list. Each action asks in a dialog first,
 * does nothing if that is dismissed, and reports the outcome through the setup.
 */
import { confirm } from '../../../kit/layers/dialog';
import type { PageRoute } from '../../../kit/page/navigator';
import { errorMessage } from '../../../util/failure';
import type { JsonMap, RecordMap } from '../../../util/parse';
import { surelyDelete } from '../../../util/surely';
import { questionsIn } from '../setup_record';
import type { WrittenSetup } from '../written_setup';
import { QuestionDialog } from './question_dialog';

/** Asks for a new question, or changes the one it is given. */
export async function editQuestion(
  page: PageRoute,
  setup: WrittenSetup,
  question?: RecordMap,
): Promise<void> {
  const isSaved = await page.dialog<true>(() => (
    <QuestionDialog setup={setup} question={question} />
  ));
  if (!isSaved) return;
  // A change only needs a remark, while a new question has a step of its own in the setup, which
  // is awaited.
  if (question) setup.remark('প্রশ্নটি বদলানো হয়েছে।');
  else await setup.questionAdded();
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
  // Tells from a record whether the deletion has taken effect. It also holds for an empty list, as
  // when the last question was deleted.
  const isGone = (now: JsonMap) => questionsIn(now).every((question) => question.id !== id);
  try {
    await setup.surely(
      `question ${id} out`,
      () => surelyDelete(() => setup.calls.adminWrittenDeleteQuestion(id)),
      isGone,
    );
    setup.remark('প্রশ্নটি মোছা হয়েছে।');
  } catch (failure) {
    // The failure ends here as an error message, so the caller does not get it as a rejection.
    setup.say(errorMessage(failure), true);
  }
}
