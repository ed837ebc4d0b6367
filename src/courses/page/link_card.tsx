/*
 * Draws a card whose whole surface is one press target: an icon, a title, an optional line below
 * and an arrow at the end. Callers choose the colours and what a press does.
 */
import { ChevronRight } from 'lucide-react';
import type { ReactNode } from 'react';
import type { Color } from '../../kit/look/box';
import { Pressable } from '../../kit/look/button';
import { Icon } from '../../kit/look/icon';
import { Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';

/** A card that leads on: what it is about, and a line below. */
export function LinkCard(props: {
  icon: ReactNode;
  title: string;
  /**
   * An empty string hides the line just as undefined does; the package offer relies on this when
   * there is no saving to tell.
   */
  note?: string;
  noteColor?: Color;
  /**
   * Left out, this and the border fall back to the neutral surface and hairline.
   */
  background?: Color;
  border?: Color;
  onPress: () => unknown;
  'data-key'?: string;
}) {
  return (
    <Pressable
      data-key={props['data-key']}
      onPress={props.onPress}
      padding={[12, 14]}
      background={props.background ?? 'surface'}
      border={props.border ?? 'hairline'}
      radius={14}
    >
      <Row gap={12}>
        {props.icon}
        <Column grow gap={2}>
          <Text weight={700} height={1.5}>
            {props.title}
          </Text>
          {props.note && (
            <Text size={13.5} color={props.noteColor ?? 'muted'} height={1.5}>
              {props.note}
            </Text>
          )}
        </Column>
        <Icon of={ChevronRight} size={20} color="muted" />
      </Row>
    </Pressable>
  );
}
