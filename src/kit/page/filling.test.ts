/*
 * Checks that a second `show` with other keys draws only the cards that don't have the wanted look
 * yet.
 */
import { expect, test, vi } from 'vitest';
import { Filling } from './filling';

test('a list that grows and shrinks draws what is new, and what is still there only once', async () => {
  // One card of 300 fills this window, so only the first key is drawn by the constructor.
  vi.stubGlobal('window', { innerHeight: 300 });
  vi.stubGlobal('requestAnimationFrame', (drawn: () => void) => setTimeout(drawn));
  const filling = new Filling<'rows'>(['7', '4'], 'rows');
  const drawn: string[] = [];
  const draw = (key: string) =>
    filling.look(key).watch(() => {
      drawn.push(key);
      // The view says so once the card stands there.
      queueMicrotask(() => filling.isThere(key));
    });
  for (const key of ['7', '4', '9', '2']) draw(key);
  // The first screenful comes with the page.
  expect([filling.look('7').now, filling.look('4').now]).toEqual(['rows', null]);
  await filling.show(['7', '4'], 'rows');
  await filling.show(['7', '9', '2'], 'rows');
  // '7' is missing because it had its look before anyone watched.
  expect(drawn).toEqual(['4', '9', '2']);
});
