import { steadyNow } from '../../device/steady_clock';

/** How long a teacher has had something open. */
export class Stopwatch {
  #since: number | null = null;
  #spent = 0;

  restart(): void {
    this.#since = steadyNow();
    this.#spent = 0;
  }

  /** Holds the time until the next start: marks that are sent again say the same time. */
  stop(): void {
    if (this.#since === null) return;
    this.#spent = steadyNow() - this.#since;
    this.#since = null;
  }

  get seconds(): number {
    return Math.floor(this.#spent / 1000);
  }
}
