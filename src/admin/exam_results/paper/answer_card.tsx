/*
 * Draws one question of an answered paper. `answerStatus` turns the raw status and time into the
 * label, the colour and the mark for haste, and each option then finds its own icon from its two
 * flags.
 */
import { Circle, CircleCheck, CircleX } from 'lucide-react';
import { Icon } from '../../../kit/look/icon';
import { Box, Card, Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { asFlag, asList, asMap, asText, type JsonMap } from '../../../util/parse';
import { Tag } from '../../shared/tag';
import { answerStatus } from './answer_status';

/** One question with the right answer, the chosen one, and the time that it took. */
export function AnswerCard({ answer }: { answer: JsonMap }) {
  // The one colour serves both the card's border and the tag, so the two agree.
  const { label, color, isFast, time } = answerStatus(answer);
  return (
    <Card gap={8} padding={12} border={color} data-key={`answer-${asText(answer.index)}`}>
      <Row gap={6} align="start">
        <Text weight={700}>{`${asText(answer.index)}.`}</Text>
        <Text weight={600} grow>
          {asText(answer.stem)}
        </Text>
        {isFast && <Tag color="error">দ্রুত</Tag>}
        <Tag color={color}>{label}</Tag>
      </Row>
      <Column gap={4}>
        {asList(answer.options).map((option, at) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: options stay in their places
          <AnswerOption key={at} option={asMap(option)} />
        ))}
      </Column>
      {time && <Text note>{time}</Text>}
    </Card>
  );
}

function AnswerOption({ option }: { option: JsonMap }) {
  const isChosen = asFlag(option.is_chosen);
  // Being right is asked first, so the right option gets the tick whether it was chosen or not. A
  // chosen wrong one gets the cross, the rest an empty circle. The bold text alone tells that a
  // ticked option was also the chosen one.
  const [icon, color] = asFlag(option.is_correct)
    ? ([CircleCheck, 'teal'] as const)
    : isChosen
      ? ([CircleX, 'error'] as const)
      : ([Circle, 'muted'] as const);
  return (
    <Row gap={8} align="start">
      <Box padding={[4, 0, 0, 0]}>
        <Icon of={icon} size={15} color={color} />
      </Box>
      <Text weight={isChosen ? 700 : undefined} grow>
        {asText(option.text)}
      </Text>
    </Row>
  );
}
