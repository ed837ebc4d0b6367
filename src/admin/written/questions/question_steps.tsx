import { confirm } from '../../../kit/layers/dialog';
import type { PageRoute } from '../../../kit/page/navigator';
import { errorMessage } from '../../../util/failure';
import type { JsonMap, RecordMap } from '../../../util/parse';
import { isSameThing } from '../../../util/same';
import { questionsIn } from '../setup_record';
import { SureAddition } from '../sure_addition';
import type { WrittenSetup } from '../written_setup';
import { isAsSent } from './as_sent';
import { QuestionDialog } from './question_dialog';

/** Asks for a new question, or changes the one it is given. */
export async function editQuestion(
  page: PageRoute,
  setup: WrittenSetup,
  question?: RecordMap,
): Promise<void> {
  const { adminWrittenAddQuestion, adminWrittenUpdateQuestion } = setup.calls;
  const addition = new SureAddition<JsonMap>(setup, {
    list: 'questions',
    send: (body) => adminWrittenAddQuestion(setup.examId, body),
    find: (fresh, sent) => fresh.filter((one) => isAsSent(one, sent)).slice(-1),
  });
  const save = async (body: JsonMap) => {
    if (question) return adminWrittenUpdateQuestion(question.id, body);
    const added = await addition.send(body);
    // It had arrived before it was corrected.
    if (!added.reply && !isSameThing(added.sent, body)) {
      await adminWrittenUpdateQuestion(added.rows[0]!.id, body);
    }
    return added;
  };
  const isSaved = await page.dialog<true>(() => (
    <QuestionDialog question={question} onSave={save} />
  ));
  if (isSaved) await setup.questionSaved(!question);
  // Whoever gives up after a lost answer sees what there is now.
  else if (addition.isUnsure) await setup.load();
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
  const isGone = (now: JsonMap) => questionsIn(now).every((question) => question.id !== id);
  try {
    await setup.surely(() => setup.calls.adminWrittenDeleteQuestion(id), isGone);
  } catch (failure) {
    setup.say(errorMessage(failure), true);
    return;
  }
  setup.changed();
  await setup.load();
  setup.remark('প্রশ্নটি মোছা হয়েছে।');
}
