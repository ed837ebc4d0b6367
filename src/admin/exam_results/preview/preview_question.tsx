/*
 * Shows one question of an exam with its options, explanation and topic, as plain output of the
 * record it gets. `PreviewQuestion` gives each option its letter by its place in the list, and
 * `PreviewOption` decides how a right one stands out. The explanation and the topic are left out
 * when they are empty.
 */
import { CircleCheck } from 'lucide-react';
import { Icon } from '../../../kit/look/icon';
import { Box, Card, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { RichBody, RichLine } from '../../../question_text/rich_text';
import { asFlag, asList, asMap, asText, type JsonMap } from '../../../util/parse';
import { optionLetter } from '../../questions/question/question_record';

/** A question with all that is known of it; each right answer is marked. */
export function PreviewQuestion({ question }: { question: JsonMap }) {
  // An explanation of nothing but spaces gets no box, as the check trims it. The text itself is
  // shown untrimmed, after a heading put in bold with `**`.
  const explanation = asText(question.explanation);
  const topic = asText(question.topic);
  return (
    <Card gap={6} padding={14} data-key={`preview-${asText(question.index)}`}>
      <RichLine text={`${asText(question.index)}) ${asText(question.stem)}`} weight={700} />
      {asList(question.options).map((option, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: options stay in their places
        <PreviewOption key={at} option={asMap(option)} letter={optionLetter(at)} />
      ))}
      {explanation.trim() && (
        <Box padding={[4, 0, 0, 0]}>
          <RichBody text={`**ব্যাখ্যা:** ${explanation}`} size={14} height={1.6} color="muted" />
        </Box>
      )}
      {topic && <Text note>{`• ${topic}`}</Text>}
    </Card>
  );
}

/**
 * Each option is judged by its own flag, so a question can show several right ones or none. For a
 * wrong one, `undefined` leaves weight and colour to `RichLine`.
 */
function PreviewOption({ option, letter }: { option: JsonMap; letter: string }) {
  const isCorrect = asFlag(option.is_correct);
  return (
    <Row gap={6} align="start">
      <Text weight={700} color={isCorrect ? 'teal' : 'muted'} whole>
        {`${letter})`}
      </Text>
      <RichLine
        text={asText(option.text)}
        weight={isCorrect ? 700 : undefined}
        color={isCorrect ? 'teal' : undefined}
        grow
      />
      {isCorrect && (
        <Box padding={[3, 0, 0, 0]}>
          <Icon of={CircleCheck} size={18} color="teal" />
        </Box>
      )}
    </Row>
  );
}
