import { ZoomOut } from 'lucide-react';
import { useLayoutEffect, useRef, useSyncExternalStore } from 'react';
import { useValue } from '../../kit/look/use_value';
import { bn } from '../../util/digits';
import type { Marker } from '../hand/marker';

/** The least time between two numbers while the page moves, in milliseconds. */
const PAUSE = 100;

/** Shows the zoom once it differs from the one that a page opens with. A press goes back to that one. */
export function ZoomPill({ marker: { view } }: { marker: Marker }) {
  const scale = useRef<HTMLSpanElement>(null);
  const home = useValue(view.home);
  const isHome = useSyncExternalStore(
    view.place.watch,
    () => Math.abs(view.scale - view.home.now) < 0.05,
  );
  // The number changes in every frame of a pinch. So it is written without React, and at most once in
  // `PAUSE`: the browser takes longer to draw a new text than to move the page.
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
