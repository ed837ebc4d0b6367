import './entry_row.css';
import type { LucideIcon } from 'lucide-react';
import type { ReactNode } from 'react';
import type { Color } from '../../kit/look/box';
import { Icon } from '../../kit/look/icon';
import { Column } from '../../kit/look/layout';
import { CardTitle, PressableCard } from '../../kit/look/pressable_card';
import { Text } from '../../kit/look/text';

/** A row for one of many things: its name, some facts about it, and its buttons. */
export const EntryRow = (props: {
  icon: LucideIcon;
  color: Color;
  title: string;
  /**
   * Facts about it, joined by dots. `false` entries are left out, so a caller can write `isHidden &&
   * 'লুকানো'`.
   */
  about: readonly (string | false)[];
  /** Keeps the facts on one line, for long lists. */
  short?: boolean;
  onOpen?: () => unknown;
  children: ReactNode;
  'data-key': string;
}) => (
  <PressableCard
    onPress={props.onOpen}
    padding={[8, 4, 8, 14]}
    radius={12}
    data-key={props['data-key']}
  >
    <div className="entry-row">
      <div className="entry-row-words">
        <Icon of={props.icon} size={22} color={props.color} />
        <Column grow gap={2}>
          <Text weight={600} lines={1}>
            <CardTitle>{props.title}</CardTitle>
          </Text>
          <Text note lines={props.short ? 1 : undefined}>
            {props.about.filter(Boolean).join(' • ')}
          </Text>
        </Column>
      </div>
      <div className="entry-row-buttons">{props.children}</div>
    </div>
  </PressableCard>
);
