import { Value } from '../../util/value';
import { Glide } from './glide';
import {
  between,
  CLOSEST,
  clamp,
  cornerOf,
  edgesOf,
  follow,
  held,
  homeScale,
  homeView,
  layOut,
  moved,
  type Point,
  type Sheet,
  type Size,
  sameMiddle,
  toRoom,
  type View,
  WHOLE,
  zoomed,
} from './placement';

/** How long a view must stand still until the page is drawn anew for it, in milliseconds. */
const REST = 140;

/** How much of the page stays in sight around the place that a dialog is about, in pixels of the screen. */
const AROUND = 48;

/** How slowly a flung page stops: after so many milliseconds it has a third of its speed. */
const FLING = 250;

export interface Place extends View {
  /** How far the page is pulled down from its place, on the screen; up when negative. */
  readonly slide: number;
}

/** What stands over the room, down to its lower edge. */
export type Cover = Pick<DOMRect, 'left' | 'top' | 'right'>;

/** How much of the page is seen, and what moves that; the drawing follows `place`. */
export class PageView {
  readonly place = new Value<Place>({ ...WHOLE, slide: 0 });
  /**
   * While the page moves, the browser moves a picture of it: ink that is drawn anew in every frame
   * would hold it up.
   */
  readonly moving = new Value(false);
  /** The scale that the ink is drawn for, in steps: it follows once the page stands still. */
  readonly drawnScale = new Value(1);
  /** The scale of the home view. */
  readonly home = new Value(1);
  /** How the page is laid out; none until the room has been measured. */
  readonly laid = new Value<Sheet | null>(null);

  readonly #turning = new Glide();
  readonly #sliding = new Glide();
  #still: ReturnType<typeof setTimeout> | undefined;
  #stirred = 0;
  /** Where the page's corner was before it made way, as parts of the page. */
  #before: Point | null = null;
  #room: Size | null = null;
  #aspect = 1;
  #turns = 0;
  /** The home view that waits for the room shows the page's bottom. */
  #bottom = false;

  get sheet(): Sheet | null {
    return this.laid.now;
  }

  get scale(): number {
    return this.place.now.scale;
  }

  get height(): number | undefined {
    return this.sheet?.room.height;
  }

  /** The page's width on the screen now. */
  get pictureWidth(): number {
    return (this.sheet?.picture.width ?? 400) * this.scale;
  }

  get centre(): Point {
    const { width, height } = this.sheet?.room ?? { width: 0, height: 0 };
    return { x: width / 2, y: height / 2 };
  }

  /** Which ends of the page are in view, where it rests. */
  get ends(): { top: boolean; bottom: boolean } {
    if (!this.sheet) return { top: false, bottom: false };
    const { top, bottom } = edgesOf(this.sheet, this.place.now);
    return { top: top >= -2, bottom: bottom <= this.sheet.room.height + 2 };
  }

  /** Another page, or the same one turned: it lies at home at once. */
  lay(aspect: number, turns: number, bottom = false): void {
    this.letGo();
    this.#bottom = bottom;
    this.#aspect = aspect;
    this.#turns = turns;
    this.#layOut();
    this.show(this.#homeView(bottom));
    this.#settle();
  }

  #layOut(): void {
    this.laid.now = this.#room && layOut(this.#room, this.#aspect, this.#turns);
  }

  /**
   * The room has another size. A page at home stays as wide as the room, and where it was read. Another one
   * stays as large on the screen, with the same place in the middle.
   */
  resize(room: Size): void {
    if (room.width <= 0 || room.height <= 0) return;
    const before = this.sheet;
    const { room: old } = before ?? {};
    if (old?.width === room.width && old.height === room.height) return;
    const atHome = Math.abs(this.scale - this.home.now) < 0.05;
    const edges = before && edgesOf(before, this.place.now);
    this.#room = room;
    this.#layOut();
    if (!this.sheet) return;
    const nearest = this.scale > this.home.now ? Math.max : Math.min;
    const home = this.#homeView(!before && this.#bottom);
    if (before && !atHome) {
      this.hold();
      const asLarge = (this.scale * before.shown.width) / this.sheet.shown.width;
      const scale = clamp(nearest(asLarge, home.scale), 1, CLOSEST);
      this.show(held(this.sheet, sameMiddle(before, this.place.now, this.sheet, scale)));
      return;
    }
    const now = edgesOf(this.sheet, home);
    const read = edges && edges.top < 0 ? edges.top / (edges.bottom - edges.top) : null;
    const y = read === null ? 0 : read * (now.bottom - now.top) - now.top;
    this.showInRoom(moved(home, { x: 0, y }));
  }

