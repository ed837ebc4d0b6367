import './icon_square.css';
import type { LucideIcon } from 'lucide-react';
import { type Color, tone } from './box';

interface Props {
  icon: LucideIcon;
  color: Color;
  /** At the head of a card, instead of in a row. */
  large?: boolean;
}

/** What a tile, a row or a card is about: its icon on a light tint of its color. */
export const IconSquare = ({ icon: Icon, color, large }: Props) => (
  <span className="k-icon-square" data-large={large || undefined} style={tone(color)}>
    <Icon size={large ? 24 : 20} />
  </span>
);
