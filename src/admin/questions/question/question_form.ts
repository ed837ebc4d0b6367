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

/** A save that has begun. */
export interface Saving {
  saved: Promise<JsonMap>;
  /** Whether the save makes another option the right one. */
  isOther: boolean;
}

/** The options and which of them is right, as they are sent. */
const answerIn = (draft: QuestionDraft) => ({
  options: updateBody(draft).options,
  correct: draft.correct,
});

/** The form of a question. The newest question is read before each save. */
export function useQuestionForm(question: RecordMap, read: QuestionReader) {
  const { form, ...rest } = useRecordForm({
    known: question,
    read,
    draftOf,
    together: [['options', 'correct']],
  });
  /** Whether there are changes that haven't been saved, also those made during a save. */
  const isTyped = () => Object.keys(form.state.now.typed).length > 0;
  const isAnswerTyped = () => form.state.now.typed.options !== undefined;
  /**
   * The states of the options that this person has seen: those under their changes, those that they have
   * tried to save, and those that a refusal has named.
   */
  const known = useRef<unknown[]>([]);
  const set =
    <K extends keyof QuestionDraft>(name: K) =>
    (value: QuestionDraft[K]) => {
      if (!isAnswerTyped()) known.current = [answerIn(draftOf(form.state.now.record))];
      rest.set(name)(value);
    };

  /**
   * Refuses to save options that a colleague has changed meanwhile: correcting a word must not bring back a
   * wrong answer. A second press saves them all the same.
   */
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
