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

/** Whether another option counts as right after a save; "unheard" where nobody knows. */
export type RightAnswer = 'other' | 'same' | 'unheard';

/**
 * Opens the editor for a question that somebody complained about. After each save it offers to mark
 * papers again where they have other marks than they should, also by an earlier save. The promise ends
 * with all of it.
 */
export async function openQuestionFix(view: View, question: RecordMap): Promise<void> {
  const savings: Saving[] = [];
  const result = await view.page.push<JsonMap>(
    <QuestionEditScreen
      question={question}
      onSend={(sent, saved) => savings.push({ sent, saved })}
    />,
  );
  if (asFlag(result?._deleted)) return;
  const answer = await answerAfter(savings, question);
  if (answer !== null && view.isShown()) await offerRegrade(view, question.id, answer);
}

/** Null where nothing was saved. Who leaves the editor before the end of a save hears of it here. */
async function answerAfter(
  savings: readonly Saving[],
  question: RecordMap,
): Promise<RightAnswer | null> {
  const ends = await Promise.allSettled(savings.map(({ saved }) => saved));
  const saved = ends.findLast((end) => end.status === 'fulfilled')?.value;
  if (saved) {
    const now = correctOf(saved.options);
    return now !== '' && now !== correctOf(question.options) ? 'other' : 'same';
  }
  const { correct } = draftOf(question);
  const isUnheard = ends.some(
    (end, at) =>
      end.status === 'rejected' && !isRefused(end.reason) && savings[at]!.sent.correct !== correct,
  );
  return isUnheard ? 'unheard' : null;
}
