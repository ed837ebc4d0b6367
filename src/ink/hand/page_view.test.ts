/*
 * Checks that PageView keeps its place on the page, or its home, when the room changes size.
 * Glides run on frames, which are timers here, so a test lets a second pass before it relies on
 * where a zoom or a fit has ended.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { PageView } from './page_view';
import { edgesOf, toPicture } from './placement';

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('requestAnimationFrame', (step: (now: number) => void) =>
    setTimeout(() => step(performance.now()), 16),
  );
  vi.stubGlobal('cancelAnimationFrame', clearTimeout);
  return () => vi.useRealTimers();
});

const UPRIGHT = { width: 390, height: 700 };
const LYING = { width: 680, height: 330 };

/** A page of paper in such a room. */
function seen(room: typeof UPRIGHT) {
  const view = new PageView();
  // Without a room there is no sheet yet; the first resize lays the page out at home.
  view.lay(0.7, 0);
  view.resize(room);
  return view;
}

/** What of the page stands in the middle of the room, and which part of the room shows paper. */
function look(view: PageView) {
  const sheet = view.sheet!;
  const { left, top, right, bottom } = edgesOf(sheet, view.place.now);
  const { width, height } = sheet.room;
  const shared = (from: number, to: number, size: number) => Math.min(to, size) - Math.max(from, 0);
  const paper = (shared(left, right, width) * shared(top, bottom, height)) / (width * height);
  return { middle: toPicture(sheet, view.place.now, view.centre), paper };
}

test.each([
  ['upright', UPRIGHT, LYING],
  ['lying', LYING, UPRIGHT],
])(
  'a page that is seen from close by, %s, stays where it was when the device is turned',
  (_, room, other) => {
    const view = seen(room);
    view.zoom(2.5);
    vi.advanceTimersByTime(1000);
    // Away from the centre, so that a view merely centred anew would fail: upright, the middle
    // goes from 0.5 to about 0.56 of the page's height.
    view.scroll({ x: 60, y: 90 });
    const { middle } = look(view);
    view.resize(other);
    const now = look(view);
    expect(now.paper).toBeGreaterThan(0.95);
    expect(now.middle.y).toBeCloseTo(middle.y);
  },
);

test('a page that is whole is at home where that is its home', () => {
  const view = seen(LYING);
  expect(view.home.now).toBeGreaterThan(2);
  view.fit();
  vi.advanceTimersByTime(1000);
  // The page was 231 pixels wide and would be 390 now: staying as large would take a scale of
  // 0.59, which is raised to 1.
  view.resize(UPRIGHT);
  expect([view.scale, view.home.now]).toEqual([1, 1]);
});
