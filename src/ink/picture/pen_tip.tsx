import type { Point } from '../model/ink_values';
import './pen_tip.css';

interface Props {
  /** In the pixels of the view. */
  at: Point;
  radius: number;
  color: string;
  highlight: boolean;
}

/** Shows where a hovering pen or marker would draw, and how thick. */
export function PenTip({ at, radius, color, highlight }: Props) {
  const r = Math.max(1.2, radius);
  return (
    <svg
      className="pen-tip"
      style={{ transform: `translate(${at.x}px, ${at.y}px)` }}
      width={1}
      height={1}
      aria-hidden
    >
      <circle r={r} fill={color} fillOpacity={highlight ? 0.35 : 1} />
      <circle r={r + 3} fill="none" stroke="#000" strokeOpacity={0.35} />
    </svg>
  );
}
