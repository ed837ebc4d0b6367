import { asFlag, type JsonMap, type RecordMap } from '../../../util/parse';
import { isRefused } from '../../../util/sure_request';
import { QuestionEditScreen } from '../../pages';
import type { Saving } from '../../questions/question/question_form';
import { questionReader } from '../../questions/question/question_reader';
import type { QueueHost } from '../queue_host';
import { offerRegrade } from './regrade';

/** Whether another option counts as right after a save; "unheard" where nobody knows. */
export type RightAnswer = 'other' | 'same' | 'unheard';

/**
 * Opens the editor for a question that somebody complained about; `listed` asks for the questions of the
 * queue that it stands in. After each save it offers to mark papers again where they have other marks
 * than they should, also by an earlier save. The promise ends with all of it.
 */
export async function openQuestionFix(
  host: QueueHost,
  question: RecordMap,
  listed: () => Promise<unknown>,
): Promise<void> {
  const savings: Saving[] = [];
  const read = questionReader(question, listed);
  const result = await host.page.push<JsonMap>(
    <QuestionEditScreen
      question={question}
      read={read}
      onSave={(saving) => savings.push(saving)}
    />,
  );
  if (asFlag(result?._deleted)) return;
  const { answer, saved } = await endOf(savings);
  if (answer && host.isShown()) await offerRegrade(host, { id: question.id, saved, read }, answer);
}

/** No answer where nothing was saved. Who leaves the editor before the end of a save hears of it here. */
async function endOf(
  savings: readonly Saving[],
): Promise<{ answer?: RightAnswer; saved?: JsonMap }> {
  const ends = await Promise.allSettled(savings.map(({ saved }) => saved));
  const isOther = savings.some((saving) => saving.isOther);
  const saved = ends.findLast((end) => end.status === 'fulfilled')?.value;
  if (saved) return { answer: isOther ? 'other' : 'same', saved };
  const isUnheard = ends.some(
    (end, at) => end.status === 'rejected' && !isRefused(end.reason) && savings[at]!.isOther,
  );
  return isUnheard ? { answer: 'unheard' } : {};
}
