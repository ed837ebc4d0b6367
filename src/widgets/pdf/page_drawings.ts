import type { PDFPageProxy, RenderTask } from 'pdfjs-dist';
import type { PdfDocument } from './pdf_library';

/** How many points a canvas has at most: a phone has no memory for more. */
const MOST_POINTS = 6_000_000;
/** How far beyond the view a zoomed page is drawn sharp, in widths and heights of the view. */
const MARGIN = 0.2;
/** Nobody sees a smaller difference between two sizes. */
const isAlike = (a: number, b: number) => Math.abs(a / b - 1) < 0.05;

interface Box {
  left: number;
  top: number;
  width: number;
  height: number;
}

interface Drawn {
  whole?: HTMLCanvasElement;
  /** Lies over it where the page is zoomed: which part of it, and how wide the page was then. */
  sharp?: { canvas: HTMLCanvasElement; part: Box; pageWidth: number };
}

/**
 * Draws the pages in sight, and their neighbours, into their boxes; all others are empty, so that only
 * a handful takes memory. One is drawn at a time, the most wanted first.
 */
export class PageDrawings {
  readonly #document: PdfDocument;
  readonly #view: HTMLElement;
  readonly #boxes: HTMLElement[];
  readonly #drawn = new Map<number, Drawn>();
  readonly #measured = new Set<number>();
  /** Pages that the library can't draw stay white. */
  readonly #broken = new Set<number>();
  #sight = { from: 0, to: 0, isAtRest: false };
  #running: { at: number; task?: RenderTask } | null = null;
  /** What it took to draw this page is still there, for its other parts. */
  #last: PDFPageProxy | null = null;
  #isStopped = false;
  zoom = 1;
  /** While fingers zoom nothing new is drawn. */
  isHeld = false;

  constructor(document: PdfDocument, view: HTMLElement, boxes: HTMLElement[]) {
    this.#document = document;
    this.#view = view;
    this.#boxes = boxes;
  }

