import './chart_legend.css';
import { type Color, tone } from './box';

/** What the colors of a chart stand for. */
export const ChartLegend = ({ of }: { of: readonly (readonly [Color, string])[] }) => (
  <div className="k-legend">
    {of.map(([color, words]) => (
      <span key={words} style={tone(color)}>
        {words}
      </span>
    ))}
  </div>
);
