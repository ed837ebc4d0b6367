import { ChevronRight, Folder } from 'lucide-react';
import type { ReactNode } from 'react';
import type { Color } from '../../kit/look/box';
import { Pressable } from '../../kit/look/button';
import { Icon } from '../../kit/look/icon';
import { IconSquare } from '../../kit/look/icon_square';
import { Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';

interface Props {
  title: string;
  /** How far its scripts are. */
  note: string;
  color: Color;
  /** How many are left, at the end of the row. */
  children: ReactNode;
  onOpen: () => unknown;
}

/** A course with written exams, to be opened. */
export const ScriptCourseCard = ({ title, note, color, children, onOpen }: Props) => (
  <Pressable background="surface" border="hairline" radius={14} padding={14} onPress={onOpen}>
    <Row gap={12}>
      <IconSquare icon={Folder} color={color} />
      <Column grow gap={2}>
        <Text size={15} weight={700}>
          {title}
        </Text>
        <Text note>{note}</Text>
      </Column>
      {children}
      <Icon of={ChevronRight} size={20} color="muted" />
    </Row>
  </Pressable>
);
