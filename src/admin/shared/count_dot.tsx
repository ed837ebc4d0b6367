import './count_dot.css';
import { type Colour, colour } from '../../kit/look/box';

/** How much waits somewhere in the console. Whoever shows it leaves it out for 0. */
export const CountDot = ({ count, color }: { count: number; color: Colour }) => (
  <span className="count-dot" style={{ background: colour(color) }}>
    {count < 100 ? count : '99+'}
  </span>
);
