import type { InkStroke } from '../model/ink_stroke';
import { type Ground, penPath } from './strokes';

/** So long may ink hold up a frame, in milliseconds. */
const BUDGET = 4;

interface Line {
  path: SVGPathElement;
  /** What it was drawn for. */
  ground: Ground | null;
}

/**
 * All pen strokes of a picture, each an SVG path. There may be hundreds, and they may all change when
 * a page is turned or seen from closer by: then they are drawn over several frames, the newest first,
 * so that a hand never waits for them.
 */
export class PenLayer {
  readonly #group: SVGGElement;
  readonly #lines = new Map<InkStroke, Line>();
  #ground: Ground | null = null;
  #waiting: InkStroke[] = [];
  #frame = 0;

  constructor(group: SVGGElement) {
    this.#group = group;
  }

  show(strokes: readonly InkStroke[], ground: Ground): void {
    this.#ground = ground;
    this.#place(strokes);
    this.#waiting = strokes.filter((stroke) => this.#lines.get(stroke)?.ground !== ground);
    this.#draw();
  }

  stop(): void {
    cancelAnimationFrame(this.#frame);
  }

  /** One path for each stroke, in their order. */
  #place(strokes: readonly InkStroke[]): void {
    const kept = new Set(strokes);
    for (const [stroke, { path }] of this.#lines) {
      if (kept.has(stroke)) continue;
      path.remove();
      this.#lines.delete(stroke);
    }
    let next = this.#group.firstChild;
    for (const stroke of strokes) {
      const { path } = this.#lines.get(stroke) ?? this.#add(stroke);
      if (path === next) next = next.nextSibling;
      else this.#group.insertBefore(path, next);
    }
  }

  #add(stroke: InkStroke): Line {
    const path = document.createElementNS('http://www.w3.org/2000/svg', 'path');
    path.setAttribute('fill', stroke.color);
    const line = { path, ground: null };
    this.#lines.set(stroke, line);
    return line;
  }

  readonly #draw = (): void => {
    this.stop();
    const end = performance.now() + BUDGET;
    while (this.#waiting.length > 0) {
      const stroke = this.#waiting.pop()!;
      const line = this.#lines.get(stroke)!;
      line.path.setAttribute('d', penPath(stroke, this.#ground!));
      line.ground = this.#ground;
      if (performance.now() < end) continue;
      this.#frame = requestAnimationFrame(this.#draw);
      return;
    }
  };
}
