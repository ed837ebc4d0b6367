import type { ReactNode } from 'react';
import { Column } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';

/** A group of rules under its name. */
export const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <Column gap={8} padding={[4, 0, 0, 0]}>
    <Text heading={3}>{title}</Text>
    {children}
  </Column>
);
