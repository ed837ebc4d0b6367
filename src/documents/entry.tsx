import { ChevronRight } from 'lucide-react';
import type { ReactNode } from 'react';
import { Icon } from '../kit/look/icon';
import { Column, Row } from '../kit/look/layout';
import { CardTitle, PressableCard } from '../kit/look/pressable_card';
import { Text } from '../kit/look/text';

/** One thing of the library among others: what it is, its name, and what there is to know of it. */
export function Entry(props: {
  icon: ReactNode;
  title: string;
  titleLines: 1 | 2;
  /** One line. */
  note?: string;
  children?: ReactNode;
  /** In place of the arrow at the end. */
  end?: ReactNode;
  onPress: () => unknown;
}) {
  const { note, end } = props;
  return (
    <PressableCard
      onPress={props.onPress}
      padding={[12, 14]}
      background="surface"
      border="hairline"
      radius={14}
    >
      <Row gap={12}>
        {props.icon}
        <Column grow gap={4}>
          <Text weight={600} height={1.45} lines={props.titleLines}>
            <CardTitle>{props.title}</CardTitle>
          </Text>
          {note && (
            <Text note lines={1}>
              {note}
            </Text>
          )}
          {props.children}
        </Column>
        {end ?? <Icon of={ChevronRight} size={20} color="muted" />}
      </Row>
    </PressableCard>
  );
}
