/*
 * Draws a dot at the hover point in the ink's colour and width. Its position bypasses React: each
 * change of `marker.hover` is written straight to the element's style, and a missing point hides
 * it.
 */
import { useLayoutEffect, useRef } from 'react';
import { useValue } from '../../kit/look/use_value';
import { InkPrefs } from '../ink_settings';
import type { Marker } from './marker';
import { inkColor, lineWidth } from './pen';

/** In place of the mouse's arrow, a dot as large as the line that it would draw. */
export function PenTip({ marker, tool }: { marker: Marker; tool: 'pen' | 'marker' }) {
  const tip = useRef<HTMLSpanElement>(null);
  const settings = useValue(InkPrefs.value);
  useLayoutEffect(() => {
    const follow = () => {
      const { style } = tip.current!;
      const at = marker.hover.now;
      style.visibility = at ? 'visible' : 'hidden';
      if (at) style.transform = `translate(${at.x}px, ${at.y}px)`;
    };
    follow();
    return marker.hover.watch(follow);
  }, [marker]);
  const radius = Math.max(lineWidth(tool, settings) / 2, 1.2);
  return (
    <span ref={tip} className="marker-tip">
      <i
        data-tool={tool}
        style={{ width: 2 * radius, height: 2 * radius, background: inkColor(settings) }}
      />
    </span>
  );
}
