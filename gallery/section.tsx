/*
 * Frames one part of the gallery as a card, with its title as a second-level heading above the
 * content.
 */
import type { ReactNode } from 'react';
import { Card } from '../src/kit/look/layout';
import { Text } from '../src/kit/look/text';

export function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <Card gap={12}>
      <Text heading={2}>{title}</Text>
      {children}
    </Card>
  );
}
