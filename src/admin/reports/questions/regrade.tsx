import { ReportsDeskApi } from '../../../api/desks/reports_calls';
import { showSnack } from '../../../kit/layers/messenger';
import { bn } from '../../../util/digits';
import { asInt, type JsonMap } from '../../../util/parse';
import type { View } from '../view';
import { type RegradeEnd, RegradeFailed, RegradeQuestion } from './regrade_dialogs';

const countOf = (reply: JsonMap, name: string): number => asInt(reply[name]) ?? 0;

/**
 * Counts which papers get other marks now that another answer counts as right, and has them marked again
 * once the person agrees. A failure stays in sight until the next count or until they give up: nothing
 * else would ever put these marks right. `isSaved` is false where nobody knows whether the question has
 * changed at all.
 */
export async function offerRegrade(view: View, questionId: number, isSaved = true): Promise<void> {
  const { page, isShown } = view;
  const count = () => ReportsDeskApi.adminRegradeQuestion(questionId);
  const countAgain = (why: unknown) =>
    isShown()
      ? page.dialog<JsonMap>((close) => <RegradeFailed why={why} count={count} close={close} />, {
          dismissible: 'back',
        })
      : undefined;

  let counted = await count().catch(countAgain);
  while (counted && isShown()) {
    const known = counted;
    if (countOf(known, 'changed') === 0) return tellOfNone(countOf(known, 'papers'), isSaved);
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
    counted = await countAgain(end.failure);
  }
}

function tellOfNone(papers: number, isSaved: boolean): void {
  if (papers > 0) showSnack(`${bn(papers)} টি খাতা দেখা হলো — কারো নম্বর বদলাচ্ছে না।`);
  else if (isSaved) showSnack('এই প্রশ্নে জমা পড়া কোনো খাতা নেই — শুধু প্রশ্নব্যাংকই বদলাল।');
}
