import './column_chart.css';
import { type CSSProperties, useLayoutEffect, useRef } from 'react';
import { type Color, tone, wordColor } from './box';
import { roomOf } from './fit_text';
import { Tip } from './tip';
import { useTip } from './use_tip';

export interface ChartColumn {
  /** Stands above the bar. */
  figure?: string;
  /** How high the bar is, in pixels. */
  height: number;
  /** There is nothing to draw a bar of. */
  none?: boolean;
  /** How much of its color is left at its top, in per cent. */
  fade: number;
  label: string;
  /** It stands for today, or for the week or month that runs. */
  now?: boolean;
  /** The whole story, for a long press or a mouse that rests on it. */
  tip?: string;
}

/** Labels that are longer than this together, in letters' widths, are too small to read on a phone. */
const MANY = 28;

interface Props {
  columns: readonly ChartColumn[];
  color: Color;
  figureColor?: Color;
  /** How high the chart is, in pixels, with what stands above and below the bars. */
  height: number;
  /** How many are always in sight, however small their words then are. */
  inSight?: number;
}

/** Bars beside each other, the latest last. */
export function ColumnChart(props: Props) {
  const { columns, color, figureColor = 'ink', height, inSight = 12 } = props;
  const band = useRef<HTMLDivElement>(null);
  const [tip, tipHandlers] = useTip();
  const widest = (texts: string[]) => Math.max(1, ...texts.map(roomOf));
  const count = columns.length;
  const footEms = widest(columns.map(({ label }) => label));
  // biome-ignore lint/correctness/useExhaustiveDependencies: another number of columns is another chart
  useLayoutEffect(() => {
    const { current } = band;
    if (current) current.scrollLeft = current.scrollWidth;
  }, [count]);
  const style = {
    ...tone(color),
    '--count': count,
    '--in-sight': inSight,
    '--head-ems': widest(columns.map(({ figure }) => figure ?? '')),
    '--foot-ems': footEms,
  } as CSSProperties;
  return (
    <div className="k-columns" style={style}>
      <div
        ref={band}
        className="k-columns-band"
        data-many={count * footEms > MANY || undefined}
        style={{ minHeight: height }}
      >
        {columns.map((column, at) => (
          <div
            // biome-ignore lint/suspicious/noArrayIndexKey: a column is known by its place
            key={at}
            role="img"
            aria-label={column.tip ?? `${column.label}: ${column.figure}`}
            {...(column.tip && tipHandlers(column.tip))}
          >
            {column.figure && <b style={{ color: wordColor(figureColor) }}>{column.figure}</b>}
            <i
              data-none={column.none || undefined}
              style={{ height: column.height, '--fade': `${column.fade}%` } as CSSProperties}
            />
            <small data-now={column.now || undefined}>{column.label}</small>
          </div>
        ))}
      </div>
      {tip && <Tip of={tip} />}
    </div>
  );
}
