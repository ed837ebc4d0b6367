import './icon_square.css';
import type { LucideIcon } from 'lucide-react';
import { type Colour, tone } from './box';

/** What a tile or a row is about: its icon on a light tint of its colour. */
export const IconSquare = ({ icon: Icon, color }: { icon: LucideIcon; color: Colour }) => (
  <span className="k-icon-square" style={tone(color)}>
    <Icon size={20} />
  </span>
);
