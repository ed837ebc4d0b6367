/*
 * Draws the explanation of an answer as rich text beside a lightbulb, or nothing where there is
 * none.
 */
import { Lightbulb } from 'lucide-react';
import { Icon } from '../../kit/look/icon';
import { Box, Row } from '../../kit/look/layout';
import { RichBody } from '../../question_text/rich_text';
import { asText } from '../../util/parse';

interface Props {
  text: unknown;
  size?: number;
  height?: number;
}

/** Why the right answer is right, where somebody wrote it down. */
export function Explanation({ text, size = 14, height = 1.4 }: Props) {
  // A null text reads as empty, so a missing explanation and one of mere spaces both end here and
  // leave no empty box.
  if (!asText(text).trim()) return null;
  return (
    <Row gap={8} align="start" padding={[10, 12]} radius={10} background="gold-wash">
      <Icon of={Lightbulb} size={18} color="gold" />
      <Box grow>
        <RichBody text={asText(text)} size={size} height={height} />
      </Box>
    </Row>
  );
}
