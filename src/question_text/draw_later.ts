import { nextFrame } from '../kit/page/frames';

/** What a cheap phone draws in well under 50 ms, counted in characters of plain text. */
export const FRAME = 400;

interface Turn {
  cost: number;
  draw: () => void;
}

const waiting = new Set<Turn>();
let busy = false;

/**
 * Draws something later, a frame's worth at a time, so that a long text never holds up the page.
 * Returns how to call it off.
 */
export function drawLater(cost: number, draw: () => void): () => void {
  const turn = { cost, draw };
  waiting.add(turn);
  if (!busy) void takeTurns();
  return () => waiting.delete(turn);
}

async function takeTurns(): Promise<void> {
  busy = true;
  while (waiting.size > 0) {
    await nextFrame();
    let left = FRAME;
    for (const turn of waiting) {
      if (left <= 0) break;
      left -= turn.cost;
      waiting.delete(turn);
      turn.draw();
    }
  }
  busy = false;
}
