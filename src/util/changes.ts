import { Value } from './value';

/**
 * What this device sends that changes something. Once that has ended, whether it has worked, was refused
 * or got no answer, all that was loaded before is out of date.
 */
export const changes = {
  /** How many have gone out or are about to, without the long ones. */
  begun: new Value(0),
  /** How many have ended. */
  ended: new Value(0),
  /**
   * The number of `ended` as those hear it who load anew: several changes that follow each other are told as
   * one.
   */
  settled: new Value(0),
};

/** How long, in milliseconds, loading anew waits for other changes that are on their way. */
const PATIENCE = 1000;

/** Each change that is on its way, with its number. */
const running = new Map<number, Promise<void>>();
/** The highest number of one that has ended. */
let newest = 0;

let together = 0;
let owed = false;
let patience: ReturnType<typeof setTimeout> | undefined;

/** Something was decided, and goes out once its record has been read again. */
export function announceChange(): void {
  changes.begun.now += 1;
}

/**
 * A change goes out; the answered function is called when it has ended. For a long one, as a photo that goes up
 * for minutes, nothing waits meanwhile.
 */
export function beginChange(isLong = false): () => void {
  if (isLong) return endChange;
  const number = changes.begun.now + 1;
  let tell = () => {};
  running.set(
    number,
    new Promise((resolve) => {
      tell = resolve;
    }),
  );
  changes.begun.now = number;
  return () => {
    running.delete(number);
    newest = Math.max(newest, number);
    endChange();
    tell();
  };
}

function endChange(): void {
  if (together > 0) owed = true;
  else countEnd();
}

/** A long run of work, as forty files in a row, while nobody can do anything else: it is one change. */
export async function asOneChange<T>(work: () => Promise<T>): Promise<T> {
  together += 1;
  try {
    return await work();
  } finally {
    together -= 1;
    if (together === 0 && owed) {
      owed = false;
      countEnd();
    }
  }
}

/**
 * Waits for the first end of the changes that went out after the first `begun` ones; not at all where one of
 * them has ended already.
 */
export async function oneEnded(begun: number): Promise<void> {
  const left = [...running].filter(([number]) => number > begun);
  if (left.length > 0 && newest <= begun) await Promise.race(left.map(([, end]) => end));
}

/** Waits for all changes that are on their way now, but no longer than `limit` milliseconds. */
export async function earlierChanges(limit = 5000): Promise<void> {
  if (running.size === 0) return;
  await Promise.race([
    Promise.all(running.values()),
    new Promise((resolve) => setTimeout(resolve, limit)),
  ]);
}

function countEnd(): void {
  changes.ended.now += 1;
  // Whoever has sent it may send the next one as soon as they hear of its end.
  setTimeout(() => {
    if (running.size === 0) settle();
    else patience ??= setTimeout(settle, PATIENCE);
  });
}

function settle(): void {
  clearTimeout(patience);
  patience = undefined;
  changes.settled.now = changes.ended.now;
}
