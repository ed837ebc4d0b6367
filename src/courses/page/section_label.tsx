import type { LucideIcon } from 'lucide-react';
import type { Color } from '../../kit/look/box';
import { Icon } from '../../kit/look/icon';
import { Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';

/** The heading of a part of a course's page. */
export const SectionLabel = (props: { icon: LucideIcon; text: string; color: Color }) => (
  <Row gap={8}>
    <Icon of={props.icon} size={19} color={props.color} />
    <Text color={props.color} heading={2}>
      {props.text}
    </Text>
  </Row>
);
