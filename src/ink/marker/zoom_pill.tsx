import { ZoomOut } from 'lucide-react';
import { useLayoutEffect, useRef, useSyncExternalStore } from 'react';
import { useValue } from '../../kit/look/use_value';
import { bn } from '../../util/digits';
import type { Marker } from './marker';

/** How close the page is seen, where that is not as at home; and the way back there. */
export function ZoomPill({ marker: { view } }: { marker: Marker }) {
  const words = useRef<HTMLSpanElement>(null);
  const home = useValue(view.home);
  const isHome = useSyncExternalStore(
    view.place.watch,
    () => Math.abs(view.scale - view.home.now) < 0.05,
  );
  // Written past React: it changes under the fingers.
  useLayoutEffect(() => {
    if (isHome) return;
    const write = () => {
      const scale = `${bn(view.scale.toFixed(1).replace('.0', ''))}×`;
      if (words.current!.textContent !== scale) words.current!.textContent = scale;
    };
    write();
    return view.place.watch(write);
  }, [view, isHome]);
  if (isHome) return null;
  const label = home > 1.02 ? 'আবার চওড়া জুড়ে দেখুন' : 'আবার পুরো পাতা দেখুন';
  return (
    <button
      type="button"
      className="marker-pill marker-zoom"
      data-key="zoom-pill"
      title={label}
      onClick={() => view.goHome()}
    >
      <span ref={words} />
      <ZoomOut size={16} />
    </button>
  );
}
