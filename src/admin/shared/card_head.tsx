import type { LucideIcon } from 'lucide-react';
import type { ReactNode } from 'react';
import type { Color } from '../../kit/look/box';
import { Icon } from '../../kit/look/icon';
import { Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';

interface Props {
  icon: LucideIcon;
  color: Color;
  title: string;
  /** For a card among many on one page. */
  small?: boolean;
  /** What stands at the end of the heading's line. */
  children?: ReactNode;
}

/** What a card of a desk is about. */
export const CardHead = ({ icon, color, title, small, children }: Props) => (
  <Row gap={8}>
    <Icon of={icon} size={small ? 18 : 20} color={color} />
    <Text heading={small ? 3 : 2} level={2} grow>
      {title}
    </Text>
    {children}
  </Row>
);
