/*
 * Sets a tick or a cross as ordinary ink strokes. Nothing is drawn while the pointer is down; when
 * it ends, the shape is scaled to the chosen stamp size and taken from the room's pixels to the
 * page.
 */
import { InkPrefs, PEN_SIZES, STAMP_SIZES } from '../ink_settings';
import { InkStroke } from '../model/ink_stroke';
import type { Marker } from './marker';
import { inkColor, strokeWidth } from './pen';
import { distance, type Point } from './placement';
import { STAMP_LINES } from './stamp_lines';
import type { ToolPress } from './tool_press';

/** A tap that leaves a tick or a cross where it began. */
export function pressStamp(marker: Marker, from: Point, kind: 'tick' | 'cross'): ToolPress {
  return {
    move() {},
    end(at, lifted) {
      // Only the two ends are compared, so a detour in between does not count.
      if (lifted && distance(at, from) < 16) stamp(marker, from, kind);
    },
    interrupt() {},
  };
}

function stamp(marker: Marker, at: Point, kind: 'tick' | 'cross'): void {
  const { size } = STAMP_SIZES[InkPrefs.now.stampSize]!;
  const pen = PEN_SIZES[InkPrefs.now.size]!.size;
  // The larger wins: a 1.8 pen gives 2.34, above the 1.54 of a 28 stamp but below the 4.29 of a 78
  // one.
  const width = strokeWidth(marker, Math.max(1.3 * pen, 0.055 * size));
  const strokes = STAMP_LINES[kind].map((line) => {
    const points = line
      .map(({ x, y }) => marker.toPage({ x: at.x + x * size, y: at.y + y * size }, true))
      .filter((point) => point !== null);
    return new InkStroke({ color: inkColor(), width, points, author: marker.host.meId ?? null });
  });
  marker.draw({ strokes: [...marker.ink.strokes, ...strokes] });
}
