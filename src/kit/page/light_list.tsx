import './light_list.css';
import {
  type ReactElement,
  startTransition,
  useDeferredValue,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { flushSync } from 'react-dom';
import { CrashBoundary } from './crash_card';
import { HeldPart } from './held';

/** How many rows come and go together: few enough to be drawn between two frames. */
const STRETCH = 4;
/** How high is a row that nobody has seen, in pixels. */
const HEIGHT = 110;
/** How far around what is seen, in pixels, rows have to be there while somebody scrolls. */
const NEAR = 700;
/** How far around what is seen rows are drawn ahead, and kept, while the list is at rest. */
const AHEAD = 12000;
/** How long after the last move, in milliseconds, the list is at rest. */
const REST = 120;
/** How much of what stands above a new list is in sight, in pixels, once the page is back at its start. */
const GAP = 12;
/** With more rows than this, taking a list away takes so long that the new one would have to wait. */
const MANY = 40;

interface Props {
  /** Another number with another question: the first rows of its answer need not wait for anything else. */
  turn?: number | string;
  children: readonly ReactElement[];
}

/**
 * Rows below each other, of which there may be thousands, and which hold nothing of their own: what is
 * far away is let go, and drawn anew when somebody comes near it. What is typed or opened in a row would
 * be lost; `LongList` keeps it. Each row has a `key`.
 */
export function LightList({ turn = 0, children }: Props) {
  const turnBefore = useDeferredValue(turn);
  const before = useDeferredValue(children);
  return [
    <Rows key={turn} anew={turnBefore !== turn}>
      {children}
    </Rows>,
    // The list before is only hidden at first, and goes once the new one has been painted.
    turnBefore !== turn && before.length > MANY && (
      <Rows key={turnBefore} leaving>
        {before}
      </Rows>
    ),
  ];
}

interface RowsProps {
  /** They take the place of the rows of another question. */
  anew?: boolean;
  leaving?: boolean;
  children: readonly ReactElement[];
}

function Rows({ anew, leaving, children }: RowsProps) {
  const box = useRef<HTMLDivElement>(null);
  const [near] = useState(() => new Nearness());
  const isAnew = useEffectEvent(() => anew);
  useLayoutEffect(() => (isAnew() ? onceLaidOut(box.current!, showStart) : undefined), []);
  const starts = children.map((_, at) => at).filter((at) => at % STRETCH === 0);
  return (
    // biome-ignore lint/a11y/useSemanticElements: between it and its items stand the stretches
    <div ref={box} role="list" className="k-light-list" data-key="long-list" data-leaving={leaving}>
      {starts.map((start) => (
        <Stretch key={start} start={start} of={children.length} near={near}>
          {children.slice(start, start + STRETCH)}
        </Stretch>
      ))}
    </div>
  );
}

/** Runs before the list is painted, once the browser has laid it out: to ask sooner would lay it out twice. */
function onceLaidOut(box: HTMLElement, then: (box: HTMLElement) => void): () => void {
  const observer = new ResizeObserver(() => {
    observer.disconnect();
    then(box);
  });
  observer.observe(box);
  return () => observer.disconnect();
}

/** Who was far down in the list before is not left somewhere in the new one. */
function showStart(list: HTMLElement): void {
  const scroller = list.closest('.k-scroll');
  if (!scroller?.scrollTop) return;
  const above = scroller.getBoundingClientRect().top - list.getBoundingClientRect().top;
  if (above > 0) scroller.scrollTop -= above + GAP;
}

interface StretchProps {
  start: number;
  of: number;
  near: Nearness;
  children: readonly ReactElement[];
}

function Stretch({ start, of, near, children }: StretchProps) {
  const box = useRef<HTMLDivElement>(null);
  // The height in place of rows that are far away; none while they are there.
  const [height, setHeight] = useState(start === 0 ? null : HEIGHT * children.length);
  const [isFocused, setFocused] = useState(false);
  const [isSeen, setSeen] = useState(start === 0);
  const isThere = height === null || isFocused;
  // What is off the screen changes once the rest has been painted.
  const later = useDeferredValue(children);
  const rows = isSeen ? children : later;
  useEffect(() => {
    const { current } = box;
    const look = (event: Event) =>
      setSeen(!(event as ContentVisibilityAutoStateChangeEvent).skipped);
    current!.addEventListener('contentvisibilityautostatechange', look);
    const end = near.watch(current!, {
      // At once: in a fast scroll the browser leaves no time between its frames.
      draw: () => flushSync(() => setHeight(null)),
      letGo: (height) => startTransition(() => setHeight(height)),
    });
    return () => {
      current!.removeEventListener('contentvisibilityautostatechange', look);
      end();
    };
  }, [near]);
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it hears only where the focus is
    <div
      ref={box}
      style={isThere ? undefined : { height: height! }}
      // Rows with the focus in them are never let go.
      onFocus={() => setFocused(true)}
      onBlur={() => setFocused(false)}
    >
      {isThere &&
        rows.map((row, at) => (
          // biome-ignore lint/a11y/useSemanticElements: as the list around it
          <div
            key={row.key}
            role="listitem"
            data-at={start + at}
            aria-posinset={start + at + 1}
            aria-setsize={of}
          >
            <HeldPart>
              <CrashBoundary>{row}</CrashBoundary>
            </HeldPart>
          </div>
        ))}
    </div>
  );
}

