/*
 * Holds a component that draws nothing, whatever marker it is given.
 */
import type { Marker } from './marker';

export function LiveStroke(_: { marker: Marker }) {
  return null;
}
