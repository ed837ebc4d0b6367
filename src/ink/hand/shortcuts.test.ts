/*
 * Checks which key presses find an effect, with drawing allowed and without it, and that the
 * effects for going back and forward reach the marker. The table asks only whether shortcutFor
 * answers something; the last test also runs the answer, on mocks.
 */
import { expect, test, vi } from 'vitest';
import { type Keys, shortcutFor } from './shortcuts';

/**
 * Each letter in `held` sets one modifier, so 'ms' means Meta with Shift.
 */
const press = (key: string, held = ''): Keys => ({
  key,
  ctrlKey: held.includes('c'),
  shiftKey: held.includes('s'),
  altKey: held.includes('a'),
  metaKey: held.includes('m'),
});

// The two booleans are the answers expected with drawing allowed and then without.
test.each([
  ['an arrow turns the page', press('ArrowRight'), true, true],
  ['with another key it is for somebody else', press('ArrowRight', 's'), false, false],
  ['a sign counts, however it is typed', press('+', 's'), true, true],
  ['a letter chooses a tool, where there are tools', press('p'), true, false],
  ['with Ctrl it is the browser’s', press('p', 'c'), false, false],
  ['a step back', press('z', 'c'), true, false],
  ['a step forward', press('Z', 'ms'), true, false],
  ['any other key', press('Tab'), false, false],
  ['a name that every object has', press('constructor'), false, false],
])('%s', (_, keys, drawing, reading) => {
  expect(Boolean(shortcutFor(keys, true))).toBe(drawing);
  expect(Boolean(shortcutFor(keys, false))).toBe(reading);
});

test('Ctrl and Z go back, with Shift forward', () => {
  const marker = { undo: vi.fn(), redo: vi.fn() };
  shortcutFor(press('z', 'c'), true)?.(marker as never);
  expect(marker.undo).toHaveBeenCalledOnce();
  shortcutFor(press('Z', 'cs'), true)?.(marker as never);
  expect(marker.redo).toHaveBeenCalledOnce();
});
