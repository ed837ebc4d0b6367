import type { ReactNode } from 'react';
import { Value } from '../../util/value';

export interface Snack {
  readonly id: number;
  readonly text: ReactNode;
  readonly icon?: ReactNode;
  readonly seconds: number;
}

/** The message on the screen now. */
export const currentSnack = new Value<Snack | null>(null);

const waiting: Snack[] = [];
let lastId = 0;

/**
 * Shows a short message above everything, dialogs included. Messages wait for each other and
 * outlive the page that sent them.
 */
export function showSnack(
  text: ReactNode,
  { seconds = 4, icon }: { seconds?: number; icon?: ReactNode } = {},
): void {
  const snack = { id: ++lastId, text, icon, seconds };
  const last = waiting.at(-1) ?? currentSnack.now;
  // Said again, it is said anew in its place: ten presses do not talk for a minute.
  if (last && last.text === text) {
    if (waiting.length) waiting[waiting.length - 1] = snack;
    else show(snack);
  } else {
    waiting.push(snack);
    if (!currentSnack.now) next();
  }
}

/** The message has been read: a tap on it, or its time. */
export function dismissSnack(snack: Snack): void {
  if (currentSnack.now === snack) next();
}

function next(): void {
  const snack = waiting.shift();
  if (snack) show(snack);
  else currentSnack.now = null;
}

function show(snack: Snack): void {
  currentSnack.now = snack;
  setTimeout(() => fade(snack), snack.seconds * 1000);
}

/** Nobody reads a hidden screen: the message stays until the page has been seen again. */
function fade(snack: Snack): void {
  if (typeof document !== 'undefined' && document.hidden) {
    const seen = () => setTimeout(() => fade(snack), 2000);
    document.addEventListener('visibilitychange', seen, { once: true });
  } else dismissSnack(snack);
}
