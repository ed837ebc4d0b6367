/*
 * Draws one question as a card with its number, its stem and its right answer. Pressing the card
 * and pressing the red button lead to separate callbacks; the row itself changes nothing.
 */
import { CircleCheck, CircleMinus, SquarePen } from 'lucide-react';
import { IconButton } from '../../../kit/look/button';
import { Icon } from '../../../kit/look/icon';
import { Column, Row } from '../../../kit/look/layout';
import { CardTitle, PressableCard } from '../../../kit/look/pressable_card';
import { RichLine } from '../../../question_text/rich_text';
import { bn } from '../../../util/digits';
import { asFlag, asList, asMap, asText, type RecordMap } from '../../../util/parse';

interface Props {
  question: RecordMap;
  /**
   * Returns a promise that is handed on to the button, covering the confirmation as well as the
   * request.
   */
  onEdit: () => void;
  /** Takes it out of the exam. */
  onDetach: () => Promise<void>;
}

/** A question of the exam with its right answer. A tap mends it. */
export function EditQuestionRow({ question, onEdit, onDetach }: Props) {
  // Takes the first option marked as correct; further marked ones are not shown. With no options
  // or none marked this is undefined, and the answer line shows a dash, as it does for an option
  // with blank text.
  const right = asList(question.options)
    .map(asMap)
    .find(({ is_correct }) => asFlag(is_correct));
  // The number shown is the question's own index in Bengali digits, not its place in the list:
  // index 3 gives "৩)".
  return (
    <PressableCard
      onPress={onEdit}
      background="surface"
      border="hairline"
      radius={12}
      padding={[10, 6, 10, 14]}
      data-key={`question-${question.id}`}
    >
      <Row gap={8}>
        <Column grow gap={4}>
          <CardTitle>
            <RichLine
              weight={600}
              lines={2}
              text={`${bn(asText(question.index))}) ${asText(question.stem)}`}
            />
          </CardTitle>
          <Row gap={6}>
            <Icon of={CircleCheck} size={16} color="teal" />
            <RichLine
              grow
              size={13.5}
              weight={600}
              color="teal"
              lines={1}
              text={asText(right?.text) || '—'}
            />
          </Row>
        </Column>
        <Icon of={SquarePen} size={18} color="muted" />
        <IconButton
          icon={<CircleMinus size={20} />}
          label="এই পরীক্ষা থেকে সরাও"
          color="red"
          onPress={onDetach}
        />
      </Row>
    </PressableCard>
  );
}
