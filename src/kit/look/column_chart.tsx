import './column_chart.css';
import { type CSSProperties, useLayoutEffect, useRef } from 'react';
import { type Colour, inkColour, tone } from './box';
import { roomOf } from './fit_text';
import { useTip } from './use_tip';

export interface ChartColumn {
  /** Above the bar. */
  figure?: string;
  /** The bar's, in pixels. */
  height: number;
  /** Nothing was there to draw a bar of. */
  none?: boolean;
  /** How much of its colour is left at its top, in per cent. */
  fade: number;
  label: string;
  /** The one that time has come to. */
  now?: boolean;
  /** The whole story, for a long press or a mouse that rests on it. */
  tip?: string;
}

/** More columns than this leave too little room for their labels on a phone. */
const MANY = 8;

interface Props {
  columns: readonly ChartColumn[];
  color: Colour;
  figureColor?: Colour;
  /** Of the whole band, in pixels, with what stands above and below the bars. */
  height: number;
}

/** Bars beside each other, the latest last. */
export function ColumnChart({ columns, color, figureColor = 'ink', height }: Props) {
  const band = useRef<HTMLDivElement>(null);
  const [tip, tipHandlers] = useTip<{ text: string; at: number }>();
  const widest = (texts: string[]) => Math.max(1, ...texts.map(roomOf));
  const count = columns.length;
  // biome-ignore lint/correctness/useExhaustiveDependencies: another number of columns is another chart
  useLayoutEffect(() => {
    const { current } = band;
    if (current) current.scrollLeft = current.scrollWidth;
  }, [count]);
  const style = {
    ...tone(color),
    '--count': count,
    '--head-ems': widest(columns.map(({ figure }) => figure ?? '')),
    '--foot-ems': widest(columns.map(({ label }) => label)),
  } as CSSProperties;
  return (
    <div className="k-columns" style={style}>
      <div
        ref={band}
        className="k-columns-band"
        data-many={count > MANY || undefined}
        style={{ minHeight: height }}
      >
        {columns.map((column, at) => (
          <div
            // biome-ignore lint/suspicious/noArrayIndexKey: a column is known by its place
            key={at}
            role="img"
            aria-label={column.tip ?? `${column.label}: ${column.figure}`}
            {...(column.tip &&
              tipHandlers((element) => ({ text: column.tip!, at: middle(element) })))}
          >
            {column.figure && <b style={{ color: inkColour(figureColor) }}>{column.figure}</b>}
            <i
              data-none={column.none || undefined}
              style={{ height: column.height, '--fade': `${column.fade}%` } as CSSProperties}
            />
            <small data-now={column.now || undefined}>{column.label}</small>
          </div>
        ))}
      </div>
      {tip && (
        <div className="k-columns-tip" style={{ '--at': tip.at } as CSSProperties}>
          {tip.text}
        </div>
      )}
    </div>
  );
}

/** Where the middle of a column stands in what is in sight of the chart, in per cent. */
function middle(column: Element): number {
  const own = column.getBoundingClientRect();
  const all = column.parentElement!.getBoundingClientRect();
  const at = ((own.left + own.width / 2 - all.left) / all.width) * 100;
  return Math.min(100, Math.max(0, at));
}
