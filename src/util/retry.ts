/** The first try after a failure, and the pause between later ones at most, in milliseconds. */
const [FIRST_PAUSE, LONGEST_PAUSE] = [3000, 60_000];

/** Tries again by itself, less and less often, until it is told that all went well. */
export class Retry {
  #pause = FIRST_PAUSE;
  #timer: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly work: () => unknown) {}

  later(): void {
    clearTimeout(this.#timer);
    this.#timer = setTimeout(() => void this.work(), this.#pause);
    this.#pause = Math.min(this.#pause * 2, LONGEST_PAUSE);
  }

  /** Somebody tries now. */
  stop(): void {
    clearTimeout(this.#timer);
  }

  over(): void {
    this.stop();
    this.#pause = FIRST_PAUSE;
  }
}
