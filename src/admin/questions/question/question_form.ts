import { useRef } from 'react';
import { QuestionsDeskApi } from '../../../api/desks/questions_calls';
import { useRecordForm } from '../../../kit/fields/use_record_form';
import { Refusal } from '../../../util/failure';
import type { JsonMap, RecordMap } from '../../../util/parse';
import { isSameThing } from '../../../util/same';
import type { QuestionReader } from './question_reader';
import {
  draftOf,
  optionLetter,
  type QuestionDraft,
  rightPlace,
  updateBody,
} from './question_record';

/** A save on its way. */
export interface Saving {
  saved: Promise<JsonMap>;
  /** Another option counts as right by it. */
  isOther: boolean;
}

/** The options and which of them is right, as they are sent. */
const answerIn = (draft: QuestionDraft) => ({
  options: updateBody(draft).options,
  correct: draft.correct,
});

/** The fields of a question, which is read anew when they are saved. */
export function useQuestionForm(question: RecordMap, read: QuestionReader) {
  const { form, ...rest } = useRecordForm({
    known: question,
    read,
    draftOf,
    together: [['options', 'correct']],
  });
  /** Also what was typed while the rest was being saved. */
  const isTyped = () => Object.keys(form.state.now.typed).length > 0;
  const isAnswerTyped = () => form.state.now.typed.options !== undefined;
  /** How the options stood under what was typed of them, and whatever else this person knows of. */
  const known = useRef<unknown[]>([]);
  const set =
    <K extends keyof QuestionDraft>(name: K) =>
    (value: QuestionDraft[K]) => {
      if (!isAnswerTyped()) known.current = [answerIn(draftOf(form.state.now.record))];
      rest.set(name)(value);
    };

  /** Who mends a word of an option must not put back the right answer that somebody else has corrected. */
  const refuseUnseen = (draft: QuestionDraft, newest: JsonMap | undefined) => {
    const now = answerIn(draftOf(newest));
    known.current.push(answerIn(draft));
    if (!isAnswerTyped() || known.current.some((one) => isSameThing(one, now))) return;
    known.current.push(now);
    throw new Refusal(
      `এর মধ্যে অন্য কেউ অপশন বা সঠিক উত্তর বদলেছেন — এখন সঠিক: ${optionLetter(now.correct)}। আপনারটাই রাখতে চাইলে আবার সংরক্ষণ করুন।`,
    );
  };
  const save = (): Saving => {
    const saving: Saving = {
      isOther: false,
      saved: rest.save(async (draft, newest) => {
        refuseUnseen(draft, newest);
        saving.isOther = draft.correct !== rightPlace(newest ?? question);
        return QuestionsDeskApi.adminUpdateQuestion(question.id, updateBody(draft));
      }),
    };
    return saving;
  };
  return { ...rest, form, set, save, isTyped };
}
