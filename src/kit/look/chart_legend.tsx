import './chart_legend.css';
import { type Colour, tone } from './box';

/** What the colours of a chart stand for. */
export const ChartLegend = ({ of }: { of: readonly (readonly [Colour, string])[] }) => (
  <div className="k-legend">
    {of.map(([color, words]) => (
      <span key={words} style={tone(color)}>
        {words}
      </span>
    ))}
  </div>
);
