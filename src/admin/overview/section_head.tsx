/*
 * Draws a heading line: icon, title, a rule in the box that grows to fill the space between, and
 * the tag last. Without a tag, the rule runs to the end.
 */
import type { LucideIcon } from 'lucide-react';
import { Icon } from '../../kit/look/icon';
import { Box, Divider, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';

interface Props {
  icon: LucideIcon;
  title: string;
  /** At the end of its line. */
  tag?: string;
}

/** Above a group of tiles. */
export const SectionHead = ({ icon, title, tag }: Props) => (
  <Row gap={8}>
    <Icon of={icon} size={16} color="brand" />
    <Text weight={700} heading={2}>
      {title}
    </Text>
    <Box grow>
      <Divider />
    </Box>
    {tag && (
      <Text mono size={11} spacing={1.4} color="muted">
        {tag}
      </Text>
    )}
  </Row>
);
