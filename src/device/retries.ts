import { onVisible } from './life_cycle';

/** The first pause after a failure, and the longest between later ones, in milliseconds. */
const [FIRST_PAUSE, LONGEST_PAUSE] = [3000, 60_000];

/**
 * For what goes out by itself once there is a line: `again` runs after a pause that grows from one failure
 * to the next, and at once when the device has a line or its person is back.
 */
export class Retries {
  #pause = FIRST_PAUSE;
  #timer: ReturnType<typeof setTimeout> | undefined;
  #isListening = false;

  constructor(private readonly again: () => void) {}

  /** There was no line, or nobody answered. */
  lost(): void {
    this.#listen();
    this.#timer ??= setTimeout(() => {
      this.#pause = Math.min(this.#pause * 2, LONGEST_PAUSE);
      this.now();
    }, this.#pause);
  }

  /** Something went through: the rest may, too. */
  over(): void {
    this.rest();
    this.again();
  }

  /** Nothing is to be tried again, or whoever has heard that there is a line does it. */
  rest(): void {
    clearTimeout(this.#timer);
    this.#timer = undefined;
    this.#pause = FIRST_PAUSE;
  }

  readonly now = (): void => {
    clearTimeout(this.#timer);
    this.#timer = undefined;
    this.again();
  };

  #listen(): void {
    if (this.#isListening) return;
    this.#isListening = true;
    onVisible(this.now);
    window.addEventListener('online', this.now);
  }
}
