import { ZoomOut } from 'lucide-react';
import { useLayoutEffect, useRef, useSyncExternalStore } from 'react';
import { useValue } from '../../kit/look/use_value';
import { bn } from '../../util/digits';
import type { Marker } from '../hand/marker';

const PAUSE = 100;

/** How close the page is seen, where that is not as at home; and the way back there. */
export function ZoomPill({ marker: { view } }: { marker: Marker }) {
  const scale = useRef<HTMLSpanElement>(null);
  const home = useValue(view.home);
  const isHome = useSyncExternalStore(
    view.place.watch,
    () => Math.abs(view.scale - view.home.now) < 0.05,
  );
  // Written past React, as it changes under the fingers; and not in every frame, as new words take
  // the browser longer than a page that moves.
  useLayoutEffect(() => {
    if (isHome) return;
    const text = new Text();
    scale.current!.replaceChildren(text);
    let written = 0;
    const write = () => {
      const now = performance.now();
      if (view.moving.now && now - written < PAUSE) return;
      written = now;
      const words = `${bn(view.scale.toFixed(1).replace('.0', ''))}×`;
      if (words !== text.data) text.data = words;
    };
    write();
    const stop = [view.place.watch(write), view.moving.watch(write)];
    return () => {
      for (const unwatch of stop) unwatch();
    };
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
      <span ref={scale} className="marker-scale" />
      <ZoomOut size={16} />
    </button>
  );
}
