import type { ReactNode } from 'react';
import { Column } from './layout';
import { Text } from './text';

interface Props {
  icon?: ReactNode;
  /** What there isn't, where more is told about it. */
  title?: string;
  /** A button that leads to where the list is filled. */
  action?: ReactNode;
  /** The list is one of several things on its page, or in a card, and takes no room of its own. */
  small?: boolean;
  children: ReactNode;
}

/** In place of an empty list. */
export const Empty = ({ icon, title, action, small, children }: Props) => (
  <Column
    align="center"
    justify="center"
    gap={10}
    padding={small ? [12, 0] : icon ? 32 : [48, 24]}
    minHeight={icon ? 240 : 0}
  >
    {icon && (
      <Text color="muted" inline>
        {icon}
      </Text>
    )}
    {title && (
      <Text weight={700} align="center">
        {title}
      </Text>
    )}
    <Text align="center" color="muted">
      {children}
    </Text>
    {action}
  </Column>
);
