import './bottom_bar.css';
import type { LucideIcon } from 'lucide-react';

interface BarEntry {
  label: string;
  icon: LucideIcon;
  /** It is the tab that is open. */
  here?: boolean;
  /** Nobody knows yet whether it is to be seen: its room is kept, so that no finger hits another. */
  coming?: boolean;
  onPress: () => void;
}

/** Where a thumb changes between the home's tabs, and finds what is read every day. */
export function BottomBar({ entries }: { entries: readonly BarEntry[] }) {
  return (
    <nav className="bottom-bar">
      {entries.map(({ label, icon: Icon, here, coming, onPress }) => (
        <button
          key={label}
          type="button"
          aria-current={here ? 'page' : undefined}
          disabled={coming}
          onClick={onPress}
        >
          <Icon size={22} />
          {label}
        </button>
      ))}
    </nav>
  );
}
