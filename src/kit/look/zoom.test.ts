/*
 * Checks the zoom arithmetic on plain numbers: first growing, moving and the limits of `zoomed`,
 * then `turned`, which must keep size and middle when the box changes shape.
 */
import { expect, test } from 'vitest';
import { turned, WHOLE, zoomed } from './zoom';

const box = { width: 100, height: 200 };
const at = { x: 50, y: 50 };

test('what is under the fingers stays there, and the picture fills its box', () => {
  const large = zoomed(WHOLE, { at, factor: 2 }, box, 6);
  expect(large).toEqual({ scale: 2, x: -50, y: -50 });
  // The move right would give x = -50 + 80 = 30 and bare the left edge, so it stops at 0; y has
  // room and becomes -70.
  expect(zoomed(large, { at, by: { x: 80, y: -20 } }, box, 6)).toEqual({ scale: 2, x: 0, y: -70 });
  expect(zoomed(large, { at, factor: 9 }, box, 6).scale).toBe(6);
  expect(zoomed(large, { at, factor: 0.1 }, box, 6)).toEqual({ scale: 1, x: 0, y: 0 });
});

// From scale 2.5 these come to about 3.57, 1.75 and 1.25: all between 1 and 6, else the size could
// not stay.
test.each([
  ['a page, from upright to lying', { width: 400, height: 800 }, { width: 800, height: 400 }, 0.7],
  ['the same back', { width: 800, height: 400 }, { width: 400, height: 800 }, 0.7],
  ['a wide picture', { width: 400, height: 800 }, { width: 800, height: 400 }, 2],
])('%s: what was in the middle stays there, as large as before', (_, before, after, aspect) => {
  const widthIn = ({ width, height }: typeof before) => Math.min(width, height * aspect);
  /** Where the picture's place in the middle of the box is, in parts of its width from its own middle. */
  const middle = ({ scale, x, y }: typeof WHOLE, { width, height }: typeof before) =>
    [(width / 2 - x) / scale - width / 2, (height / 2 - y) / scale - height / 2].map(
      (far) => far / widthIn({ width, height }),
    );
  // A little off the middle, so that a lost or swapped offset shows, yet near enough that no edge
  // stops the picture.
  const at = { x: before.width * 0.53, y: before.height * 0.48 };
  const close = zoomed(WHOLE, { at, factor: 2.5 }, before, 6);
  const now = turned(close, before, after, aspect, 6);
  expect(now.scale * widthIn(after)).toBeCloseTo(close.scale * widthIn(before));
  const [x, y] = middle(close, before);
  expect(middle(now, after)).toEqual([expect.closeTo(x!), expect.closeTo(y!)]);
  expect(turned(WHOLE, before, after, aspect, 6)).toEqual(WHOLE);
});
