/** What Chromium tells of things that a frame drew elsewhere than the one before; scrolling isn't. */
interface Shift {
  sources: readonly { node: Node | null; previousRect: DOMRect; currentRect: DOMRect }[];
}

/** Chromium names no more than so many of the things that have moved. */
const MOST = 5;

/** What has moved in the last second. */
let shifts: (Shift & { at: number })[] = [];
let observer: PerformanceObserver | undefined;

/** Browsers that tell nothing of moved things do without this guard. */
export function watchMoves(): void {
  observer = new PerformanceObserver((list) => keep(list.getEntries()));
  observer.observe({ type: 'layout-shift' });
}

function keep(entries: PerformanceEntry[]): void {
  const at = performance.now();
  const news = entries.map((entry) => ({ at, sources: (entry as unknown as Shift).sources }));
  shifts = [...shifts.filter((shift) => shift.at > at - 1000), ...news];
}

export const holds = ({ left, right, top, bottom }: DOMRect, x: number, y: number): boolean =>
  left <= x && x <= right && top <= y && y <= bottom;

/**
 * Whether a thing that lies under a point now has moved there since: then a press at that point was meant
 * for something else. `isPushed` tells whether something came or went before the thing.
 */
export function wasMovedTo(
  thing: Element,
  [x, y]: readonly [number, number],
  since: number,
  isPushed: () => boolean,
): boolean {
  keep(observer?.takeRecords() ?? []);
  const recent = shifts.filter(({ at }) => at > since);
  if (recent.length === 0) return false;
  const box = thing.getBoundingClientRect();
  let [wayX, wayY] = [0, 0];
  return recent.toReversed().some((shift) => {
    const source = sourceOf(shift, thing, isPushed);
    if (!source) return false;
    const { previousRect: from, currentRect: to } = source;
    wayX += to.x - from.x;
    wayY += to.y - from.y;
    // Without a size it was out of sight.
    return from.width === 0 || from.height === 0 || !holds(box, x + wayX, y + wayY);
  });
}

/**
 * The named thing that it stands in. In a row of which not all are named, one of the others: those behind
 * it have moved alone where nothing pushed it.
 */
function sourceOf({ sources }: Shift, thing: Element, isPushed: () => boolean) {
  const around = sources.find(({ node }) => node?.contains(thing));
  if (around || sources.length < MOST) return around;
  return sources.find(
    ({ node }) => node?.parentElement?.contains(thing) && (isBefore(node, thing) || isPushed()),
  );
}

export const isBefore = (one: Node, other: Node): boolean =>
  (one.compareDocumentPosition(other) & Node.DOCUMENT_POSITION_FOLLOWING) > 0;
