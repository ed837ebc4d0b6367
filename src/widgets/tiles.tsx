import './tiles.css';
import type { LucideIcon } from 'lucide-react';
import type { ReactNode } from 'react';
import { IconSquare } from '../kit/look/icon_square';
import { bn } from '../util/digits';

/** Ways on, as many beside each other as there is room for. */
export const Tiles = ({ children }: { children: ReactNode }) => (
  <div className="tiles">{children}</div>
);

interface TileProps {
  icon: LucideIcon;
  label: string;
  /** How many things are there. */
  count?: number | null;
  onPress: () => unknown;
}

export function Tile({ icon, label, count, onPress }: TileProps) {
  return (
    <button type="button" className="tile" onClick={() => void onPress()}>
      <IconSquare icon={icon} color="primary" />
      <span>
        {label}
        {count != null && <small>{`${bn(count)}টি`}</small>}
      </span>
    </button>
  );
}
