import type { LucideIcon } from 'lucide-react';
import type { ReactNode } from 'react';
import { Icon } from '../../kit/look/icon';
import { Box, Divider, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';

interface Props {
  icon: LucideIcon;
  title: string;
  /** Draws a line to the end of the row, for a heading above a group of tiles. */
  ruled?: boolean;
  /** At the end of its row. */
  children?: ReactNode;
}

/** The heading above one part of a desk. The heading inside a card is `CardHead`. */
export const SectionHead = ({ icon, title, ruled, children }: Props) => (
  <Row gap={8}>
    <Icon of={icon} size={18} color="brand" />
    <Box grow={!ruled}>
      <Text heading={2}>{title}</Text>
    </Box>
    {ruled && (
      <Box grow>
        <Divider />
      </Box>
    )}
    {children}
  </Row>
);
