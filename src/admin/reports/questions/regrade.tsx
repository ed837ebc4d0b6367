import { ReportsDeskApi } from '../../../api/desks/reports_calls';
import { showSnack } from '../../../kit/layers/messenger';
import { bn } from '../../../util/digits';
import { asInt, type JsonMap } from '../../../util/parse';
import type { View } from '../view';
import type { RightAnswer } from './question_fix';
import { type RegradeEnd, RegradeFailed, RegradeQuestion } from './regrade_dialogs';

const countOf = (reply: JsonMap, name: string): number => asInt(reply[name]) ?? 0;

/**
 * Counts which papers get other marks by the answer that counts as right now, and has them marked again
 * once the person agrees. Who was told so and declined is asked again after the next save. Where the
 * answer may have changed, a failure stays in sight until the next count or until they give up.
 */
export async function offerRegrade(
  view: View,
  questionId: number,
  answer: RightAnswer,
): Promise<void> {
  const { page, isShown } = view;
  const count = () => ReportsDeskApi.adminRegradeQuestion(questionId);
  const countAgain = (why: unknown) =>
    isShown()
      ? page.dialog<JsonMap>((close) => <RegradeFailed why={why} count={count} close={close} />, {
          dismissible: 'back',
        })
      : undefined;

  let isAwaited = answer === 'other';
  let counted = await count().catch(answer === 'same' ? () => undefined : countAgain);
  while (counted && isShown()) {
    const known = counted;
    if (countOf(known, 'changed') === 0) {
      if (isAwaited) tellOfNone(countOf(known, 'papers'));
      return;
    }
    const apply = () => ReportsDeskApi.adminRegradeQuestion(questionId, { apply: true });
    const end = await page.dialog<RegradeEnd>(
      (close) => <RegradeQuestion counted={known} apply={apply} close={close} />,
      { dismissible: 'back' },
    );
    if (!end || !isShown()) return;
    if ('reply' in end) {
      showSnack(`${bn(countOf(end.reply, 'changed'))} টি খাতার নম্বর ঠিক করা হয়েছে ✓`);
      return;
    }
    isAwaited = true;
    counted = await countAgain(end.failure);
  }
}

const tellOfNone = (papers: number) =>
  showSnack(
    papers > 0
      ? `${bn(papers)} টি খাতা দেখা হলো — কারো নম্বর বদলাচ্ছে না।`
      : 'এই প্রশ্নে জমা পড়া কোনো খাতা নেই — শুধু প্রশ্নব্যাংকই বদলাল।',
  );
