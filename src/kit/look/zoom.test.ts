import { expect, test } from 'vitest';
import { WHOLE, zoomed } from './zoom';

const box = { width: 100, height: 200 };
const at = { x: 50, y: 50 };

test('what is under the fingers stays there, and the picture fills its box', () => {
  const large = zoomed(WHOLE, { at, factor: 2 }, box, 6);
  expect(large).toEqual({ scale: 2, x: -50, y: -50 });
  expect(zoomed(large, { at, by: { x: 80, y: -20 } }, box, 6)).toEqual({ scale: 2, x: 0, y: -70 });
  expect(zoomed(large, { at, factor: 9 }, box, 6).scale).toBe(6);
  expect(zoomed(large, { at, factor: 0.1 }, box, 6)).toEqual({ scale: 1, x: 0, y: 0 });
});
