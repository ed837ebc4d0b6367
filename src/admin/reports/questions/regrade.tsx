import { ReportsDeskApi } from '../../../api/desks/reports_calls';
import { showSnack } from '../../../kit/layers/messenger';
import { bn } from '../../../util/digits';
import { Refusal } from '../../../util/failure';
import { asInt, type JsonMap } from '../../../util/parse';
import type { QuestionReader } from '../../questions/question/question_reader';
import { rightAnswer } from '../../questions/question/question_record';
import type { QueueHost } from '../queue_host';
import type { RightAnswer } from './question_fix';
import { type RegradeEnd, RegradeFailed, RegradeQuestion } from './regrade_dialogs';

const countOf = (reply: JsonMap, name: string): number => asInt(reply[name]) ?? 0;

interface Mended {
  id: number;
  /** The question as the save has answered it; undefined where that answer was lost. */
  saved?: JsonMap;
  read: QuestionReader;
}

/**
 * Counts the papers whose marks change by the right answer as it is now, and has them marked again if the
 * person agrees. If they decline, they are asked again after the next save. Where the right answer may have
 * changed, a failed count stays in sight until it is tried again or given up.
 */
export async function offerRegrade(
  host: QueueHost,
  { id, saved, read }: Mended,
  answer: RightAnswer,
): Promise<void> {
  const { page, isShown } = host;
  const readRight = async () => {
    const question = await read();
    if (!question) throw new Refusal('প্রশ্নটি আর নেই।');
    return rightAnswer(question);
  };
  /** The right answer as the person has read it. */
  let right = saved && rightAnswer(saved);
  let isNews = false;
  const count = async () => {
    right ??= await readRight();
    return ReportsDeskApi.adminRegradeQuestion(id);
  };
  const countAgain = (why: unknown) =>
    isShown()
      ? page.dialog<JsonMap>((close) => <RegradeFailed why={why} count={count} close={close} />, {
          dismissible: 'back',
        })
      : undefined;
  /**
   * Marks the papers again, unless the right answer has changed since the person read it: then they are
   * counted anew.
   */
  const apply = async (): Promise<RegradeEnd> => {
    const now = await readRight();
    if (now === right) {
      return { reply: await ReportsDeskApi.adminRegradeQuestion(id, { apply: true }) };
    }
    right = now;
    isNews = true;
    return { counted: await count() };
  };

  let isAwaited = answer === 'other';
  let counted = await count().catch(answer === 'same' ? () => undefined : countAgain);
  while (counted && isShown()) {
    const known = { counted, right: right ?? '', isNews };
    if (countOf(counted, 'changed') === 0) {
      if (isAwaited) tellOfNone(countOf(counted, 'papers'));
      return;
    }
    const end = await page.dialog<RegradeEnd>(
      (close) => <RegradeQuestion {...known} apply={apply} close={close} />,
      { dismissible: 'back' },
    );
    if (!end || !isShown()) return;
    if ('reply' in end) {
      showSnack(`${bn(countOf(end.reply, 'changed'))} টি খাতার নম্বর ঠিক করা হয়েছে ✓`);
      return;
    }
    isAwaited = true;
    counted = 'counted' in end ? end.counted : await countAgain(end.failure);
  }
}

const tellOfNone = (papers: number) =>
  showSnack(
    papers > 0
      ? `${bn(papers)} টি খাতা দেখা হলো — কারো নম্বর বদলাচ্ছে না।`
      : 'এই প্রশ্নে জমা পড়া কোনো খাতা নেই — শুধু প্রশ্নব্যাংকই বদলাল।',
  );
