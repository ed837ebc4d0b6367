/*
 * Rubs strokes and the topmost label off the page as the pointer passes, leaving locked ink. One
 * press is one step back: the state is remembered before the first place is rubbed, and a press
 * that took nothing drops that step again.
 */
import type { InkStroke } from '../model/ink_stroke';
import { labelAt } from './label_press';
import type { Marker } from './marker';
import type { Point } from './placement';
import { isNear } from './stroke_hit';
import type { ToolPress } from './tool_press';
import { forget } from './undo_steps';

/** Rubbing out one's own strokes and labels. */
export function pressEraser(marker: Marker, first: Point): ToolPress {
  let erased = false;
  const erase = (way: readonly Point[]) => {
    const before = marker.ink;
    // At scale 2 this is 0.01 of the page, so the eraser stays equally large on the screen.
    const reach = 0.02 / marker.view.scale;
    for (const at of way) {
      const { strokes, texts } = marker.ink;
      const label = labelAt(marker, at);
      const hit = (stroke: InkStroke) => isNear(stroke, at, reach + stroke.width / 2);
      const left = strokes.filter((stroke) => marker.isLocked(stroke) || !hit(stroke));
      if (left.length < strokes.length) marker.show({ strokes: left });
      if (label && !marker.isLocked(label)) {
        marker.show({ texts: texts.filter((text) => text !== label) });
      }
    }
    // `show` puts a new ink object in place, so the same one means no hit.
    if (marker.ink === before) return;
    erased = true;
    marker.keep();
  };
  const end = () => {
    if (!erased) marker.steps.now = forget(marker.steps.now);
  };

  marker.remember();
  erase([first]);
  return {
    move(way) {
      erase(way.map((place) => marker.toPage(place, true)).filter((at) => at !== null));
    },
    end,
    interrupt: end,
  };
}
