import { InkStroke } from '../model/ink_stroke';
import type { Marker } from './marker';
import { inkColor, lineWidth, strokeWidth } from './pen';
import { distance, type Point } from './placement';
import type { ToolPress } from './tool_press';

/** Points closer than this on the screen say nothing new. */
const GAP = 1.2;

/** Draws a line with the pen or the marker. */
export function pressStroke(marker: Marker, at: Point, tool: 'pen' | 'marker'): ToolPress {
  const begun = performance.now();
  const gap = GAP / marker.view.pictureWidth;
  // A marker's band is drawn 3.2 times as wide as its stroke says.
  const width = lineWidth(tool) / (tool === 'marker' ? 3.2 : 1);
  const stroke = new InkStroke({
    color: inkColor(),
    width: strokeWidth(marker, width),
    points: [at],
    highlight: tool === 'marker',
    author: marker.host.meId ?? null,
  });
  marker.live.now = { stroke };

  const commit = () => {
    marker.draw({ strokes: [...marker.ink.strokes, stroke] });
    marker.live.now = null;
  };
  return {
    move(way) {
      const before = stroke.points.length;
      for (const place of way) {
        const point = marker.toPage(place, true);
        if (point && distance(point, stroke.points.at(-1)!) >= gap) stroke.points.push(point);
      }
      if (stroke.points.length > before) marker.live.now = { stroke };
    },
    end: commit,
    interrupt(by) {
      // A line that is young or short came from the first of two fingers that zoom.
      const meant = performance.now() - begun > 300 && stroke.points.length >= 4;
      if (by === 'finger' && meant) commit();
      else marker.live.now = null;
    },
  };
}
