/*
 * Draws a dot in the pen's width and color that follows the pointer. Its position goes from
 * marker.hover straight into the element's style, without a render for each move; a render is
 * needed only for settings or props.
 */
import { useLayoutEffect, useRef } from 'react';
import { useValue } from '../../kit/look/use_value';
import type { Marker } from '../hand/marker';
import { inkColor, lineWidth } from '../hand/pen';
import { InkPrefs } from '../ink_settings';
import { PenTip } from '../picture/pen_tip';

/**
 * The tip is drawn at the origin, and the transform on the span around it does the moving.
 */
const CORNER = { x: 0, y: 0 };

/** In place of the mouse's arrow, a dot as large as the line that it would draw. */
export function HoverTip({ marker, tool }: { marker: Marker; tool: 'pen' | 'marker' }) {
  const tip = useRef<HTMLSpanElement>(null);
  const settings = useValue(InkPrefs.value);
  useLayoutEffect(() => {
    const follow = () => {
      const { style } = tip.current!;
      const at = marker.hover.now;
      style.visibility = at ? 'visible' : 'hidden';
      if (at) style.transform = `translate(${at.x}px, ${at.y}px)`;
    };
    // Places the dot before the first paint, without waiting for a move.
    follow();
    return marker.hover.watch(follow);
  }, [marker]);
  return (
    <span ref={tip} className="marker-tip">
      <PenTip
        at={CORNER}
        radius={lineWidth(tool, settings) / 2}
        color={inkColor(settings)}
        highlight={tool === 'marker'}
      />
    </span>
  );
}
