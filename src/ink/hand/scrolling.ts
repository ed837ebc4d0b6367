import type { PageView } from './page_view';
import type { Point } from './placement';

/** How far beyond a page's end one has to scroll until the next page comes, in pixels. */
const TURNS = 140;
/** How long a scroll may pause beyond the end until the page springs back, in milliseconds. */
const PAUSE = 260;

/**
 * The scroll events that a trackpad still sends after a flick come closer together than this, in
 * milliseconds.
 */
const GAP = 120;
/**
 * How long the push that turned the page may still grow, in milliseconds: after that a larger scroll is a
 * new push.
 */
const PUSH = 250;

/** Scrolling by wheel and keys: within the page, and past its end to the next one. */
export class Scrolling {
  readonly #view: PageView;
  readonly #turn: (step: 1 | -1) => void;
  #beyond = 0;
  #pause: ReturnType<typeof setTimeout> | undefined;
  /** What was heard last of the push that turned the page, at `since`. */
  #rest: { size: number; time: number; since: number } | null = null;

  constructor(view: PageView, turn: (step: 1 | -1) => void) {
    this.#view = view;
    this.#turn = turn;
  }

  /** By a wheel or a trackpad: what is left of the push that turned the page does nothing. */
  wheel(scroll: Point, time: number): void {
    const size = Math.abs(scroll.y);
    const rest = this.#rest;
    const isNew =
      !rest || time - rest.time > GAP || (time - rest.since > PUSH && size > 2 * rest.size);
    if (!isNew) this.#rest = { ...rest, size, time };
    else this.#rest = this.by(scroll) ? { size, time, since: time } : null;
  }

  /** Answers whether that turned the page. */
  by(scroll: Point): boolean {
    if (!this.#view.sheet) return false;
    this.#view.hold();
    const went = this.#view.scroll(scroll);
    const rest = scroll.y + went.y;
    if (scroll.y !== 0 && Math.abs(rest) >= 0.5) return this.#pull(rest);
    if (went.y !== 0) this.#beyond = 0;
    return false;
  }

  /** Another page is shown. */
  reset(): void {
    this.#beyond = 0;
    clearTimeout(this.#pause);
  }

  #pull(rest: number): boolean {
    if (this.#beyond * rest < 0) this.#beyond = 0;
    this.#beyond += rest;
    clearTimeout(this.#pause);
    const far = this.#beyond;
    if (Math.abs(far) >= TURNS) {
      this.#beyond = 0;
      this.#view.letGo();
      this.#turn(far > 0 ? 1 : -1);
      return true;
    }
    this.#view.pull(-0.3 * far);
    this.#pause = setTimeout(() => {
      this.#beyond = 0;
      this.#view.slideHome();
    }, PAUSE);
    return false;
  }
}
