import type { Marker } from './marker';
import { pickStamp, pickTool } from './tools';

type Effect = (marker: Marker) => void;

/** Keys without a character: only without any other key held. */
const MOVES = new Map<string, Effect>([
  ['ArrowLeft', (marker) => marker.turnPage(-1)],
  ['PageUp', (marker) => marker.turnPage(-1)],
  ['ArrowRight', (marker) => marker.turnPage(1)],
  ['PageDown', (marker) => marker.turnPage(1)],
  ['ArrowDown', (marker) => marker.scroll({ x: 0, y: 120 })],
  ['ArrowUp', (marker) => marker.scroll({ x: 0, y: -120 })],
]);

/** By the character that was typed, whichever key gives it. */
const VIEWS = new Map<string, Effect>([
  ['+', (marker) => marker.view.zoom(1.4)],
  ['=', (marker) => marker.view.zoom(1.4)],
  ['-', (marker) => marker.view.zoom(1 / 1.4)],
  ['0', (marker) => marker.view.fit()],
  ['r', (marker) => marker.rotate()],
]);

/** Only where the page may be drawn on. */
const TOOLS = new Map<string, Effect>([
  ['p', (marker) => pickTool(marker, 'pen')],
  ['m', (marker) => pickTool(marker, 'marker')],
  ['e', (marker) => pickTool(marker, 'eraser')],
  ['h', (marker) => pickTool(marker, 'hand')],
  ['t', pickStamp],
  ['n', (marker) => pickTool(marker, 'mark')],
]);

const STEPS = new Map<string, Effect>([
  ['ctrl+z', (marker) => marker.undo()],
  ['meta+z', (marker) => marker.undo()],
  ['ctrl+y', (marker) => marker.redo()],
  ['ctrl+shift+z', (marker) => marker.redo()],
  ['meta+shift+z', (marker) => marker.redo()],
]);

export type Keys = Pick<KeyboardEvent, 'key' | 'ctrlKey' | 'shiftKey' | 'altKey' | 'metaKey'>;

/** What a key does on the page; none when it is not for the page. */
export function shortcutFor(keys: Keys, canDraw: boolean): Effect | undefined {
  const { ctrlKey, shiftKey, altKey, metaKey } = keys;
  const key = keys.key.length === 1 ? keys.key.toLowerCase() : keys.key;
  if (altKey) return undefined;
  if (ctrlKey || metaKey) {
    const held = [ctrlKey && 'ctrl', metaKey && 'meta', shiftKey && 'shift', key];
    return canDraw ? STEPS.get(held.filter(Boolean).join('+')) : undefined;
  }
  const move = shiftKey ? undefined : MOVES.get(key);
  return move ?? VIEWS.get(key) ?? (canDraw ? TOOLS.get(key) : undefined);
}