interface Watched {
  draw: () => void;
  /** Hears the height that the box had. */
  letGo: (height: number) => void;
}

/** Draws those of many boxes in one scroller to which somebody comes near, one in each frame. */
class Nearness {
  readonly #watched = new Map<Element, Watched>();
  /** They wait for their turn, each with its place in the scroller's content. */
  readonly #waiting = new Map<Element, number>();
  #scroller: Element | null = null;
  #observer: IntersectionObserver | null = null;
  #frame = 0;
  #top = 0;
  #movedAt = 0;

  /** Until the answered function is called. */
  watch(box: Element, watched: Watched): () => void {
    this.#watched.set(box, watched);
    this.#scroller ??= box.closest('.k-scroll');
    this.#observer ??= new IntersectionObserver((entries) => this.#look(entries), {
      root: this.#scroller,
      rootMargin: `${AHEAD}px 0px`,
    });
    this.#observer.observe(box);
    return () => {
      this.#watched.delete(box);
      this.#waiting.delete(box);
      this.#observer?.unobserve(box);
    };
  }

  #look(entries: readonly IntersectionObserverEntry[]): void {
    const top = this.#scroller?.scrollTop ?? 0;
    for (const { target, isIntersecting, boundingClientRect } of entries) {
      if (isIntersecting) this.#waiting.set(target, boundingClientRect.top + top);
      // On a page that is covered all of it seems far away, and stays as it is.
      else if (target.checkVisibility()) {
        this.#waiting.delete(target);
        this.#watched.get(target)?.letGo(boundingClientRect.height);
      }
    }
    this.#go();
  }

  #go(): void {
    if (this.#waiting.size > 0) this.#frame ||= requestAnimationFrame((now) => this.#drawNext(now));
  }

  /** First what is nearest; while somebody scrolls, nothing that can wait. */
  #drawNext(now: number): void {
    this.#frame = 0;
    const top = this.#scroller?.scrollTop ?? 0;
    if (top !== this.#top) this.#movedAt = now;
    this.#top = top;
    const middle = top + window.innerHeight / 2;
    let next: Element | null = null;
    let least = now - this.#movedAt > REST ? Infinity : NEAR + window.innerHeight / 2;
    for (const [box, place] of this.#waiting) {
      const away = Math.abs(place - middle);
      if (away < least) [next, least] = [box, away];
    }
    if (next) {
      this.#waiting.delete(next);
      this.#watched.get(next)?.draw();
    }
    this.#go();
  }
}
