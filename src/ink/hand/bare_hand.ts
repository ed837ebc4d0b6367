import type { PageView } from './page_view';
import { Pinch } from './pinch';
import { distance, type Point, zoomed } from './placement';
import { Speed } from './speed';
import type { Touch } from './touch';

/** How far a finger has to move before it pulls a page out of its place, where the page can't scroll on. */
const PULL = 14;

/**
 * Moving the page by hand: a finger scrolls it and pulls it past its end to the next one, two fingers
 * zoom, a double tap comes closer and goes back.
 */
export class BareHand {
  readonly #view: PageView;
  readonly #turn: (step: 1 | -1) => boolean;
  readonly #down = new Map<number, Point>();
  #speed = new Speed();
  #start: Pick<Touch, 'at' | 'time'> = { at: { x: 0, y: 0 }, time: 0 };
  #ends = { top: false, bottom: false };
  #several = false;
  #pulling = false;
  #pinch: Pinch | null = null;
  #lastTap: Pick<Touch, 'at' | 'time'> | null = null;

  constructor(view: PageView, turn: (step: 1 | -1) => boolean) {
    this.#view = view;
    this.#turn = turn;
  }

  press({ id, at, time }: Touch): void {
    this.#down.set(id, at);
    if (this.#down.size > 1) {
      this.#several = true;
      this.#lastTap = null;
      if (this.#pulling) this.#view.slideHome();
      this.#pulling = false;
      this.#startPinch();
      return;
    }
    this.#view.hold();
    this.#start = { at, time };
    this.#ends = this.#view.ends;
    this.#several = false;
    this.#pulling = false;
    this.#speed = new Speed();
    this.#speed.add(at, time);
  }

  move({ id, at, time }: Touch): void {
    const before = this.#down.get(id);
    if (!before) return;
    this.#down.set(id, at);
    if (this.#pinch) {
      const [a, b] = this.#down.values();
      this.#pinch.move(a!, b!);
      return;
    }
    this.#speed.add(at, time);
    const { start, far } = this.#pull(at);
    if (start) this.#pulling = true;
    if (this.#pulling) this.#view.pull(far * 0.5);
    else this.#view.scroll({ x: before.x - at.x, y: before.y - at.y });
  }

  release(touch: Touch): void {
    if (!this.#down.delete(touch.id)) return;
    this.#pinch = null;
    if (this.#down.size > 0) {
      this.#startPinch();
      // The finger that stays goes on moving the page, and its speed begins here.
      this.#speed = new Speed();
      return;
    }
    const speed = touch.lifted ? this.#speed.at(touch.time) : { x: 0, y: 0 };
    if (this.#pulling) this.#endPull(speed.y);
    else if (this.#several) this.#view.fling(speed);
    else if (touch.lifted) this.#tapOrFling(touch, speed);
  }

  /** Another page is shown. */
  reset(): void {
    this.#down.clear();
    this.#pinch = null;
    this.#pulling = false;
  }

  #startPinch(): void {
    const [a, b] = this.#down.values();
    this.#pinch = a && b ? new Pinch(this.#view, a, b) : null;
  }

  /** Whether the finger begins to pull the page out of its place, and how far it has gone up or down. */
  #pull(at: Point): { start: boolean; far: number } {
    const [across, far] = [at.x - this.#start.at.x, at.y - this.#start.at.y];
    const steep = Math.abs(far) >= PULL && Math.abs(far) >= 1.3 * Math.abs(across);
    const atEnd = far < 0 ? this.#ends.bottom : this.#ends.top;
    return { start: !this.#several && steep && atEnd, far };
  }

  #endPull(speed: number): void {
    this.#pulling = false;
    const enough = 0.12 * (this.#view.height ?? 600);
    const far = 2 * this.#view.place.now.slide;
    let step: 1 | -1 | 0 = 0;
    if (far < -enough || (speed < -600 && far < -24)) step = 1;
    else if (far > enough || (speed > 600 && far > 24)) step = -1;
    if (step === 0 || !this.#turn(step)) this.#view.slideHome();
  }

  #tapOrFling({ at, time }: Touch, speed: Point): void {
    const tapped = distance(at, this.#start.at) <= 18 && time - this.#start.time <= 280;
    if (!tapped) {
      this.#lastTap = null;
      this.#view.fling(speed);
      return;
    }
    const last = this.#lastTap;
    const twice = last && time - last.time < 320 && distance(at, last.at) < 40;
    this.#lastTap = twice ? null : { at, time };
    if (twice) this.#toggleZoom(at);
  }

  #toggleZoom(at: Point): void {
    const { scale, home, place } = this.#view;
    if (scale > home.now + 0.05) this.#view.goHome();
    else this.#view.glideTo(zoomed(place.now, at, 2.5 / scale));
  }
}
