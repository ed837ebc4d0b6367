/*
 * Puts a Marker, its two hands and a Scrolling together without DOM events: simulated pointers
 * press, move and lift on the hands directly, much as followPointers passes them on. The stubbed
 * frames and the pointers' steps run on vitest's fake timers, which a test must turn on before it
 * calls takeMarker. Turning a page moves one index, which the host's onGo and shownPage share.
 */
import { vi } from 'vitest';
import type { InkTool } from '../model/ink_tool';
import { inkedPage } from '../model/inked_page';
import { BareHand } from './bare_hand';
import { DrawingHand } from './drawing_hand';
import { Marker, type MarkerDialogs, type MarkerHost } from './marker';
import type { Point } from './placement';
import { Scrolling } from './scrolling';
import { pickTool } from './tools';
import type { Touch } from './touch';

/** A marker in the hands of a test: a page of 300 × 400 pixels that fills its room. */
export function takeMarker(host: Partial<MarkerHost> = {}, answers: Partial<MarkerDialogs> = {}) {
  vi.stubGlobal('requestAnimationFrame', (step: (now: number) => void) =>
    setTimeout(() => step(performance.now()), 16),
  );
  // A frame's id is a timer's id here, so clearTimeout can cancel it. The function is taken at
  // this moment: fake timers turned on later would leave the real one in place.
  vi.stubGlobal('cancelAnimationFrame', clearTimeout);
  const pages = [1, 2, 3].map((id) => inkedPage({ id, width: 300, height: 400 }));
  let at = 0;
  const props: MarkerHost = {
    page: pages[0]!,
    canDraw: true,
    meId: 7,
    startDrawing: true,
    onGo(step) {
      // From the last page, 2 + 1 finds no page: the answer is false and `at` stays.
      if (!pages[at + step]) return false;
      at += step;
      // Spreading `props` keeps what the test's own host has overridden.
      marker.take({ ...props, page: pages[at]! });
      return true;
    },
    ...host,
  };
  const marker = new Marker(props, {
    label: async () => undefined,
    clear: async () => true,
    ...answers,
  });
  marker.view.resize({ width: 300, height: 400 });
  marker.start();
  const drawing = new DrawingHand(marker);
  const hand = new BareHand(marker.view, marker.turnPage);
  const scrolling = new Scrolling(marker.view, marker.turnPage);
  marker.letGo = (of) => {
    if (of === 'tool') return drawing.change();
    drawing.reset();
    hand.reset();
  };

  /** One pointer; each of its steps may come after a while, in milliseconds. */
  const pointer = (id: number, kind: Touch['kind'] = 'finger') => {
    const touch = (at: Point, more: Partial<Touch> = {}): Touch => ({
      ...{ id, at, kind, way: [at], time: performance.now(), eraser: false, lifted: true },
      ...more,
    });
    const to = () => (marker.isDrawing ? drawing : hand);
    let last = { x: 0, y: 0 };
    return {
      down(x: number, y: number) {
        last = { x, y };
        to().press(touch(last));
        return this;
      },
      move(x: number, y: number, after = 10) {
        vi.advanceTimersByTime(after);
        last = { x, y };
        // Both hands hear of each move and release; only the press picks one of them.
        drawing.move(touch(last));
        hand.move(touch(last));
        return this;
      },
      up(more: Partial<Touch> = {}) {
        drawing.release(touch(last, more));
        hand.release(touch(last, more));
      },
    };
  };
  /** A line from left to right with the tool in the hand. */
  const line = (y: number, kind?: Touch['kind']) => {
    const finger = pointer(1, kind).down(30, y);
    // Eight moves, 10 ms apart, after a press at a tenth of the page's width, up to nine tenths.
    for (let x = 60; x <= 270; x += 30) finger.move(x, y);
    finger.up();
  };
  const take = (tool: InkTool) => pickTool(marker, tool);
  return { marker, pages, pointer, line, take, scrolling, shownPage: () => pages[at]! };
}
