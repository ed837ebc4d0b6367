import { pressEraser } from './eraser_press';
import { pressLabel } from './label_press';
import type { Marker } from './marker';
import { Pinch } from './pinch';
import type { Point } from './placement';
import { pressStamp } from './stamp_press';
import { pressStroke } from './stroke_press';
import type { ToolPress } from './tool_press';
import type { Touch } from './touch';

/** Two fingers that rest on the page for less than this take a step back, in milliseconds. */
const TAP = 320;

/** The page under a tool: one pointer works with it, two fingers zoom, turn the page and undo. */
export class DrawingHand {
  readonly #marker: Marker;
  readonly #down = new Map<number, Point>();
  /** What the one pointer is doing. */
  #press: { id: number; kind: Touch['kind']; tool: ToolPress } | null = null;
  #pinch: Pinch | null = null;
  #begun = 0;
  /** The most fingers at once since the first one landed. */
  #fingers = 0;
  /** Who has a stylus rests the hand on the page: then a single finger does nothing. */
  #stylus = false;

  constructor(marker: Marker) {
    this.#marker = marker;
  }

  press(touch: Touch): void {
    const { id, at, time, kind } = touch;
    // The hand that writes rests on the page: it neither zooms with the stylus nor ends its line.
    if (this.#press?.kind === 'stylus') return;
    if (kind === 'stylus') {
      this.#stylus = true;
      this.reset();
    }
    if (this.#down.size === 0) {
      this.#begun = time;
      this.#fingers = 0;
    }
    this.#down.set(id, at);
    this.#fingers = Math.max(this.#fingers, this.#down.size);
    if (this.#down.size > 1) {
      this.#interrupt('finger');
      const [a, b] = this.#down.values();
      this.#pinch ??= new Pinch(this.#marker.view, a!, b!);
    } else if (kind !== 'finger' || !this.#stylus) {
      const tool = this.#begin(touch);
      if (tool) this.#press = { id, kind, tool };
    }
  }

  move({ id, at, way }: Touch): void {
    if (!this.#down.has(id)) return;
    this.#down.set(id, at);
    const [a, b] = this.#down.values();
    if (this.#pinch && b) this.#pinch.move(a!, b);
    else if (this.#press?.id === id) this.#press.tool.move(way);
  }

  release({ id, at, time, lifted }: Touch): void {
    if (!this.#down.delete(id)) return;
    if (this.#press?.id === id) {
      const { tool } = this.#press;
      this.#press = null;
      tool.end(at, lifted);
    }
    if (!this.#pinch || this.#down.size > 0) return;
    const pinch = this.#pinch;
    this.#pinch = null;
    const step = pinch.step();
    if (step !== 0) this.#marker.turnPage(step);
    else if (!pinch.went && this.#fingers === 2 && lifted && time - this.#begun < TAP) {
      if (this.#marker.steps.now.undo.length === 0) return;
      this.#marker.undo();
      this.#marker.say('↶ শেষ দাগ ফেরানো হলো');
    }
  }

  /** The tool has changed under the pointer. */
  change(): void {
    this.#interrupt('change');
  }

  /** Forgets the pointers that are down: another page is shown, or a stylus has landed. */
  reset(): void {
    this.#interrupt('change');
    this.#pinch = null;
    this.#down.clear();
  }

  #interrupt(by: 'finger' | 'change'): void {
    this.#press?.tool.interrupt(by);
    this.#press = null;
  }

  #begin({ at, eraser }: Touch): ToolPress | null {
    const marker = this.#marker;
    const place = marker.toPage(at);
    const tool = eraser ? 'eraser' : marker.tool.now;
    if (!place || tool === 'hand') return null;
    if (tool === 'eraser') return pressEraser(marker, place);
    if (tool === 'pen' || tool === 'marker') return pressStroke(marker, place, tool);
    if (tool === 'mark' || tool === 'note') return pressLabel(marker, at, place, tool);
    return pressStamp(marker, at, tool);
  }
}
