import { QuestionsDeskApi } from '../../../api/desks/questions_calls';
import { showSnack } from '../../../kit/layers/messenger';
import type { PageRoute } from '../../../kit/page/navigator';
import { asInt, type JsonMap, type RecordMap } from '../../../util/parse';
import { type TransferChoice, TransferSheet } from './transfer_sheet';

interface From {
  /** Exams that the questions may be moved away from. */
  exams: readonly RecordMap[];
  /** The exam whose questions are shown. */
  examId: number | null;
}

/** Asks for an exam and copies or moves these questions there. Answers whether it has worked. */
export async function transferQuestions(
  page: PageRoute,
  questionIds: readonly number[],
  from: From,
): Promise<boolean> {
  const choice = await page.sheet<TransferChoice>(
    (close) => <TransferSheet {...from} count={questionIds.length} close={close} />,
    { maxHeight: 1 },
  );
  if (!choice) return false;
  const { toExamId, isMove, fromExamId } = choice;
  return page.attempt(async () => {
    const reply = await QuestionsDeskApi.adminTransferQuestions({
      questionIds,
      toExamId,
      mode: isMove ? 'move' : 'copy',
      fromExamId: isMove ? fromExamId : null,
    });
    if (page.shown) showSnack(resultOf(reply, isMove));
  });
}

function resultOf(reply: JsonMap, isMove: boolean): string {
  const [attached, skipped, detached] = [reply.attached, reply.skipped, reply.detached].map(
    (count) => asInt(count) ?? 0,
  );
  const done = isMove
    ? `${attached} টি যোগ, ${detached} টি উৎস থেকে সরানো হয়েছে`
    : `${attached} টি কপি হয়েছে`;
  return skipped ? `${done} (আগেই ছিল ${skipped} টি)` : done;
}
