import './tiles.css';
import type { LucideIcon } from 'lucide-react';
import { Children, type CSSProperties, type ReactNode } from 'react';
import { usePress } from '../../kit/look/button';
import { IconSquare } from '../../kit/look/icon_square';
import { Pill } from '../../kit/look/pill';
import { bn } from '../../util/digits';

/** Ways on, in rows that are as full as their number allows: none stands alone in half a row. */
export function Tiles({ children }: { children: ReactNode }) {
  const columns = columnsFor(Children.toArray(children).length);
  return (
    <div className="tiles">
      <div style={{ '--columns': columns } as CSSProperties}>{children}</div>
    </div>
  );
}

/** How many stand beside each other where there is room for four. */
function columnsFor(count: number): number {
  if (count <= 4) return count;
  const free = (columns: number) => (columns - (count % columns)) % columns;
  return free(3) < free(4) ? 3 : 4;
}

interface TileProps {
  icon: LucideIcon;
  label: string;
  /** How many things are there. */
  count?: number | null;
  /** How many things are there, in a pill on the icon. */
  badge?: number;
  onPress: () => unknown;
}

export function Tile({ icon, label, count, badge, onPress }: TileProps) {
  const [, press] = usePress(onPress);
  return (
    <button type="button" className="tile" onClick={press}>
      <span className="tile-icon">
        <IconSquare icon={icon} color="primary" />
        {badge !== undefined && (
          <Pill solid color="brand" size={11.5}>
            {bn(badge)}
          </Pill>
        )}
      </span>
      <span>
        {label}
        {count != null && <small>{`${bn(count)}টি`}</small>}
      </span>
    </button>
  );
}
