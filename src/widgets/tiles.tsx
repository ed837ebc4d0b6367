import './tiles.css';
import type { LucideIcon } from 'lucide-react';
import type { ReactNode } from 'react';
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

export function Tile({ icon: Icon, label, count, onPress }: TileProps) {
  return (
    <button type="button" className="tile" onClick={() => void onPress()}>
      <span>
        <Icon size={20} />
      </span>
      <span>
        {label}
        {count != null && <small>{`${bn(count)}টি`}</small>}
      </span>
    </button>
  );
}
