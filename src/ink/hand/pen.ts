import { INK_COLORS, InkPrefs, type InkSettings, PEN_SIZES } from '../ink_settings';
import type { Marker } from './marker';
import { clamp } from './placement';

/** How wide the line stands on the screen. */
export function lineWidth(tool: 'pen' | 'marker', settings: InkSettings = InkPrefs.now): number {
  const { size } = PEN_SIZES[settings.size]!;
  return tool === 'marker' ? 3 * size + 9 : size;
}

export const inkColor = (settings: InkSettings = InkPrefs.now): string =>
  INK_COLORS[settings.color]!.color;

/**
 * A size on the screen as the page keeps it: a fraction of its width, so that what is drawn from
 * close by is small on the page.
 */
export const strokeWidth = (marker: Marker, size: number): number =>
  clamp(size / marker.view.pictureWidth, 0.0005, 0.05);

export const labelHeight = (marker: Marker, size: number): number =>
  clamp(size / marker.view.pictureWidth, 0.004, 0.25);
