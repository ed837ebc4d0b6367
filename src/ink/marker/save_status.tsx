import type { Marker } from './marker';

export function SaveStatus(_: { marker: Marker }) {
  return null;
}
