/*
 * Checks the outline of pen strokes by building level lines in pixels and measuring the distance
 * between their upper and lower edge at a chosen x.
 */
import { expect, test } from 'vitest';
import { InkStroke } from '../model/ink_stroke';
import { type PenOutline, penOutline } from './pen_outline';

const SIZE = { width: 1000, height: 2000 };
const THINNEST = 0.6;

/** A stroke through these pixels of the picture. */
const draw = (width: number, ...points: [number, number][]): PenOutline =>
  penOutline(
    new InkStroke({
      color: '#1C1C1C',
      width: width / SIZE.width,
      points: points.map(([x, y]) => ({ x: x / SIZE.width, y: y / SIZE.height })),
    }),
    SIZE,
    THINNEST,
  );

/** How broad a level line is at this x. */
function breadth(outline: PenOutline, at: number): number {
  if ('dot' in outline) throw new Error('A dot');
  const { edge } = outline;
  const near: number[] = [];
  // The edge holds x and y in turn. Some point must lie within 2 pixels of the x asked for: with
  // none, the result is -Infinity.
  for (let i = 0; i < edge.length; i += 2) {
    if (Math.abs(edge[i]! - at) < 2) near.push(edge[i + 1]!);
  }
  return Math.max(...near) - Math.min(...near);
}

/** A level line from 100 on, with a point every so many pixels. */
const line = (width: number, step: number, length = 400) =>
  draw(
    width,
    ...Array.from({ length: length / step + 1 }, (_, at): [number, number] => [
      100 + at * step,
      500,
    ]),
  );

// With a pen of 10 the radius is 0.6 * 10 = 6, and a line shorter than 0.8 * 10 = 8 pixels stays a
// dot: 7 does, 9 doesn't.
test('a short touch leaves a dot', () => {
  const dot = { dot: { x: 100, y: 500 }, radius: expect.closeTo(6) };
  expect(draw(10, [100, 500])).toEqual(dot);
  expect(draw(10, [100, 500], [100.005, 500])).toEqual(dot);
  expect(draw(10, [100, 500], [107, 500])).toEqual(dot);
  expect(draw(10, [100, 500], [109, 500])).toHaveProperty('edge');
});

test('a line swells where the hand is slow, and runs out at its ends', () => {
  const slow = line(10, 5);
  expect(breadth(slow, 300)).toBeCloseTo(11, 1);
  // Steps of 20 pen widths push the pressure down towards 0.72; halfway along it is about 0.8, so
  // 8 pixels.
  expect(breadth(line(10, 200, 1000), 600)).toBeLessThan(8.5);
  expect(breadth(slow, 100)).toBeLessThan(7.5);
  expect(breadth(slow, 500)).toBeLessThan(5.5);
  // Both lie 20 pixels from an end, but the line thins over its last 60 pixels and only its first
  // 35.
  expect(breadth(slow, 480)).toBeLessThan(breadth(slow, 120));
});

test('no line is too thin to be seen, or broader than a finger', () => {
  expect(breadth(line(0.01, 1), 300)).toBeCloseTo(1.1 * THINNEST, 1);
  // The pen is held to 40, and a slow hand makes it 1.1 times as broad.
  expect(breadth(line(50, 20, 800), 500)).toBeCloseTo(44, 0);
});
