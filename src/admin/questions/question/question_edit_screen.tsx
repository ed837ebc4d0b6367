/*
 * Shows one question as a form and sends its changes or its deletion. What is typed goes through
 * `set` into the draft of `useQuestionForm`. Saving checks that draft here and hands it to
 * `form.save`, which compares it with the newest question before anything is sent. Deletion runs
 * beside the form, so each of the two blocks the other's button: `isDeleting` that for saving,
 * `Sending` that for deleting.
 */
import { Save, Trash2 } from 'lucide-react';
import { useContext, useState } from 'react';
import { QuestionsDeskApi } from '../../../api/desks/questions_calls';
import { Form } from '../../../kit/fields/form';
import { RadioGroup, RadioRow } from '../../../kit/fields/radio';
import { Select } from '../../../kit/fields/select';
import { confirm } from '../../../kit/layers/dialog';
import { showSnack } from '../../../kit/layers/messenger';
import { IconButton, Sending } from '../../../kit/look/button';
import { Box, Column, ResponsiveCenter, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { Page } from '../../../kit/page/page';
import { usePage } from '../../../kit/page/page_context';
import { useUnsaved } from '../../../kit/page/unsaved';
import { Refusal } from '../../../util/failure';
import { asId, asText, type RecordMap } from '../../../util/parse';
import { surelyDelete } from '../../../util/surely';
import { RecordFailure } from '../../shared/record_failure';
import { SaveButton } from '../../shared/save_button';
import { ExplanationEditor } from '../../shared/writing/explanation_editor';
import { MathField } from '../../shared/writing/math_field';
import { TopicPicker } from '../topics/topic_picker';
import { type Saving, useQuestionForm } from './question_form';
import type { QuestionReader } from './question_reader';
import { DIFFICULTIES, difficultyOf, optionLetter, type QuestionDraft } from './question_record';

interface Props {
  /** The question as it stands in the list from which it was opened. */
  question: RecordMap;
  read: QuestionReader;
  /** Called with each save that begins: whoever leaves the page before its end still learns how it went. */
  onSave?: (saving: Saving) => void;
}

/**
 * Changes or deletes one question, in every exam that has it. Closes with the saved question, with `_deleted`
 * where it was deleted, or with nothing.
 */
export function QuestionEditScreen({ question, read, onSave }: Props) {
  const page = usePage();
  const form = useQuestionForm(question, read);
  // Where the form has no record, the question from the list stands in, so that the topic picker
  // has a subject and a topic to begin with.
  const { draft, set, record = question } = form;
  useUnsaved(form.isChanged);

  const save = async () => {
    // The second argument of a refusal is the `data-key` of the field that it is about.
    if (!draft.stem.trim()) throw new Refusal('প্রশ্ন লিখুন', 'stem');
    // Blanks count as empty, because `updateBody` trims the texts before they are sent. Places
    // count from 0: the options "a", " " and "c" give 1, and the refusal names `option-1`, the key
    // of the second field.
    const empty = draft.options.findIndex((option) => !option.trim());
    if (empty >= 0) throw new Refusal('সব অপশন পূরণ করুন', `option-${empty}`);
    const saving = form.save();
    // Handed over before the wait, as the page may be gone when the save ends. `isOther` begins as
    // false and is set on this same object once the newest question has been compared, so it has
    // to be read from the object after `saved` has resolved, not copied now.
    onSave?.(saving);
    const saved = await saving.saved;
    // After the page was left, the outcome reaches others through `onSave` alone.
    if (!page.shown) return;
    showSnack('প্রশ্ন সংরক্ষণ হয়েছে ✓');
    // What was typed during the save is not part of `saved`. Closing would lose it, so the page
    // stays open for another save.
    if (!form.isTyped()) page.close(saved);
  };

  const [isDeleting, setDeleting] = useState(false);
  // Works with the id alone, so a draft that couldn't be saved doesn't stand in the way.
  const remove = async () => {
    const sure = await confirm(page, {
      title: 'প্রশ্ন মুছে ফেলবেন?',
      text: 'এই প্রশ্ন প্রশ্নব্যাংক ও যেসব পরীক্ষায় আছে সব জায়গা থেকে মুছে যাবে।',
      no: 'না',
      yes: 'মুছে দিন',
      danger: true,
    });
    if (!sure) return;
    // Set only after the confirmation: a "no" leaves the save button as it was.
    setDeleting(true);
    const isGone = await page.attempt(() =>
      surelyDelete(() => QuestionsDeskApi.adminDeleteQuestion(question.id)),
    );
    // Released whatever the outcome, because after a failed deletion the page stays open with its
    // draft and must be able to save again.
    setDeleting(false);
    if (isGone) page.close({ _deleted: true });
  };

  // Two fields show more than the draft holds. A missing difficulty appears as MEDIUM while the
  // draft keeps null, and a topic that the picker reports without `isPicked` is put down as null.
  // `updateBody` leaves both out, so saving an untouched field doesn't file the question anew or
  // give it a difficulty.
  return (
    <Page dark title={`প্রশ্ন #${question.id} সম্পাদনা`} actions={<DeleteButton onPress={remove} />}>
      <ResponsiveCenter maxWidth={720} padding={16}>
        <Form ofPage onSubmit={save}>
          <RecordFailure of={form} />
          <Column gap={8}>
            <Text size={13} weight={700}>
              প্রশ্ন
            </Text>
            <MathField
              aria-label="প্রশ্ন"
              hint="গণিত $…$ এর ভেতরে, যেমন $X_{i}$"
              lines={[2, Number.POSITIVE_INFINITY]}
              value={draft.stem}
              onChange={set('stem')}
              data-key="stem"
            />
          </Column>
          <OptionFields draft={draft} set={set} />
          <ExplanationEditor
            label="ব্যাখ্যা (ঐচ্ছিক)"
            minLines={3}
            value={draft.explanation}
            onChange={set('explanation')}
          />
          <Select
            small
            label="মান"
            choices={DIFFICULTIES}
            value={difficultyOf(draft.difficulty)}
            onChange={set('difficulty')}
          />
          <TopicPicker
            dense
            initialTopicId={asId(record.topic_id)}
            initialSubject={asText(record.subject)}
            initialTopic={asText(record.topic)}
            onChanged={(topic, isPicked) => set('topic')(isPicked ? topic : null)}
          />
          <SaveButton icon={<Save size={20} />} disabled={isDeleting} />
          <Text size={11} color="muted" align="center">
            বদল যেসব পরীক্ষায় এই প্রশ্ন আছে সব জায়গায় প্রতিফলিত হবে।
          </Text>
        </Form>
      </ResponsiveCenter>
    </Page>
  );
}

interface OptionFieldsProps {
  draft: QuestionDraft;
  /**
   * Makes the handler for one field: that of `correct` takes a place, that of `options` the whole
   * list of texts.
   */
  set: <K extends keyof QuestionDraft>(key: K) => (value: QuestionDraft[K]) => void;
}

/**
 * Edits the texts and the choice of the right one. `correct` is a place and not an id, so the list
 * must keep its order and length while it is edited. `with` copies the list: typing "x" at place 1
 * of "a", "b", "c" hands on "a", "x", "c" and leaves the draft's own list unchanged.
 */
function OptionFields({ draft: { options, correct }, set }: OptionFieldsProps) {
  return (
    <Column gap={8}>
      <Row justify="between" gap={8}>
        <Text size={13} weight={700}>
          অপশন — সঠিকটা বাছুন
        </Text>
        <Text size={12} weight={700} color="teal" whole>
          সঠিক: {optionLetter(correct)}
        </Text>
      </Row>
      <RadioGroup label="সঠিক অপশন" gap={8} value={correct} onChange={set('correct')}>
        {options.map((option, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: options stay in their places
          <Row key={place} gap={8} align="start">
            <RadioRow
              value={place}
              aria-label={`${optionLetter(place)} সঠিক`}
              trailing={
                <Box width={16}>
                  <Text size={15} weight={800} align="center">
                    {optionLetter(place)}
                  </Text>
                </Box>
              }
            />
            <Box grow>
              <MathField
                small
                fill={place === correct ? 'teal-wash' : undefined}
                aria-label={`অপশন ${optionLetter(place)}`}
                lines={[1, 2]}
                value={option}
                onChange={(text) => set('options')(options.with(place, text))}
                data-key={`option-${place}`}
              />
            </Box>
          </Row>
        ))}
      </RadioGroup>
    </Column>
  );
}

/** The button that deletes the question, disabled while it is being saved. */
const DeleteButton = ({ onPress }: { onPress: () => Promise<void> }) => (
  <IconButton
    icon={<Trash2 size={22} />}
    label="মুছে দিন"
    disabled={useContext(Sending) === 'running'}
    onPress={onPress}
  />
);
