import { QuestionsDeskApi } from '../../../api/desks/questions_calls';
import type { JsonMap } from '../../../util/parse';
import { isSameValue } from '../../../util/same';
import { newRow, SureRequest } from '../../../util/sure_request';
import { cutText } from '../../../util/text';
import { draftOf } from '../question/question_record';

/** What is typed for one question, each option apart: only what was sent is emptied afterwards. */
export const emptyQuestion = () => ({ stem: '', a: '', b: '', c: '', d: '', explanation: '' });

export type TypedQuestion = ReturnType<typeof emptyQuestion>;

/** The options, in the order of their letters. */
export const OPTIONS = ['a', 'b', 'c', 'd'] as const;

export interface NewQuestion extends JsonMap {
  stem: string;
  options: readonly string[];
}

/** As much of a question as finds it again. Longer ones don't fit into an address. */
const SEARCHED = 60;

/**
 * Adds one question after another to the bank. Where an answer is lost, the bank tells by the
 * question's text whether it has arrived.
 */
export function questionCreation() {
  let stem = '';
  const look = async () => {
    const search = cutText(stem.split('\n', 1)[0]!, SEARCHED);
    const filter = { subjectId: null, topicId: null, search, difficulty: null, tag: null };
    return (await QuestionsDeskApi.adminQuestions(filter, 1)).data;
  };
  const creation = new SureRequest(
    (question: NewQuestion) => QuestionsDeskApi.adminSingleQuestion(question),
    newRow<NewQuestion>(look, (row, sent) => {
      const known = draftOf(row);
      return isSameValue(known.stem, sent.stem) && isSameValue(known.options, sent.options);
    }),
  );
  return (question: NewQuestion) => {
    stem = question.stem;
    return creation.send(question);
  };
}
