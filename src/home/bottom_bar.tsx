import './bottom_bar.css';
import type { LucideIcon } from 'lucide-react';

interface BottomBarProps {
  tabs: readonly { label: string; icon: LucideIcon }[];
  at: number;
  onOpen: (tab: number) => void;
}

/** Where a thumb changes between the home's tabs. */
export function BottomBar({ tabs, at, onOpen }: BottomBarProps) {
  return (
    <nav className="bottom-bar">
      {tabs.map(({ label, icon: Icon }, tab) => (
        <button
          key={label}
          type="button"
          aria-current={tab === at ? 'page' : undefined}
          onClick={() => onOpen(tab)}
        >
          <Icon size={22} />
          {label}
        </button>
      ))}
    </nav>
  );
}
