import type { ReactNode } from 'react';
import { Value } from '../../util/value';

interface Snack {
  readonly id: number;
  readonly text: ReactNode;
  readonly icon?: ReactNode;
  readonly seconds: number;
}

/** The message on the screen now. */
export const currentSnack = new Value<Snack | null>(null);

let lastId = 0;

/** Grows whenever the foot of the screen may have changed: a message then finds its place above it anew. */
export const footing = new Value(0);

/**
 * Shows a short message above everything, dialogs included. It outlives the page that sent it, and
 * takes the place of the one before: a message answers the last tap. The returned function takes it
 * back, where it is no longer true.
 */
export function showSnack(
  text: ReactNode,
  { seconds = 4, icon }: { seconds?: number; icon?: ReactNode } = {},
): () => void {
  const snack = { id: ++lastId, text, icon, seconds };
  currentSnack.now = snack;
  setTimeout(() => fade(snack), seconds * 1000);
  return () => dismissSnack(snack);
}

/** The message has been read: a tap on it, or its time. */
export function dismissSnack(snack: Snack): void {
  if (currentSnack.now === snack) currentSnack.now = null;
}

/** Nobody reads a hidden screen: the message stays until the page has been seen again. */
function fade(snack: Snack): void {
  if (typeof document !== 'undefined' && document.hidden) {
    const seen = () => setTimeout(() => fade(snack), 2000);
    document.addEventListener('visibilitychange', seen, { once: true });
  } else dismissSnack(snack);
}