  #homeView(bottom = false): View {
    if (!this.sheet) return WHOLE;
    this.home.now = homeScale(this.sheet);
    return homeView(this.sheet, bottom);
  }

  /** Shows this view at once, without a glide. */
  show(view: View): void {
    const { scale, x, y } = view;
    const { slide, ...now } = this.place.now;
    if (scale === now.scale && x === now.x && y === now.y) return;
    this.place.now = { scale, x, y, slide };
    this.#stir();
  }

  /**
   * Shows the view that is nearest to this one and keeps the page in its room: a page pushed out of it is
   * hard to find.
   */
  showInRoom(view: View): void {
    this.show(this.#inRoom(view));
  }

  #inRoom(view: View): View {
    return this.sheet ? held(this.sheet, view) : view;
  }

  /** Something covers this part of the room: the place of the page is seen above it, or beside it. */
  makeWay(place: Point, { left, top, right }: Cover): void {
    if (!this.sheet) return;
    const at = toRoom(this.sheet, this.place.now, place);
    const isBelow = top >= 2 * AROUND;
    const isBeside = left >= 2 * AROUND;
    const isCovered = at.x > left - AROUND && at.x < right + AROUND && at.y > top - AROUND;
    if (!isCovered || !(isBelow || isBeside)) return;
    this.#before ??= cornerOf(this.sheet, this.place.now);
    this.hold();
    const way = isBelow ? { x: 0, y: top - AROUND - at.y } : { x: left - AROUND - at.x, y: 0 };
    this.show(moved(this.place.now, way));
  }

  /** The page goes back to where it was before it made way. */
  comeBack(): void {
    const before = this.#before;
    this.#before = null;
    if (!before || !this.sheet) return;
    const now = cornerOf(this.sheet, this.place.now);
    const { width, height } = this.sheet.shown;
    const x = (before.x - now.x) * width * this.scale;
    const y = (before.y - now.y) * height * this.scale;
    this.showInRoom(moved(this.place.now, { x, y }));
  }

  /** The page is pulled out of its place. */
  pull(slide: number): void {
    this.stop();
    this.#slideTo(slide);
  }

  /** Puts a page that was pulled back in its place at once, without a glide. */
  letGo(): void {
    this.pull(0);
  }

  #slideTo(slide: number): void {
    if (slide === this.place.now.slide) return;
    this.place.now = { ...this.place.now, slide };
    this.#stir();
  }

  glideTo(view: View): void {
    const from = this.place.now;
    const to = this.#inRoom(view);
    this.#turning.ease((part) => this.show(between(from, to, part)));
  }

  /** The page comes to its place from so far below it, or from where it has been pulled to. */
  slideHome(from = this.place.now.slide): void {
    if (from === 0) return;
    this.#slideTo(from);
    this.#sliding.ease((part) => this.#slideTo(from * (1 - part)));
  }

  /** Glides back to the home view, in which the page is as wide as the room. */
  goHome(): void {
    this.glideTo(this.#homeView());
  }

  /** Glides to a view of the whole page. */
  fit(): void {
    this.glideTo(WHOLE);
  }

  /** A step closer, or away, about the middle. */
  zoom(factor: number): void {
    if (this.sheet) this.glideTo(zoomed(this.place.now, this.centre, factor));
  }

  /** Moves the page as far as it is hidden there, and answers by how much. */
  scroll(by: Point): Point {
    if (!this.sheet) return { x: 0, y: 0 };
    const went = follow(this.sheet, this.place.now, by);
    if (went.x || went.y) this.show(moved(this.place.now, went));
    return went;
  }

  /** Goes on at this speed, in pixels a second, and slows down. */
  fling(speed: Point): void {
    let before = 0;
    this.#turning.run((passed) => {
      const now = 1 - Math.exp(-passed / FLING);
      const by = ((before - now) * FLING) / 1000;
      before = now;
      const went = this.scroll({ x: speed.x * by, y: speed.y * by });
      return passed < FLING * 5 && (passed === 0 || went.x !== 0 || went.y !== 0);
    });
  }

  /** Leaves the view where it is. */
  hold(): void {
    this.#turning.stop();
  }

  stop(): void {
    this.hold();
    this.#sliding.stop();
  }

  dispose(): void {
    this.stop();
    clearTimeout(this.#still);
  }

  /** One timer for the whole way: a new one at each of its steps would cost as much as the step. */
  #stir(): void {
    this.#stirred = performance.now();
    if (this.moving.now) return;
    this.moving.now = true;
    this.#waitForRest(REST);
  }

  #waitForRest(time: number): void {
    this.#still = setTimeout(() => {
      const left = this.#stirred + REST - performance.now();
      if (left > 0) this.#waitForRest(left);
      else this.#settle();
    }, time);
  }

  #settle(): void {
    clearTimeout(this.#still);
    this.moving.now = false;
    this.drawnScale.now = 2 ** (Math.round(2 * Math.log2(this.scale)) / 2);
  }
}
