/*
 * Checks the geometry of placement with plain numbers, without a PageView. Most cases lay a page
 * of aspect 0.75 in one room, where it stands 450 wide with 175 free on either side, and then
 * compare its edges or the view itself.
 */
import { expect, test } from 'vitest';
import {
  edgesOf,
  follow,
  held,
  homeScale,
  homeView,
  layOut,
  toPicture,
  toRoom,
  WHOLE,
  zoomed,
} from './placement';

const ROOM = { width: 800, height: 600 };

test('at home a page is as wide as its room, with its top in view, or its bottom', () => {
  // 450 × 600 in the middle of the room.
  const sheet = layOut(ROOM, 0.75, 0);
  const top = edgesOf(sheet, homeView(sheet));
  expect(top).toMatchObject({ left: 0, top: 0, right: 800 });
  const bottom = edgesOf(sheet, homeView(sheet, true));
  expect(bottom.bottom).toBeCloseTo(600);
  // As wide as the room the page is 1066.7 high, so 466.7 of it is hidden above.
  expect(bottom.top).toBeCloseTo(600 - 800 / 0.75);
});

// The first row gives 454 / 450 = 1.009, which is under 1.02 and so shows the whole page. In the
// second the page is 120 wide: 6.67 would fill the room, but 3 is the limit.
test.each([
  ['nearly as wide as the room already: all of it', { width: 454, height: 600 }, 0.75, 0, 1],
  ['narrow: three times at most, from the left edge', ROOM, 0.2, 0, 3],
  ['lying on its side it is as wide as it is high', ROOM, 0.75, 1, 1],
  ['standing on its head it fits as before', ROOM, 0.75, 2, 800 / 450],
])('%s', (_, room, aspect, turns, scale) => {
  const sheet = layOut(room, aspect, turns);
  const home = homeView(sheet);
  expect(home.scale).toBeCloseTo(scale);
  // One decimal only: homeScale answers 1.009 in the first row, where homeView settles for 1.
  expect(homeScale(sheet)).toBeCloseTo(scale, 1);
  if (scale !== 1) expect(edgesOf(sheet, home).left).toBeCloseTo(0);
  else expect(home).toEqual(WHOLE);
});

test('a zoom keeps the point under the fingers, between the whole page and eight times', () => {
  const at = { x: 200, y: 100 };
  expect(zoomed(WHOLE, at, 2)).toEqual({ scale: 2, x: -200, y: -100 });
  expect(zoomed(WHOLE, at, 100).scale).toBe(8);
  // 2 × 0.01 is raised to 1, so the offsets shrink by the half that was really zoomed: 200 + (-200
  // - 200) × 0.5 = 0.
  expect(zoomed({ scale: 2, x: -200, y: -100 }, at, 0.01)).toEqual({ scale: 1, x: 0, y: 0 });
});

test('a page follows a scroll only as far as it is hidden there', () => {
  const sheet = layOut(ROOM, 0.75, 0);
  const home = homeView(sheet);
  const hidden = 800 / 0.75 - 600;
  // Nothing is hidden sideways. `toEqual` tells -0 from 0, which is why follow adds 0 to its
  // results.
  expect(follow(sheet, home, { x: 50, y: 100 })).toEqual({ x: 0, y: -100 });
  expect(follow(sheet, home, { x: 0, y: 9999 }).y).toBeCloseTo(-hidden);
  expect(follow(sheet, home, { x: 0, y: -50 })).toEqual({ x: 0, y: 0 });
});

test('a page that was moved off its room comes back to the edge', () => {
  const sheet = layOut(ROOM, 0.75, 0);
  const home = homeView(sheet);
  expect(held(sheet, { ...home, y: home.y + 300 }).y).toBeCloseTo(home.y);
  // A page narrower than the room may stand anywhere within it: 175 lies between 0 and the spare
  // 350.
  expect(held(sheet, WHOLE)).toEqual(WHOLE);
});

test.each([
  [0, { x: 0, y: 0 }],
  [1, { x: 0, y: 1 }],
  [2, { x: 1, y: 1 }],
  [3, { x: 1, y: 0 }],
])(
  'turned %i times, the top left of the screen is another corner of the photo',
  (turns, corner) => {
    const sheet = layOut(ROOM, 0.75, turns);
    const view = { scale: 2.5, x: -300, y: -120 };
    const { left, top, right, bottom } = edgesOf(sheet, view);
    const spot = { x: left + 12, y: top + 34 };
    const back = toRoom(sheet, view, toPicture(sheet, view, spot));
    expect([back.x, back.y]).toEqual([expect.closeTo(spot.x), expect.closeTo(spot.y)]);
    // For one turn, the corner at (-400, -300) from the middle becomes (-300, 400) on a picture of
    // 600 × 800, thus (0, 1).
    const there = toPicture(sheet, view, { x: left, y: top });
    expect(there.x).toBeCloseTo(corner.x);
    expect(there.y).toBeCloseTo(corner.y);
    const middle = toPicture(sheet, view, { x: (left + right) / 2, y: (top + bottom) / 2 });
    expect(middle.x).toBeCloseTo(0.5);
    expect(middle.y).toBeCloseTo(0.5);
  },
);
