import type { InkStroke } from '../model/ink_stroke';
import { type Ground, penPath } from './stroke_paths';

/** How long ink may hold up a frame, in milliseconds. */
const BUDGET = 4;
/** How many strokes are put on the page together: the browser paints all ink anew each time. */
const BATCH = 100;

interface Line {
  readonly path: SVGPathElement;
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
  #strokes: readonly InkStroke[] = [];
  #ground: Ground | null = null;
  /** How many strokes have still to be drawn, and how many to be put in place, from the first one on. */
  #left = 0;
  #loose = 0;
  /** The path of the stroke after these. */
  #above: SVGPathElement | null = null;
  /** Paths that are not shown yet. */
  readonly #drawn = new Map<InkStroke, string>();
  #frame = 0;

  constructor(group: SVGGElement) {
    this.#group = group;
  }

  show(strokes: readonly InkStroke[], ground: Ground): void {
    const kept = new Set(strokes);
    for (const [stroke, { path }] of this.#lines) {
      if (kept.has(stroke)) continue;
      path.remove();
      this.#lines.delete(stroke);
    }
    if (ground !== this.#ground) this.#drawn.clear();
    this.#strokes = strokes;
    this.#ground = ground;
    this.#left = strokes.length;
    this.#loose = strokes.length;
    this.#above = null;
    this.stop();
    this.#draw();
    // What a hand has just written is there at once.
    this.#lay();
  }

  stop(): void {
    cancelAnimationFrame(this.#frame);
  }

  #draw(): void {
    const ground = this.#ground!;
    const end = performance.now() + BUDGET;
    while (this.#left > 0) {
      this.#left -= 1;
      const stroke = this.#strokes[this.#left]!;
      if (this.#lines.get(stroke)?.ground === ground || this.#drawn.has(stroke)) continue;
      this.#drawn.set(stroke, penPath(stroke, ground));
      if (performance.now() > end) break;
    }
    if (this.#left > 0) this.#frame = requestAnimationFrame(this.#goOn);
  }

  readonly #goOn = (): void => {
    this.#draw();
    if (this.#left === 0 || this.#drawn.size >= BATCH) this.#lay();
  };

  /** Shows what has been drawn, each stroke below the one after it. */
  #lay(): void {
    while (this.#loose > this.#left) {
      this.#loose -= 1;
      const stroke = this.#strokes[this.#loose]!;
      const line = this.#lines.get(stroke) ?? this.#add(stroke);
      const drawn = this.#drawn.get(stroke);
      if (drawn) {
        line.path.setAttribute('d', drawn);
        line.ground = this.#ground;
      }
      const { path } = line;
      if (!path.parentNode || path.nextSibling !== this.#above) {
        this.#group.insertBefore(path, this.#above);
      }
      this.#above = path;
    }
    this.#drawn.clear();
  }

  #add(stroke: InkStroke): Line {
    const path = document.createElementNS('http://www.w3.org/2000/svg', 'path');
    path.setAttribute('fill', stroke.color);
    const line = { path, ground: null };
    this.#lines.set(stroke, line);
    return line;
  }
}
