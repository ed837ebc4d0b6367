import { asFlag, type JsonMap, type RecordMap } from '../../../util/parse';
import { isRefused } from '../../../util/sure_request';
import { QuestionEditScreen } from '../../pages';
import type { Saving } from '../../questions/question/question_form';
import { questionReader } from '../../questions/question/question_reader';
import type { QueueHost } from '../queue_host';
import { offerRegrade } from './regrade';

/** Whether a save has made another option the right one; "unheard" where its answer was lost. */
export type RightAnswer = 'other' | 'same' | 'unheard';

/**
 * Opens the editor for a question that somebody complained about, and then offers to mark papers again whose
 * marks are wrong by now, be it through an earlier save. `listed` asks for the questions of the queue that it
 * stands in. The promise ends when all of that is done.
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

/**
 * Waits for the editor's saves and tells what they came to, as the editor may be left before they end. There
 * is no `answer` where nothing was saved.
 */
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
