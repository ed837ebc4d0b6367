import { useLayoutEffect, useRef } from 'react';
import type { InkStroke } from '../model/ink_stroke';
import { PenLayer } from './pen_layer';
import { bandPath, bandWidth, type Ground, MARKER_ALPHA, PEN_UNITS } from './stroke_paths';

interface Props {
  strokes: readonly InkStroke[];
  ground: Ground;
}

/**
 * Finished ink. The marker's lies below the pen's and darkens the photo; the pen's is opaque in
 * itself and lets a little of the photo through as a whole, so that crossing lines are of one color.
 */
export function InkPainter({ strokes, ground }: Props) {
  const { width, height } = ground;
  const pens = useRef<SVGGElement>(null);
  const layer = useRef<PenLayer>(null);
  useLayoutEffect(() => {
    layer.current ??= new PenLayer(pens.current!);
    layer.current.show(
      strokes.filter(({ highlight }) => !highlight),
      ground,
    );
  }, [strokes, ground]);
  useLayoutEffect(() => () => layer.current?.stop(), []);
  return (
    <>
      <svg className="page-ink" viewBox={`0 0 ${width} ${height}`} aria-hidden>
        {strokes
          .filter(({ highlight }) => highlight)
          .map((stroke, at) => (
            <path
              // biome-ignore lint/suspicious/noArrayIndexKey: a band has no state of its own.
              key={at}
              className="page-ink-band"
              stroke={stroke.color}
              strokeOpacity={MARKER_ALPHA}
              strokeWidth={bandWidth(stroke, ground)}
              d={bandPath(stroke, ground)}
            />
          ))}
      </svg>
      <svg
        className="page-ink"
        viewBox={`0 0 ${PEN_UNITS} ${(PEN_UNITS * height) / width}`}
        aria-hidden
      >
        <g ref={pens} className="page-ink-pens" />
      </svg>
    </>
  );
}
