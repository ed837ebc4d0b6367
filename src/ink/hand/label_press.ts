import { InkPrefs, TEXT_SIZES } from '../ink_settings';
import { InkText } from '../model/ink_text';
import { inkTextRect } from '../picture/label_layout';
import type { Marker } from './marker';
import { inkColor, labelHeight } from './pen';
import { distance, type Point } from './placement';
import type { ToolPress } from './tool_press';

/** How far beside a label a press still means that label, in pixels of the screen. */
const BESIDE = 10;
/** How far the pointer has to go before the label follows it, in pixels of the screen. */
const DRAG = 8;

/** The topmost label at a place of the page. */
export function labelAt(marker: Marker, { x, y }: Point): InkText | undefined {
  const { sheet, scale } = marker.view;
  if (!sheet) return undefined;
  const { width, height } = sheet.picture;
  const at = { x: x * width, y: y * height };
  const beside = BESIDE / scale;
  return marker.ink.texts.findLast((text) => {
    const box = inkTextRect(text, sheet.picture);
    return (
      box.left - beside <= at.x &&
      at.x < box.right + beside &&
      box.top - beside <= at.y &&
      at.y < box.bottom + beside
    );
  });
}

/** A tap writes a new label or changes one's own; a drag moves it. */
export function pressLabel(
  marker: Marker,
  from: Point,
  place: Point,
  tool: 'mark' | 'note',
): ToolPress {
  let label = labelAt(marker, place);
  let dragged = false;

  const drop = () => {
    if (dragged) marker.keep();
    dragged = false;
  };
  return {
    move(way) {
      const at = way.at(-1)!;
      if (!label || marker.isLocked(label) || (!dragged && distance(at, from) < DRAG)) return;
      const to = marker.toPage(at, true);
      if (!to) return;
      if (!dragged) marker.remember();
      dragged = true;
      const now = label.copyWith({ at: to });
      const old = label;
      marker.show({ texts: marker.ink.texts.map((text) => (text === old ? now : text)) });
      label = now;
    },
    end(_, lifted) {
      if (dragged) drop();
      else if (!lifted) return;
      else if (!label) void write(marker, place, tool);
      else if (marker.isLocked(label)) marker.say('অন্য শিক্ষকের লেখা — বদলানো যায় না');
      else void edit(marker, label);
    },
    interrupt: drop,
  };
}

async function write(marker: Marker, at: Point, tool: 'mark' | 'note'): Promise<void> {
  const isMark = tool === 'mark';
  const { size } = TEXT_SIZES[InkPrefs.now.textSize]!;
  // Taken before the dialog opens: its keyboard makes the page smaller on the screen, and with it the label.
  const height = labelHeight(marker, size * (isMark ? 1 : 0.8));
  const words = await marker.askLabel(at, { isMark });
  if (!words) return;
  const label = new InkText({
    kind: isMark ? 'm' : 'n',
    text: words,
    at,
    height,
    color: inkColor(),
    author: marker.host.meId ?? null,
  });
  marker.draw({ texts: [...marker.ink.texts, label] });
}

async function edit(marker: Marker, label: InkText): Promise<void> {
  const words = await marker.askLabel(label.at, { isMark: label.isMark, initial: label.text });
  const { texts } = marker.ink;
  if (words === undefined || words === label.text || !texts.includes(label)) return;
  const changed = words && label.copyWith({ text: words });
  marker.draw({
    texts: texts.flatMap((text) => (text !== label ? [text] : changed ? [changed] : [])),
  });
}
