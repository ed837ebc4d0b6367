import './count_badge.css';
import type { ReactNode } from 'react';

/** A small red number over the corner of what it counts; nothing for 0, "9+" from 10 up. */
export function CountBadge({ count, children }: { count: number; children: ReactNode }) {
  return (
    <div className="k-counted">
      {children}
      {count > 0 && <span className="k-count">{count > 9 ? '9+' : count}</span>}
    </div>
  );
}
