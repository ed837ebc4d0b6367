import { ZoomOut } from 'lucide-react';
import { useSyncExternalStore } from 'react';
import { useValue } from '../../kit/look/use_value';
import { bn } from '../../util/digits';
import type { Marker } from './marker';
import type { PageView } from './page_view';

/** The scale while it is not that of the home view; otherwise nothing. */
const scaleNow = ({ scale, home }: PageView): string =>
  Math.abs(scale - home.now) < 0.05 ? '' : `${bn(scale.toFixed(1).replace('.0', ''))}×`;

/** How close the page is seen, and the way back to its whole width. */
export function ZoomPill({ marker: { view } }: { marker: Marker }) {
  const scale = useSyncExternalStore(view.place.watch, () => scaleNow(view));
  const home = useValue(view.home);
  if (!scale) return null;
  const label = home > 1.02 ? 'আবার চওড়া জুড়ে দেখুন' : 'আবার পুরো পাতা দেখুন';
  return (
    <button
      type="button"
      className="marker-pill marker-zoom"
      data-key="zoom-pill"
      aria-label={`${scale}, ${label}`}
      title={label}
      onClick={() => view.goHome()}
    >
      {scale}
      <ZoomOut size={16} />
    </button>
  );
}
