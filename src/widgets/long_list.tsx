import './long_list.css';
import { type ReactNode, useDeferredValue } from 'react';

/**
 * Rows below each other, of which there may be very many: the first screenful comes at once, the
 * rest as soon as the phone has time for it.
 */
export function LongList({ children }: { children: ReactNode[] }) {
  return <div className="long-list">{useDeferredValue(children, children.slice(0, 12))}</div>;
}
