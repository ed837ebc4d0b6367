import { BareHand } from './bare_hand';
import { DrawingHand } from './drawing_hand';
import type { Marker } from './marker';
import { moved, type Point, zoomed } from './placement';
import { Scrolling } from './scrolling';
import { readTouch } from './touch';

/** A notch of a wheel that counts lines or pages, in pixels. */
const UNITS = [1, 40, 800];

/** A photo that could not be had is a button. */
const isOnButton = ({ target }: Event): boolean => (target as Element).closest('button') !== null;

/** Follows every pointer on the page, and gives each to who it is for. */
export function followPointers(marker: Marker, area: HTMLElement): () => void {
  const { view } = marker;
  const drawing = new DrawingHand(marker);
  const hand = new BareHand(view, marker.turnPage);
  const scrolling = new Scrolling(view, marker.turnPage);
  /** The mouse that moves the page whatever the tool, and where it was last. */
  let pan: { id: number; at: Point } | null = null;
  /** Where the page's room begins; asked for when a gesture begins, as asking takes time. */
  let corner: Point = { x: 0, y: 0 };

  marker.corner = () => area.getBoundingClientRect();
  marker.scroll = (by) => void scrolling.by(by);
  marker.letGo = (of) => {
    if (of === 'tool') return drawing.change();
    drawing.reset();
    hand.reset();
    scrolling.reset();
    pan = null;
  };

  const press = (event: PointerEvent) => {
    if (event.isPrimary) corner = area.getBoundingClientRect();
    marker.dismissHint();
    const onButton = isOnButton(event);
    if (!onButton) area.setPointerCapture(event.pointerId);
    const touch = readTouch(event, corner);
    if (touch.kind !== 'mouse') marker.hover.now = null;
    else {
      if (event.button === 1 || (marker.grabbing.now && marker.isDrawing)) {
        view.hold();
        pan = touch;
        return;
      }
      if (event.buttons !== 1) return;
    }
    if (marker.isDrawing && !onButton) drawing.press(touch);
    else if (!marker.isDrawing) hand.press(touch);
  };

  const move = (event: PointerEvent) => {
    if (event.buttons === 0) corner = area.getBoundingClientRect();
    const touch = readTouch(event, corner);
    // Under a stylus that writes, the ink itself shows where it is.
    if (touch.kind === 'mouse' || event.buttons === 0) marker.hover.now = touch.at;
    if (pan?.id === touch.id) {
      const { at } = touch;
      view.showInRoom(moved(view.place.now, { x: at.x - pan.at.x, y: at.y - pan.at.y }));
      pan = touch;
      return;
    }
    drawing.move(touch);
    hand.move(touch);
  };

  const release = (event: PointerEvent) => {
    const touch = readTouch(event, corner);
    if (pan?.id === touch.id) {
      pan = null;
      return;
    }
    drawing.release(touch);
    hand.release(touch);
  };

  const wheel = (event: WheelEvent) => {
    event.preventDefault();
    const unit = UNITS[event.deltaMode] ?? 1;
    const [x, y] = [event.deltaX * unit, event.deltaY * unit];
    if (event.ctrlKey || event.metaKey) {
      const { left, top } = area.getBoundingClientRect();
      const at = { x: event.clientX - left, y: event.clientY - top };
      view.hold();
      view.showInRoom(zoomed(view.place.now, at, Math.exp(-y / 400)));
    }
    // Some browsers turn the scroll sideways themselves.
    else if (event.shiftKey && x === 0) scrolling.by({ x: y, y: 0 });
    else scrolling.wheel({ x, y }, event.timeStamp);
  };

  const leave = () => {
    marker.hover.now = null;
  };
  // A drag would take the photo along, and a long press ask what to do with it.
  const refuse = (event: Event) => event.preventDefault();
  // The browser makes a mouse's press of a finger's once it has lifted: that would land on the dialog which
  // the finger has opened, and take the focus from its field.
  const endTouch = (event: TouchEvent) => {
    if (event.cancelable && !isOnButton(event)) event.preventDefault();
  };

  const heard = new AbortController();
  const { signal } = heard;
  area.addEventListener('pointerdown', press, { signal });
  area.addEventListener('pointermove', move, { signal });
  area.addEventListener('pointerup', release, { signal });
  area.addEventListener('pointercancel', release, { signal });
  area.addEventListener('pointerleave', leave, { signal });
  area.addEventListener('touchend', endTouch, { signal, passive: false });
  area.addEventListener('wheel', wheel, { signal, passive: false });
  for (const name of ['contextmenu', 'dragstart']) {
    area.addEventListener(name, refuse, { signal });
  }
  return () => {
    marker.letGo('page');
    heard.abort();
  };
}
