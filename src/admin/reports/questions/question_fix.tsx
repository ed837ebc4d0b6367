import { asFlag, asList, asMap, asText, type JsonMap, type RecordMap } from '../../../util/parse';
import { isRefused } from '../../../util/sure_request';
import { QuestionEditScreen } from '../../pages';
import { draftOf } from '../../questions/question/question_record';
import type { View } from '../view';
import { offerRegrade } from './regrade';

/** The id of the option that counts as right, or nothing. */
const correctOf = (options: unknown): string =>
  asText(
    asList(options)
      .map(asMap)
      .find(({ is_correct }) => asFlag(is_correct))?.id,
  );

/** What was saved, and what became of it. */
interface Saving {
  sent: JsonMap;
  saved: Promise<JsonMap>;
}

/**
 * Opens the editor for a question that somebody complained about. Where another answer counts as right
 * afterwards, it offers to mark the papers again. The promise ends with all of it.
 */
export async function openQuestionFix(view: View, question: RecordMap): Promise<void> {
  const before = correctOf(question.options);
  const savings: Saving[] = [];
  const result = await view.page.push<JsonMap>(
    <QuestionEditScreen
      question={question}
      onSend={(sent, saved) => savings.push({ sent, saved })}
    />,
  );
  if (asFlag(result?._deleted)) return;
  const { saved, isUnheard } = result
    ? { saved: result, isUnheard: false }
    : await endOf(savings, draftOf(question).correct);
  const after = correctOf(saved?.options);
  const isOther = after !== '' && after !== before;
  if ((isOther || isUnheard) && view.isShown()) {
    await offerRegrade(view, question.id, isOther);
  }
}

/**
 * For who left the editor without an answer: a question that was saved all the same, or whether nobody
 * knows if another option than `correct` counts by now.
 */
async function endOf(savings: readonly Saving[], correct: number) {
  const ends = await Promise.allSettled(savings.map(({ saved }) => saved));
  const saved = ends.findLast((end) => end.status === 'fulfilled')?.value;
  const isUnheard = ends.some(
    (end, at) =>
      end.status === 'rejected' && !isRefused(end.reason) && savings[at]!.sent.correct !== correct,
  );
  return { saved, isUnheard };
}
