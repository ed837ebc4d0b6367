/*
 * Draws the stem and below it the options in the order they come, with the right ones set apart by
 * icon, weight and colour.
 */
import { Circle, CircleCheck } from 'lucide-react';
import { Icon } from '../../kit/look/icon';
import { Box, Column, Row } from '../../kit/look/layout';
import { RichLine } from '../../question_text/rich_text';
import { asFlag, asList, asMap, asText, type JsonMap } from '../../util/parse';

/** A question as it is asked, with the answer that counts as right. */
export const MarkedQuestion = ({ question }: { question: JsonMap }) => (
  <Column gap={6}>
    <RichLine text={asText(question.stem)} weight={600} />
    {asList(question.options)
      .map(asMap)
      .map((option, place) => {
        // Read from each option by itself: two flagged options give two ticks, and none gives only
        // empty circles. For the others, weight and colour are left undefined, so that `RichLine`
        // uses its own.
        const isCorrect = asFlag(option.is_correct);
        return (
          // biome-ignore lint/suspicious/noArrayIndexKey: options stay in their places
          <Row key={place} gap={8} align="start">
            <Box padding={[3, 0, 0, 0]}>
              <Icon
                of={isCorrect ? CircleCheck : Circle}
                size={16}
                color={isCorrect ? 'teal' : 'muted'}
              />
            </Box>
            <RichLine
              text={asText(option.text)}
              weight={isCorrect ? 700 : undefined}
              color={isCorrect ? 'teal' : undefined}
              grow
            />
          </Row>
        );
      })}
  </Column>
);
