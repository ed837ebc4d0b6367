import './progress_bar.css';
import { type Color, wordColor } from './box';

/** How far something is, from 0 to 1; without a value it only runs. */
export function ProgressBar(props: {
  value?: number | null;
  height?: number;
  color?: Color;
  /** What is under way, for people who hear the page. */
  label?: string;
}) {
  const { value, height = 4, color = 'primary' } = props;
  const running = value === undefined || value === null;
  const part = running ? 0 : Math.min(1, Math.max(0, value || 0));
  return (
    <div
      className="k-progress"
      role="progressbar"
      aria-label={props.label ?? 'অগ্রগতি'}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={running ? undefined : Math.round(part * 100)}
      data-running={running || undefined}
      style={{ height, color: wordColor(color) }}
    >
      <div style={running ? undefined : { transform: `scaleX(${part})` }} />
    </div>
  );
}
