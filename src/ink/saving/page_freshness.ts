import { steadyNow } from '../../device/steady_clock';

/**
 * How long after the last stroke a page can't have other ink yet, in milliseconds. No other teacher gets the
 * page meanwhile, but the same one may take up a tablet, draw there and come back: that takes about this long.
 */
export const FRESH = 3000;

/** Since when a page may have ink of which this client knows nothing. */
export class PageFreshness {
  /** When the page was asked for that has come last. */
  readAt = Number.NEGATIVE_INFINITY;
  /** When the last save that has arrived went out. */
  sentAt = Number.NEGATIVE_INFINITY;
  #handAt = Number.NEGATIVE_INFINITY;
  #doubtAt = Number.NEGATIVE_INFINITY;

  get isDoubtful(): boolean {
    const knownAt = Math.max(this.readAt, this.sentAt);
    return knownAt <= this.#doubtAt || steadyNow() - Math.max(knownAt, this.#handAt) > FRESH;
  }

  /** Until now something may have been drawn elsewhere, or nobody knows what came of a save. */
  doubt(): void {
    this.#doubtAt = steadyNow();
  }

  /** Something is drawn or erased here. */
  touch(): void {
    if (this.isDoubtful) this.doubt();
    this.#handAt = steadyNow();
  }
}
