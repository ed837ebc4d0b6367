import type { Point } from './placement';

/** A pointer on the page, in the pixels of the page's room. */
export interface Touch {
  readonly id: number;
  readonly at: Point;
  /** All places since the last event, the newest last. */
  readonly way: readonly Point[];
  /** When it happened, in milliseconds. */
  readonly time: number;
  readonly kind: 'finger' | 'stylus' | 'mouse';
  /** The other end of a stylus. */
  readonly eraser: boolean;
  /** Lifted by the person, and not taken away by the system. */
  readonly lifted: boolean;
}

/** Reads a pointer event on the page, whose room begins at `corner`. */
export function readTouch(event: PointerEvent, corner: Point): Touch {
  const at = ({ clientX, clientY }: MouseEvent) => ({
    x: clientX - corner.x,
    y: clientY - corner.y,
  });
  const between = event.type === 'pointermove' ? (event.getCoalescedEvents?.() ?? []) : [];
  const { pointerType } = event;
  return {
    id: event.pointerId,
    at: at(event),
    way: between.length > 0 ? between.map(at) : [at(event)],
    time: event.timeStamp,
    kind: pointerType === 'pen' ? 'stylus' : pointerType === 'touch' ? 'finger' : 'mouse',
    eraser: pointerType === 'pen' && (event.buttons & 32) !== 0,
    lifted: event.type === 'pointerup',
  };
}
