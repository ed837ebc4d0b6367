import { InkPrefs, PEN_SIZES, STAMP_SIZES, TEXT_SIZES } from '../ink_settings';
import type { InkTool } from '../model/ink_tool';
import type { Marker } from './marker';

/** Takes a tool into the hand; a line under way is dropped. */
export function pickTool(marker: Marker, tool: InkTool): void {
  marker.letGo('tool');
  marker.tool.now = tool;
  if (tool === 'pen' || tool === 'marker') InkPrefs.change({ tool });
  if (tool === 'tick' || tool === 'cross') InkPrefs.change({ stamp: tool });
}

/** The stamp that the rail shows: the one in the hand, or the last one. */
export const stampOf = (tool: InkTool, last: 'tick' | 'cross'): 'tick' | 'cross' =>
  tool === 'tick' || tool === 'cross' ? tool : last;

/** The last stamp; and each time again the other one. */
export function pickStamp(marker: Marker): void {
  const { now } = marker.tool;
  if (now === 'tick') pickTool(marker, 'cross');
  else if (now === 'cross') pickTool(marker, 'tick');
  else pickTool(marker, InkPrefs.now.stamp);
}

export function pickColor(marker: Marker, color: number): void {
  InkPrefs.change({ color });
  takePen(marker);
}

/** What has a size of its own: lines, stamps or labels; and its table. */
export function sizesOf(tool: InkTool) {
  if (tool === 'tick' || tool === 'cross') {
    return { key: 'stampSize', title: '✓/✗-এর মাপ', sizes: STAMP_SIZES } as const;
  }
  if (tool === 'mark' || tool === 'note') {
    return { key: 'textSize', title: 'লেখার মাপ', sizes: TEXT_SIZES } as const;
  }
  return { key: 'size', title: 'কলমের মাপ', sizes: PEN_SIZES } as const;
}

export function pickSize(marker: Marker, size: number): void {
  const { key } = sizesOf(marker.tool.now);
  InkPrefs.change({ [key]: size });
  if (key === 'size') takePen(marker);
}

/** Who chooses a color or a width wants to draw with it. */
function takePen(marker: Marker): void {
  const { now } = marker.tool;
  if (now === 'hand' || now === 'eraser') pickTool(marker, 'pen');
}

export function toggleEnhance(marker: Marker): void {
  const enhance = !InkPrefs.now.enhance;
  InkPrefs.change({ enhance });
  marker.say(enhance ? 'লেখা গাঢ় করে দেখানো হচ্ছে' : 'আসল ছবি');
}
