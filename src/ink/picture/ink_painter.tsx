import { useState } from 'react';
import type { InkStroke } from '../model/ink_stroke';
import { useTurns } from './in_turns';
import { bandPath, bandWidth, type Ground, MARKER_ALPHA, PEN_UNIT, penPath } from './strokes';

/** So many strokes are drawn in one go. */
const GROUP = 40;

const keys = new WeakMap<InkStroke, number>();
let lastKey = 0;

/** Tells strokes apart, so that only new ones are drawn when one in between is gone. */
function keyOf(stroke: InkStroke): number {
  const key = keys.get(stroke) ?? ++lastKey;
  keys.set(stroke, key);
  return key;
}

interface Props {
  strokes: readonly InkStroke[];
  ground: Ground;
}

/**
 * Finished ink. The marker's lies below the pen's and darkens the photo; the pen's is opaque in
 * itself and lets a little of the photo through as a whole, so that crossing lines are of one colour.
 */
export function InkPainter({ strokes, ground }: Props) {
  const pens = strokes.filter(({ highlight }) => !highlight);
  const groups = Array.from({ length: Math.ceil(pens.length / GROUP) }, (_, at) =>
    pens.slice(at * GROUP, (at + 1) * GROUP),
  );
  const turns = useTurns(ground, groups.length);
  return (
    <svg className="page-ink" viewBox={`0 0 ${ground.width} ${ground.height}`} aria-hidden>
      {strokes
        .filter(({ highlight }) => highlight)
        .map((stroke) => (
          <Band key={keyOf(stroke)} stroke={stroke} ground={ground} />
        ))}
      <g className="page-ink-pens">
        {groups.map((group, at) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a group is its place.
          <Pens key={at} strokes={group} ground={ground} isTurn={at < turns} />
        ))}
      </g>
    </svg>
  );
}

/** Strokes that wait together until it is their turn to be drawn for another ground. */
function Pens({ strokes, ground, isTurn }: Props & { isTurn: boolean }) {
  const [drawn, setDrawn] = useState(isTurn ? ground : null);
  if (isTurn && drawn !== ground) setDrawn(ground);
  if (!drawn) return null;
  const across = (PEN_UNIT * ground.width) / drawn.width;
  const down = (PEN_UNIT * ground.height) / drawn.height;
  return (
    <g transform={`scale(${across} ${down})`}>
      {strokes.map((stroke) => (
        <Pen key={keyOf(stroke)} stroke={stroke} ground={drawn} />
      ))}
    </g>
  );
}

interface StrokeProps {
  stroke: InkStroke;
  ground: Ground;
}

function Pen({ stroke, ground }: StrokeProps) {
  return <path fill={stroke.color} d={penPath(stroke, ground)} />;
}

function Band({ stroke, ground }: StrokeProps) {
  return (
    <path
      className="page-ink-band"
      stroke={stroke.color}
      strokeOpacity={MARKER_ALPHA}
      strokeWidth={bandWidth(stroke, ground)}
      d={bandPath(stroke, ground)}
    />
  );
}