  /** The pages from one to another are in sight now. */
  show(from: number, to: number, isAtRest: boolean): void {
    this.#sight = { from, to, isAtRest };
    for (const at of [...this.#drawn.keys()]) if (!this.#isNear(at)) this.#clear(at);
    if (this.#running && !this.#isNear(this.#running.at)) this.#running.task?.cancel();
    void this.#work();
  }

  /** Gives a page's box the page's own shape. Until then it has that of the first page. */
  async measure(at: number): Promise<PDFPageProxy> {
    const page = await this.#document.getPage(at + 1);
    if (!this.#measured.has(at)) {
      this.#measured.add(at);
      const { width, height } = page.getViewport({ scale: 1 });
      const shape = `${width} / ${height}`;
      if (at === 0) this.#boxes[0]!.parentElement!.style.setProperty('--shape', shape);
      this.#boxes[at]!.style.aspectRatio = shape;
    }
    return page;
  }

  stop(): void {
    this.#isStopped = true;
    this.#running?.task?.cancel();
    for (const at of [...this.#drawn.keys()]) this.#clear(at);
  }

  #isNear(at: number): boolean {
    return at >= this.#sight.from - 1 && at <= this.#sight.to + 1;
  }

  async #work(): Promise<void> {
    if (this.#running) return;
    for (let next = this.#next(); next; next = this.#next()) {
      this.#running = { at: next.at };
      try {
        await (next.isWhole ? this.#drawWhole(next.at) : this.#drawPart(next.at));
      } catch (e) {
        if ((e as Error).name !== 'RenderingCancelledException') this.#broken.add(next.at);
      }
      delete this.#boxes[next.at]!.dataset.coming;
      this.#running = null;
    }
  }

  /** What is missing most: pages in sight, then their sharp parts, then the pages beside them. */
  #next(): { at: number; isWhole: boolean } | null {
    if (this.#isStopped || this.isHeld) return null;
    const { from, to, isAtRest } = this.#sight;
    const inSight = Array.from({ length: to - from + 1 }, (_, step) => from + step);
    const sound = (at: number) => at in this.#boxes && !this.#broken.has(at);
    const lacksWhole = (at: number) => sound(at) && this.#lacksWhole(at);
    const whole = inSight.find(lacksWhole);
    if (whole !== undefined) return { at: whole, isWhole: true };
    if (!isAtRest) return null;
    const part = inSight.find((at) => sound(at) && this.#lacksPart(at));
    if (part !== undefined) return { at: part, isWhole: false };
    const beside = [to + 1, from - 1].find(lacksWhole);
    return beside === undefined ? null : { at: beside, isWhole: true };
  }

  /** How many points wide a page is drawn that is not zoomed. */
  #wholeWidth(at: number): number {
    const { offsetWidth, offsetHeight } = this.#boxes[at]!;
    const wanted = (offsetWidth / this.zoom) * devicePixelRatio;
    return Math.round(Math.min(wanted, Math.sqrt((MOST_POINTS * offsetWidth) / offsetHeight)));
  }

  #lacksWhole(at: number): boolean {
    const whole = this.#drawn.get(at)?.whole;
    return !whole || !isAlike(whole.width, this.#wholeWidth(at));
  }

  #lacksPart(at: number): boolean {
    const { offsetWidth: pageWidth } = this.#boxes[at]!;
    const { whole, sharp } = this.#drawn.get(at) ?? {};
    if (whole && whole.width > pageWidth * devicePixelRatio * 0.95) {
      this.#dropSharp(at);
      return false;
    }
    if (!sharp || !isAlike(sharp.pageWidth, pageWidth)) return true;
    const seen = this.#partInSight(at, 0);
    const { left, top, width, height } = sharp.part;
    return (
      seen.left < left - 1 ||
      seen.top < top - 1 ||
      seen.left + seen.width > left + width + 1 ||
      seen.top + seen.height > top + height + 1
    );
  }

  /** Which part of a page is in sight, or no further away than `margin`. */
  #partInSight(at: number, margin: number): Box {
    const box = this.#boxes[at]!;
    const { scrollLeft, scrollTop, clientWidth, clientHeight } = this.#view;
    const span = (scroll: number, room: number, start: number, length: number) => {
      const from = Math.max(0, Math.floor(scroll - margin * room - start));
      const to = Math.min(length, Math.ceil(scroll + room + margin * room - start));
      return [from, Math.max(1, to - from)] as const;
    };
    const [left, width] = span(scrollLeft, clientWidth, box.offsetLeft, box.offsetWidth);
    const [top, height] = span(scrollTop, clientHeight, box.offsetTop, box.offsetHeight);
    return { left, top, width, height };
  }

  async #drawWhole(at: number): Promise<void> {
    const box = this.#boxes[at]!;
    box.dataset.coming = '';
    const page = await this.measure(at);
    const width = this.#wholeWidth(at);
    const scale = width / page.getViewport({ scale: 1 }).width;
    const height = Math.round(page.getViewport({ scale }).height);
    const canvas = await this.#render(page, scale, { left: 0, top: 0, width, height });
    if (!canvas) return;
    const drawn = this.#drawn.get(at) ?? {};
    this.#drawn.set(at, drawn);
    box.prepend(canvas);
    discard(drawn.whole);
    drawn.whole = canvas;
  }

  async #drawPart(at: number): Promise<void> {
    const { offsetWidth: pageWidth, offsetHeight: pageHeight } = this.#boxes[at]!;
    const part = this.#partInSight(at, MARGIN);
    const most = Math.sqrt(MOST_POINTS / (part.width * part.height));
    const density = Math.min(devicePixelRatio, most);
    const page = await this.measure(at);
    const scale = (pageWidth * density) / page.getViewport({ scale: 1 }).width;
    const points = {
      left: part.left * density,
      top: part.top * density,
      width: Math.round(part.width * density),
      height: Math.round(part.height * density),
    };
    const canvas = await this.#render(page, scale, points);
    if (!canvas) return;
    Object.assign(canvas.style, {
      left: `${(part.left / pageWidth) * 100}%`,
      top: `${(part.top / pageHeight) * 100}%`,
      width: `${(part.width / pageWidth) * 100}%`,
      height: `${(part.height / pageHeight) * 100}%`,
    });
    this.#boxes[at]!.append(canvas);
    this.#dropSharp(at);
    this.#drawn.get(at)!.sharp = { canvas, part, pageWidth };
  }

  /** Nothing where the page has been left meanwhile. */
  async #render(page: PDFPageProxy, scale: number, part: Box): Promise<HTMLCanvasElement | null> {
    const at = page.pageNumber - 1;
    if (this.#isStopped || !this.#isNear(at)) return null;
    if (this.#last !== page) this.#last?.cleanup();
    this.#last = page;
    const canvas = document.createElement('canvas');
    canvas.width = part.width;
    canvas.height = part.height;
    const viewport = page.getViewport({ scale, offsetX: -part.left, offsetY: -part.top });
    const task = page.render({ canvas, viewport });
    if (this.#running) this.#running.task = task;
    await task.promise;
    return this.#isStopped || !this.#isNear(at) ? null : canvas;
  }

  #dropSharp(at: number): void {
    const drawn = this.#drawn.get(at);
    discard(drawn?.sharp?.canvas);
    delete drawn?.sharp;
  }

  #clear(at: number): void {
    this.#dropSharp(at);
    discard(this.#drawn.get(at)?.whole);
    this.#drawn.delete(at);
  }
}

/** Its memory is free at once, not when the browser next tidies up. */
function discard(canvas: HTMLCanvasElement | undefined): void {
  if (!canvas) return;
  canvas.remove();
  canvas.width = 0;
}
