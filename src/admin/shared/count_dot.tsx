import './count_dot.css';
import { type Color, groundColor } from '../../kit/look/box';

/** How much waits somewhere in the console. Whoever shows it leaves it out for 0. */
export const CountDot = ({ count, color }: { count: number; color: Color }) => (
  <span className="count-dot" style={{ background: groundColor(color) }}>
    {count < 100 ? count : '99+'}
  </span>
);
