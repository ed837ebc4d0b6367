import type { PageView } from './page_view';
import type { Point } from './placement';

/** So far beyond its end a page turns. */
const TURNS = 140;
/** How long a scroll may pause beyond the end until the page springs back, in milliseconds. */
const PAUSE = 260;

/** Scrolling by wheel and keys: within the page, and past its end to the next one. */
export class Scrolling {
  readonly #view: PageView;
  readonly #turn: (step: 1 | -1) => void;
  #beyond = 0;
  #pause: ReturnType<typeof setTimeout> | undefined;

  constructor(view: PageView, turn: (step: 1 | -1) => void) {
    this.#view = view;
    this.#turn = turn;
  }

  by(scroll: Point): void {
    if (!this.#view.sheet) return;
    this.#view.hold();
    const went = this.#view.scroll(scroll);
    const rest = scroll.y + went.y;
    if (scroll.y !== 0 && Math.abs(rest) >= 0.5) this.#pull(rest);
    else if (went.y !== 0) this.#beyond = 0;
  }

  /** Another page is shown. */
  reset(): void {
    this.#beyond = 0;
    clearTimeout(this.#pause);
  }

  #pull(rest: number): void {
    if (this.#beyond * rest < 0) this.#beyond = 0;
    this.#beyond += rest;
    clearTimeout(this.#pause);
    const far = this.#beyond;
    if (Math.abs(far) >= TURNS) {
      this.#beyond = 0;
      this.#view.letGo();
      this.#turn(far > 0 ? 1 : -1);
      return;
    }
    this.#view.pull(-0.3 * far);
    this.#pause = setTimeout(() => {
      this.#beyond = 0;
      this.#view.slideHome();
    }, PAUSE);
  }
}
