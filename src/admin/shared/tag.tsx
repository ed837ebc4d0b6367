import type { LucideIcon } from 'lucide-react';
import type { Color } from '../../kit/look/box';
import { Pill } from '../../kit/look/pill';

/** A short word about a row or card, such as its state, kind or role. */
export const Tag = (props: {
  children: string;
  color: Color;
  icon?: LucideIcon;
  'data-key'?: string;
}) => (
  <Pill
    size={12}
    color={props.color}
    icon={props.icon && <props.icon size={13} />}
    data-key={props['data-key']}
  >
    {props.children}
  </Pill>
);
