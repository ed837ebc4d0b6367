/*
 * Shows one question of the bank in short: its number, two lines of the stem, and pills for the
 * answer, difficulty, subject, topic and tags. `isSelected` has three states that decide the look:
 * undefined shows a pencil, false an empty box and true a ticked one. The card itself doesn't know
 * what a press means; its owner decides that.
 */
import { Pencil, Square, SquareCheckBig } from 'lucide-react';
import { Pressable } from '../../../kit/look/button';
import { Icon } from '../../../kit/look/icon';
import { Column, Row } from '../../../kit/look/layout';
import { Pill } from '../../../kit/look/pill';
import { Text } from '../../../kit/look/text';
import { RichLine } from '../../../question_text/rich_text';
import { asFlag, asList, asMap, asText, type RecordMap } from '../../../util/parse';
import { difficultyLabel, optionLetter } from '../question/question_record';
import { tagLabel } from './tag_label';

interface Props {
  question: RecordMap;
  /** Undefined while questions are opened by a press, not selected. */
  isSelected: boolean | undefined;
  onPress: () => void;
  onLongPress: () => void;
}

/** A question among many: enough of it to know it by. */
export function QuestionBankCard({ question, isSelected, onPress, onLongPress }: Props) {
  const { id, stem, options, difficulty, subject, topic, tags } = question;
  // The place of the first option marked correct, counted from 0. For options marked no, yes, no
  // it is 1, which `optionLetter` turns into the letter shown. If none is marked it is -1, and the
  // answer pill is left out.
  const correct = asList(options).findIndex((option) => asFlag(asMap(option).is_correct));
  return (
    <Pressable
      onPress={onPress}
      onLongPress={onLongPress}
      pressed={isSelected}
      padding={12}
      radius={12}
      background={isSelected ? 'teal-wash' : 'surface'}
      border={isSelected ? 'brand' : 'hairline'}
    >
      <Column gap={8}>
        <Row gap={8} align="start">
          {isSelected !== undefined && (
            <Icon of={isSelected ? SquareCheckBig : Square} size={20} color="primary" />
          )}
          <Text mono size={13} color="muted">{`#${id}`}</Text>
          <RichLine text={asText(stem)} weight={600} lines={2} grow />
          {isSelected === undefined && <Icon of={Pencil} size={16} color="muted" />}
        </Row>
        <Row gap={6} wrap>
          {correct >= 0 && <Pill color="teal">উত্তর: {optionLetter(correct)}</Pill>}
          <Pill color="amber">{difficultyLabel(difficulty)}</Pill>
          {subject != null && <Pill>{asText(subject)}</Pill>}
          {topic != null && <Pill>{asText(topic)}</Pill>}
          {asList(tags).map((tag) => {
            // The label is the pill's key as well. As it holds both mark and value, a 'YEAR' tag
            // and an 'EXAM' tag with the same value still have different keys.
            const label = tagLabel(asMap(tag).kind, asMap(tag).value);
            return (
              <Pill key={label} color="brand">
                {label}
              </Pill>
            );
          })}
        </Row>
      </Column>
    </Pressable>
  );
}
