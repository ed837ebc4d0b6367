import type { ReactNode } from 'react';
import { Column } from './layout';
import { Text } from './text';

/** In place of an empty list. */
export function Empty({
  icon,
  action,
  children,
}: {
  icon: ReactNode;
  /** A button that leads to where the list is filled. */
  action?: ReactNode;
  children: ReactNode;
}) {
  return (
    <Column align="center" justify="center" gap={10} padding={32} minHeight={240}>
      <Text color="muted" inline>
        {icon}
      </Text>
      <Text align="center" color="muted">
        {children}
      </Text>
      {action}
    </Column>
  );
}
