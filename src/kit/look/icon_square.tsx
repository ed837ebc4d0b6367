import './icon_square.css';
import type { LucideIcon } from 'lucide-react';
import type { CSSProperties } from 'react';
import { type Colour, inkColour } from './box';

/** What a tile or a row is about: its icon on a light tint of its colour. */
export const IconSquare = ({ icon: Icon, color }: { icon: LucideIcon; color: Colour }) => (
  <span className="k-icon-square" style={{ '--square': inkColour(color) } as CSSProperties}>
    <Icon size={20} />
  </span>
);
