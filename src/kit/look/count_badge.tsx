import './count_badge.css';
import type { ReactNode } from 'react';

/** A small red number over the corner of what it counts; nothing for 0, "9+" from 10 up. */
export function CountBadge(props: {
  count: number;
  /** How its digits are written, where not in ASCII. */
  digits?: (text: string) => string;
  children: ReactNode;
}) {
  const { count, digits = String, children } = props;
  return (
    <div className="k-counted">
      {children}
      {count > 0 && <span className="k-count">{digits(count > 9 ? '9+' : `${count}`)}</span>}
    </div>
  );
}
