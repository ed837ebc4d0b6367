/*
 * Gives the page its room and ties it to the marker's view. The room's size goes into the view,
 * and the view's place comes back as a CSS transform written straight onto the sheet, so moving
 * the page needs no render of this component.
 */
import { useLayoutEffect, useRef } from 'react';
import { useValue } from '../../kit/look/use_value';
import type { Marker } from '../hand/marker';
import { followPointers } from '../hand/pointers';
import { HoverTip } from './hover_tip';
import { ShownPage } from './shown_page';

/** The room of the page: what is seen of it follows the view without being drawn anew. */
export function PageArea({ marker, canDraw }: { marker: Marker; canDraw: boolean }) {
  const { view } = marker;
  const area = useRef<HTMLDivElement>(null);
  const sheet = useRef<HTMLDivElement>(null);
  const tool = useValue(marker.tool);
  const grabbing = useValue(marker.grabbing);

  useLayoutEffect(() => {
    const room = area.current!;
    const measure = () => view.resize({ width: room.clientWidth, height: room.clientHeight });
    // Measured at once, before the first paint, because the observer reports only later.
    measure();
    const size = new ResizeObserver(measure);
    size.observe(room);
    const unfollow = followPointers(marker, room);
    return () => {
      size.disconnect();
      unfollow();
    };
  }, [marker, view]);

  useLayoutEffect(() => {
    const { style } = sheet.current!;
    const place = () => {
      const { scale, x, y, slide } = view.place.now;
      style.transform = `translate(${x}px, ${y + slide}px) scale(${scale})`;
    };
    // The hint is taken away when the page rests, since a layer kept ready for good costs the
    // browser memory.
    const stir = () => {
      style.willChange = view.moving.now ? 'transform' : '';
    };
    place();
    const stop = [view.place.watch(place), view.moving.watch(stir)];
    return () => {
      for (const unwatch of stop) unwatch();
    };
  }, [view]);

  // Grabbing, or a page that can't be drawn on, overrides the chosen tool: a pen becomes 'hand',
  // and its tip disappears too.
  const held = grabbing || !canDraw ? 'hand' : tool;
  return (
    <div ref={area} className="marker-area" data-tool={held}>
      <div ref={sheet} className="marker-sheet">
        <ShownPage marker={marker} />
      </div>
      {(held === 'pen' || held === 'marker') && <HoverTip marker={marker} tool={held} />}
    </div>
  );
}
