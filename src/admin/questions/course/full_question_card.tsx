/*
 * Shows a question with its whole stem, all options, the explanation and its pills, for reading
 * and checking without opening it. The card keeps no state: a press calls `onToggle` and the
 * pencil calls `onEdit`. The loosely typed record is turned into texts and lists up front, with
 * words standing in for a missing subject or topic, and `OptionRow` draws each option.
 */
import './full_question_card.css';
import { CircleCheck, Pencil, Square, SquareCheckBig } from 'lucide-react';
import { IconButton } from '../../../kit/look/button';
import { Icon } from '../../../kit/look/icon';
import { Box, Column, Row } from '../../../kit/look/layout';
import { Pill } from '../../../kit/look/pill';
import { CardTitle, PressableCard } from '../../../kit/look/pressable_card';
import { Text } from '../../../kit/look/text';
import { RichBody, RichLine } from '../../../question_text/rich_text';
import { bn } from '../../../util/digits';
import { asFlag, asList, asMap, asText, type JsonMap, type RecordMap } from '../../../util/parse';
import { difficultyLabel, optionLetter } from '../question/question_record';

interface Props {
  question: RecordMap;
  isSelected: boolean;
  onToggle: () => void;
  /**
   * In the course screen this promise lasts until the editor is closed again.
   */
  onEdit: () => Promise<unknown>;
}

/** A question with all that belongs to it. A press anywhere selects it. */
export function FullQuestionCard({ question, isSelected, onToggle, onEdit }: Props) {
  // `index` is the number shown before the question and comes with the record; it isn't worked out
  // from the place in the list.
  const { id, index, stem, difficulty } = question;
  const options = asList(question.options).map(asMap);
  // Trimmed so that an explanation of nothing but spaces counts as none and its box is left out.
  const explanation = asText(question.explanation).trim();
  // `||` rather than `??`, so that an empty text gets the substitute as well. A question with
  // neither subject nor topic reads 'বিষয় নেই › অধ্যায় নেই'.
  const subject = asText(question.subject) || 'বিষয় নেই';
  const topic = asText(question.topic) || 'অধ্যায় নেই';
  return (
    <PressableCard
      onPress={onToggle}
      padding={12}
      radius={12}
      background={isSelected ? 'teal-wash' : 'surface'}
      border={isSelected ? 'brand' : 'hairline'}
    >
      <Column gap={10}>
        <Row gap={8} margin={[-6, -10, -6, 0]}>
          <CardTitle label={`প্রশ্ন #${id}`} pressed={isSelected}>
            <Icon of={isSelected ? SquareCheckBig : Square} size={20} color="primary" />
          </CardTitle>
          <Text weight={700}>{bn(index)}.</Text>
          <Text mono size={13} color="muted" grow>{`#${id}`}</Text>
          <IconButton icon={<Pencil size={18} />} label="প্রশ্ন সম্পাদনা" onPress={onEdit} />
        </Row>
        <RichLine text={asText(stem)} weight={600} />
        {options.map((option, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: options stay in their places
          <OptionRow key={place} place={place} option={option} />
        ))}
        {explanation && (
          <Box background="gold-wash" radius={8} padding={[8, 10]}>
            <RichBody text={`**ব্যাখ্যা:** ${explanation}`} size={13.5} height={1.65} />
          </Box>
        )}
        <Row gap={6} wrap>
          <Pill color="brand">{`${subject} › ${topic}`}</Pill>
          <Pill color="amber">{difficultyLabel(difficulty)}</Pill>
          {asList(question.exams).map((exam, at) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: two exams may have the same name
            <Pill key={at}>{asText(asMap(exam).title)}</Pill>
          ))}
        </Row>
      </Column>
    </PressableCard>
  );
}

/**
 * Judges its option by itself, so if several are marked correct, each of them is highlighted.
 * `place` counts from 0 and yields the letter.
 */
function OptionRow({ place, option }: { place: number; option: JsonMap }) {
  // Becomes undefined instead of false for `data-correct`, because React leaves out an undefined
  // attribute but writes false as the text "false", which a CSS selector for the attribute's
  // presence would match.
  const isCorrect = asFlag(option.is_correct);
  return (
    <Row gap={10} align="start">
      <span className="option-letter" data-correct={isCorrect || undefined}>
        {optionLetter(place)}
      </span>
      <RichLine
        text={asText(option.text)}
        weight={isCorrect ? 700 : undefined}
        color={isCorrect ? 'teal' : undefined}
        grow
      />
      {isCorrect && <Icon of={CircleCheck} size={18} color="teal" />}
    </Row>
  );
}
