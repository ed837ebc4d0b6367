import { QuestionsDeskApi } from '../../../api/desks/questions_calls';
import type { JsonMap } from '../../../util/parse';
import { isSameValue } from '../../../util/same';
import { newRow, SureRequest } from '../../../util/sure_request';
import { searchBank } from '../question/question_reader';
import { draftOf } from '../question/question_record';

/**
 * The fields of one question. Each option is a field of its own, so that only those are emptied that haven't
 * changed since they were sent.
 */
export const emptyQuestion = () => ({ stem: '', a: '', b: '', c: '', d: '', explanation: '' });

export type TypedQuestion = ReturnType<typeof emptyQuestion>;

/** The options, in the order of their letters. */
export const OPTIONS = ['a', 'b', 'c', 'd'] as const;

export interface NewQuestion extends JsonMap {
  stem: string;
  options: readonly string[];
}

/**
 * Adds one question after another to the bank. Where an answer is lost, the bank tells by the
 * question's text whether it has arrived.
 */
export function questionCreation() {
  let stem = '';
  const creation = new SureRequest(
    (question: NewQuestion) => QuestionsDeskApi.adminSingleQuestion(question),
    newRow<NewQuestion>(
      async () => (await searchBank(stem)).data,
      (row, sent) => {
        const known = draftOf(row);
        return isSameValue(known.stem, sent.stem) && isSameValue(known.options, sent.options);
      },
    ),
  );
  return (question: NewQuestion) => {
    stem = question.stem;
    return creation.send(question);
  };
}
