import { Value } from './value';

/**
 * What this device sends that changes something. Once that has ended, whether it has worked, was refused
 * or got no answer, all that was loaded before is out of date.
 */
export const changes = {
  /** So many have ended. */
  ended: new Value(0),
  /** So many are on their way: what is loaded meanwhile may be as it was before them. */
  running: new Value(0),
  /** The same number as `ended`, but only once no other one follows: one occasion to load anew. */
  settled: new Value(0),
};

let together = 0;
let owed = false;

/**
 * A change goes out; the answered function is called when it has ended. A long one, as a file that goes
 * up for minutes, keeps nobody from the rest meanwhile.
 */
export function beginChange(isLong = false): () => void {
  if (!isLong) changes.running.now += 1;
  return () => {
    if (!isLong) changes.running.now -= 1;
    if (together > 0) owed = true;
    else countEnd();
  };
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

function countEnd(): void {
  changes.ended.now += 1;
  // Whoever has sent it may send the next one as soon as they hear of its end.
  setTimeout(() => {
    if (changes.running.now === 0) changes.settled.now = changes.ended.now;
  });
}
