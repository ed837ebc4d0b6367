import { type ReactNode, useContext, useLayoutEffect, useRef } from 'react';
import { SeenContext } from '../../kit/page/page_context';

/**
 * A view that is out of sight for a while, and then is as it was left: scrolled to the same place, with
 * all that was chosen in it.
 */
export function KeptPlace({ seen, children }: { seen: boolean; children: ReactNode }) {
  const isSeen = useContext(SeenContext);
  const box = useRef<HTMLDivElement>(null);
  const place = useRef(0);
  useLayoutEffect(() => {
    if (!seen) return;
    const scroller = box.current!.closest('.k-scroll')!;
    scroller.scrollTop = place.current;
    const follow = () => {
      place.current = scroller.scrollTop;
    };
    scroller.addEventListener('scroll', follow, { passive: true });
    return () => scroller.removeEventListener('scroll', follow);
  }, [seen]);
  return (
    <div ref={box} className="kept-place" inert={!seen} data-covered={!seen || undefined}>
      <SeenContext value={isSeen && seen}>{children}</SeenContext>
    </div>
  );
}
