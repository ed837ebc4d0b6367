import type { PageInk } from '../model/page_ink';

/** The most steps that can be taken back. */
const MOST = 60;

/** A page's ink, with the ways back and forward again; every change makes a new one. */
export interface Steps {
  readonly ink: PageInk;
  readonly undo: readonly PageInk[];
  readonly redo: readonly PageInk[];
}

export const firstStep = (ink: PageInk): Steps => ({ ink, undo: [], redo: [] });

/** From here on a change can be taken back to the ink as it is now. */
export const remember = ({ ink, undo }: Steps): Steps => ({
  ink,
  undo: [...undo, ink].slice(-MOST),
  redo: [],
});

/** Nothing has changed since it was remembered. */
export const forget = (steps: Steps): Steps => ({ ...steps, undo: steps.undo.slice(0, -1) });

export function undone(steps: Steps): Steps {
  const ink = steps.undo.at(-1);
  if (!ink) return steps;
  return { ink, undo: steps.undo.slice(0, -1), redo: [...steps.redo, steps.ink] };
}

export function redone(steps: Steps): Steps {
  const ink = steps.redo.at(-1);
  if (!ink) return steps;
  return { ink, undo: [...steps.undo, steps.ink], redo: steps.redo.slice(0, -1) };
}

/** Something happened to the page that is no step: each of them has it, and no way back undoes it. */
export const throughout = (steps: Steps, change: (ink: PageInk) => PageInk): Steps => ({
  ink: change(steps.ink),
  undo: steps.undo.map(change),
  redo: steps.redo.map(change),
});
