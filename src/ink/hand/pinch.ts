import type { PageView } from './page_view';
import { distance, middle, moved, type Point, type View, zoomed } from './placement';

/** Two fingers on the page: they zoom and move it, and a swipe of both may turn it. */
export class Pinch {
  /** Further than a tap of two fingers goes. */
  went = false;
  readonly #view: PageView;
  readonly #from: View;
  readonly #focus: Point;
  readonly #apart: number;
  readonly #ends: { top: boolean; bottom: boolean };
  #now: Point;

  constructor(view: PageView, a: Point, b: Point) {
    view.hold();
    this.#view = view;
    this.#from = view.place.now;
    this.#focus = middle(a, b);
    this.#now = this.#focus;
    this.#apart = Math.max(1, distance(a, b));
    this.#ends = view.ends;
  }

  move(a: Point, b: Point): void {
    const focus = middle(a, b);
    const factor = Math.max(1, distance(a, b)) / this.#apart;
    if (distance(focus, this.#focus) > 12 || Math.abs(factor - 1) > 0.08) this.went = true;
    this.#now = focus;
    const by = { x: focus.x - this.#focus.x, y: focus.y - this.#focus.y };
    this.#view.showInRoom(zoomed(moved(this.#from, by), focus, factor));
  }

  /** The step to another page that this swipe asked for, or 0. */
  step(): 1 | -1 | 0 {
    const far = this.#now.y - this.#focus.y;
    if (Math.abs(this.#view.scale / this.#from.scale - 1) >= 0.08) return 0;
    if (Math.abs(far) <= 0.15 * (this.#view.height ?? 600)) return 0;
    if (far < 0) return this.#ends.bottom ? 1 : 0;
    return this.#ends.top ? -1 : 0;
  }
}
