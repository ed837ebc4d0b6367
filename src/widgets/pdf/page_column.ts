import { bn } from '../../util/digits';
import { PageDrawings } from './page_drawings';
import type { PdfDocument } from './pdf_library';
import { followPinch } from './pinch';

/** How many heights of the view may go by in a second: faster than that nobody reads, and no page is drawn. */
const FAST = 4;
/** How long after the last movement, in milliseconds, the view counts as still. */
const REST = 120;

/**
 * The column of pages in its view: which are in sight, which one is being read, and the way to
 * another. The style sheet places the pages, whose boxes are all there from the start, empty.
 */
export class PageColumn {
  readonly #view: HTMLElement;
  readonly #pages: HTMLElement[];
  readonly #drawings: PageDrawings;
  readonly #onPage: (number: number) => void;
  readonly #endings: (() => void)[] = [];
  /** What stands at the view's upper edge: a page, and how far down it. */
  #place = { at: 0, part: 0 };
  /** Where a jump has led. Its page counts until the person scrolls on. */
  #jump: { top: number; number: number } | null = null;
  #moved = { top: 0, time: 0 };
  #size = { width: 0, height: 0 };
  #rest: ReturnType<typeof setTimeout> | undefined;

  constructor(document: PdfDocument, view: HTMLElement, onPage: (number: number) => void) {
    const column = div('pdf-column');
    this.#view = view;
    this.#pages = Array.from({ length: document.numPages }, (_, at) => {
      const page = div('pdf-page');
      page.role = 'img';
      page.ariaLabel = `পাতা ${bn(at + 1)}`;
      return page;
    });
    column.append(...this.#pages);
    view.replaceChildren(column);
    this.#drawings = new PageDrawings(document, view, this.#pages);
    this.#onPage = onPage;

    const scrolled = () => this.#scrolled();
    view.addEventListener('scroll', scrolled, { passive: true });
    const sizes = new ResizeObserver(() => this.#resized());
    sizes.observe(view);
    this.#endings.push(
      () => view.removeEventListener('scroll', scrolled),
      () => sizes.disconnect(),
      followPinch(view, column, {
        begin: () => {
          this.#drawings.isHeld = true;
        },
        end: (zoom) => {
          Object.assign(this.#drawings, { zoom, isHeld: false });
          this.#look(true);
        },
      }),
    );
  }

  async goTo(number: number): Promise<void> {
    // Its own height is known then, and the end of the document where it is.
    await this.#drawings.measure(number - 1);
    const page = this.#pages[number - 1]!;
    const gap = this.#pages[0]!.offsetTop;
    this.#view.scrollTop = page.offsetTop - gap;
    this.#jump = { top: this.#view.scrollTop, number };
    this.#onPage(number);
    this.#look(true);
  }

  stop(): void {
    clearTimeout(this.#rest);
    for (const end of this.#endings) end();
    this.#drawings.stop();
  }

  #scrolled(): void {
    if (this.#isTurning()) return;
    const { scrollTop: top, clientHeight: height } = this.#view;
    const time = performance.now();
    const way = Math.abs(top - this.#moved.top);
    const isFast = way / height > (FAST * (time - this.#moved.time)) / 1000;
    this.#moved = { top, time };
    if (isFast) this.#keepPlace();
    else this.#look(false);
    clearTimeout(this.#rest);
    this.#rest = setTimeout(() => this.#rested(), REST);
    this.#tellPage();
  }

  #rested(): void {
    if (!this.#isTurning()) this.#look(true);
  }

  /**
   * The view has another size, and `#resized` comes only with the next frame, which a slow phone takes
   * its time for. Until then the browser has scrolled, not the person: the place must stay as it was.
   */
  #isTurning(): boolean {
    const { clientWidth, clientHeight } = this.#view;
    return clientWidth !== this.#size.width || clientHeight !== this.#size.height;
  }

  /** A phone that is turned shows the same lines as before. */
  #resized(): void {
    const { clientWidth: width, clientHeight: height } = this.#view;
    if (height === 0) return;
    this.#size = { width, height };
    const { at, part } = this.#place;
    const page = this.#pages[at]!;
    if (part > 0 || at > 0) this.#view.scrollTop = page.offsetTop + part * page.offsetHeight;
    this.#look(true);
  }

  #look(isAtRest: boolean): void {
    const [from, to] = this.#keepPlace();
    this.#drawings.show(from, to, isAtRest);
  }

  /** Also of pages that nobody has drawn yet: the phone may be turned at any moment. */
  #keepPlace(): [from: number, to: number] {
    const [from, to] = this.#inSight();
    const page = this.#pages[from]!;
    this.#place = { at: from, part: (this.#view.scrollTop - page.offsetTop) / page.offsetHeight };
    return [from, to];
  }

  #tellPage(): void {
    const { scrollTop, clientHeight, scrollHeight } = this.#view;
    if (this.#jump && Math.abs(scrollTop - this.#jump.top) < 2) {
      this.#onPage(this.#jump.number);
      return;
    }
    this.#jump = null;
    const [from, to] = this.#inSight();
    const isAtEnd = scrollTop > 0 && scrollTop + clientHeight > scrollHeight - 2;
    const seen = (at: number) => {
      const { offsetTop: top, offsetHeight: height } = this.#pages[at]!;
      const part = Math.min(top + height, scrollTop + clientHeight) - Math.max(top, scrollTop);
      return part / Math.min(height, clientHeight);
    };
    let read = isAtEnd ? to : from;
    // The first that is seen in full; else that of which most is seen.
    if (!isAtEnd)
      for (let at = from + 1; at <= to; at++) if (seen(at) > seen(read) + 0.01) read = at;
    this.#onPage(read + 1);
  }

  /** The first and the last page that are in sight, also in part. */
  #inSight(): [from: number, to: number] {
    const { scrollTop, clientHeight } = this.#view;
    const from = this.#firstBelow(scrollTop);
    let to = from;
    while (
      to + 1 < this.#pages.length &&
      this.#pages[to + 1]!.offsetTop < scrollTop + clientHeight
    ) {
      to += 1;
    }
    return [from, to];
  }

  /** The first page that ends below this height; the last one where none does. */
  #firstBelow(height: number): number {
    let [low, high] = [0, this.#pages.length - 1];
    while (low < high) {
      const middle = (low + high) >> 1;
      const { offsetTop, offsetHeight } = this.#pages[middle]!;
      if (offsetTop + offsetHeight > height) high = middle;
      else low = middle + 1;
    }
    return low;
  }
}

function div(className: string): HTMLElement {
  return Object.assign(document.createElement('div'), { className });
}
