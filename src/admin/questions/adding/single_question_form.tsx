/*
 * Adds single questions to the bank, and to an exam if one is named, keeping the form open for the
 * next. The typed texts are one draft, apart from the marked option, the topic and the origin, so
 * that emptying the texts leaves the choices alone. Saving checks the texts, then the topic, sends
 * the question through questionCreation, and only then reports, empties the fields and moves the
 * focus.
 */
import './option_mark.css';
import { Plus } from 'lucide-react';
import { useId, useRef, useState } from 'react';
import type { TextFieldHandle } from '../../../kit/fields/field_handle';
import { Form } from '../../../kit/fields/form';
import { useDraft } from '../../../kit/fields/use_draft';
import { showSnack } from '../../../kit/layers/messenger';
import { Button } from '../../../kit/look/button';
import { Box, Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { usePage } from '../../../kit/page/page_context';
import { useUnsaved } from '../../../kit/page/unsaved';
import { Refusal } from '../../../util/failure';
import { asInt, asText } from '../../../util/parse';
import { ExplanationEditor } from '../../shared/writing/explanation_editor';
import { MathField } from '../../shared/writing/math_field';
import { optionLetter } from '../question/question_record';
import type { TopicSelection } from '../topics/taxonomy';
import { TopicPicker } from '../topics/topic_picker';
import { noOrigin, OriginFields, originBody } from './origin_fields';
import { emptyQuestion, OPTIONS, questionCreation, type TypedQuestion } from './single_question';
import { TrackChips } from './track_chips';

interface Props {
  /** An exam that the questions are added to, besides the bank. */
  examEventId?: number;
  /** Called after every question that was added. */
  onDone?: () => void;
}

/** Adds one question after another. Topic, difficulty and source stay for the next one. */
export function SingleQuestionForm({ examEventId, onDone }: Props) {
  const page = usePage();
  const stemField = useRef<TextFieldHandle>(null);
  const [typed, set, reset] = useDraft(emptyQuestion);
  // The place of the right option in OPTIONS, counted from 0; a fresh form marks the first.
  const [correct, setCorrect] = useState(0);
  const [topic, setTopic] = useState<TopicSelection | null>(null);
  const [origin, setOrigin] = useDraft(noOrigin);
  // Made once and kept, because questionCreation remembers the stem it sent last and uses it to
  // search the bank after a lost answer.
  const [add] = useState(questionCreation);
  // Only typed text holds the person back from leaving. A chosen topic, difficulty or source alone
  // doesn't.
  useUnsaved(Object.values(typed).some((text) => text.trim()));

  const save = async () => {
    // Remembered before the request, since the focus may move while the answer is awaited. It is
    // compared again after the fields are emptied.
    const pressed = document.activeElement;
    const options = OPTIONS.map((name) => typed[name].trim());
    const stem = typed.stem.trim();
    // Searches in the order of the screen, so the first gap is the one named: with the stem filled
    // and both b and d blank, this gives b. The name goes into the Refusal and equals the data-key
    // of the field, so the two must stay alike. Spaces alone count as empty.
    const empty = (['stem', ...OPTIONS] as const).find((name) => !typed[name].trim());
    if (empty) throw new Refusal('প্রশ্ন ও ৪টি অপশন পূরণ করুন', empty);
    if (!topic) throw new Refusal('বিষয় ও অধ্যায় বাছুন (নতুন হলে ➕ দিয়ে যোগ করুন)');
    // The texts go trimmed, and options keeps the order of OPTIONS, which is what gives correct
    // its meaning. Without an exam exam_event_id is undefined.
    const { reply } = await add({
      stem,
      options,
      correct,
      explanation: typed.explanation.trim(),
      topic_id: topic.topicId,
      ...originBody(origin),
      exam_event_id: examEventId,
    });
    // The reply may be absent, hence the optional access. It then counts as not attached, and the
    // general words are shown instead of a message from the backend.
    const isAttached = (asInt(reply?.attached) ?? 0) >= 1;
    const told = asText(reply?.message) || 'যোগ হয়েছে';
    // The snack is left out if the page is no longer shown, but the lines after it run all the
    // same.
    if (page.shown) showSnack(isAttached ? 'প্রশ্ন যোগ ও পরীক্ষায় বসানো হয়েছে' : told);
    // Given the texts as they stood at the press. A field that was changed while the request ran
    // keeps its new text.
    reset(typed);
    // The next question begins at the top, unless the person has moved to another field meanwhile.
    if (document.activeElement === pressed) stemField.current?.focus();
    // Reached only after a successful add, since a refusal or a failed request leaves save
    // earlier.
    onDone?.();
  };

  return (
    <Form onSubmit={save}>
      <Text heading={2}>একক প্রশ্ন যোগ</Text>
      <MathField
        ref={stemField}
        label="প্রশ্ন"
        hint="গণিত $…$ এর ভেতরে, যেমন $X_{i}$"
        lines={[2, Number.POSITIVE_INFINITY]}
        value={typed.stem}
        onChange={set('stem')}
        data-key="stem"
      />
      <Options typed={typed} set={set} correct={correct} onPick={setCorrect} />
      <ExplanationEditor
        label="ব্যাখ্যা (ঐচ্ছিক)"
        minLines={3}
        value={typed.explanation}
        onChange={set('explanation')}
      />
      <TopicPicker onChanged={setTopic} />
      <OriginFields origin={origin} set={setOrigin} sourceLabel="বিগত পরীক্ষা (ঐচ্ছিক)" />
      <TrackChips selected={origin.trackIds} onChanged={setOrigin('trackIds')} />
      <Button submit icon={<Plus size={20} />}>
        প্রশ্ন যোগ করুন
      </Button>
    </Form>
  );
}

/**
 * The setter is narrowed to the four option names, so the options can't write to the stem or the
 * explanation.
 */
interface OptionsProps {
  typed: TypedQuestion;
  set: (name: (typeof OPTIONS)[number]) => (text: string) => void;
  correct: number;
  onPick: (place: number) => void;
}

function Options({ typed, set, correct, onPick }: OptionsProps) {
  // Radio buttons with the same name exclude one another. An id of its own for each instance keeps
  // the marks of two such forms on one page apart.
  const group = useId();
  return (
    <Column gap={10}>
      {OPTIONS.map((name, place) => {
        const letter = optionLetter(place);
        // The mark follows the place, not the text: with correct at 2 it stands at c, and stays
        // there while the options are rewritten.
        const isCorrect = place === correct;
        return (
          <Row key={name} gap={10} align="start">
            <input
              type="radio"
              className="option-mark"
              name={group}
              data-letter={letter}
              aria-label={`${letter} সঠিক`}
              checked={isCorrect}
              onChange={() => onPick(place)}
            />
            <Box grow>
              <MathField
                label={`অপশন ${letter}${isCorrect ? ' (সঠিক)' : ''}`}
                lines={[1, Number.POSITIVE_INFINITY]}
                value={typed[name]}
                onChange={set(name)}
                data-key={name}
              />
            </Box>
          </Row>
        );
      })}
      <Text note>সবুজ বৃত্তে ট্যাপ করে সঠিক উত্তর বেছে নিন।</Text>
    </Column>
  );
}
