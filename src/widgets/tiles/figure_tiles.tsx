/*
 * Lays the figures of a report out as tiles: one component is the frame, the other draws a single
 * figure with its icon in one color.
 */
import './figure_tiles.css';
import type { LucideIcon } from 'lucide-react';
import type { ReactNode } from 'react';
import { type Colour, tone } from '../../kit/look/box';
import { FitText } from '../../kit/look/fit_text';
import { IconSquare } from '../../kit/look/icon_square';

/** Figures of one report, two to four beside each other, or always three. */
export const FigureTiles = (props: {
  /**
   * Left out or false, it sets no attribute at all, so the style sheet can go by its mere
   * presence.
   */
  three?: boolean;
  children: ReactNode;
  'data-key'?: string;
}) => (
  <div className="figure-tiles" data-three={props.three || undefined} data-key={props['data-key']}>
    <div>{props.children}</div>
  </div>
);

interface TileProps {
  icon: LucideIcon;
  label: string;
  /**
   * Shown as it comes, so the caller formats digits and units.
   */
  value: string;
  color: Colour;
}

export const FigureTile = ({ icon, label, value, color }: TileProps) => (
  <div className="figure-tile" style={tone(color)}>
    <IconSquare icon={icon} color={color} />
    <div>
      <FitText size={20}>{value}</FitText>
      <small>{label}</small>
    </div>
  </div>
);
