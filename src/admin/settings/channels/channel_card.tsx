import type { ComponentProps, ReactNode } from 'react';
import { Spinner } from '../../../kit/look/button';
import { Card, Column } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import type { JsonMap } from '../../../util/parse';
import { CardHead } from '../../shared/card_head';
import { RecordFailure } from '../../shared/record_failure';

interface Props extends Omit<ComponentProps<typeof CardHead>, 'children' | 'small'> {
  of: ComponentProps<typeof RecordFailure>['of'] & { record: JsonMap | undefined };
  /** The tags and the text about the channel's state. They are shown once that is known. */
  tags: (record: JsonMap) => ReactNode;
  about: (record: JsonMap) => ReactNode;
  children: ReactNode;
}

/** One way in which the service writes to people. */
export function ChannelCard({ of, tags, about, children, ...head }: Props) {
  const { record, failure } = of;
  return (
    <Card gap={14}>
      <CardHead {...head}>{record && tags(record)}</CardHead>
      {!record && !failure ? (
        <Column align="center" justify="center" minHeight={240}>
          <Spinner color="primary" />
        </Column>
      ) : (
        <>
          <RecordFailure of={of} />
          {record && about(record)}
          {children}
        </>
      )}
    </Card>
  );
}

/** The text of a channel's card below its head. */
export const About = ({ children, isBad }: { children: string; isBad?: boolean }) => (
  <Text size={13.5} height={1.6} color={isBad ? 'error' : 'muted'}>
    {children}
  </Text>
);
