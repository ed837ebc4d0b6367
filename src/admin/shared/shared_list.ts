import { type Asked, askedNow, isDue } from '../../kit/page/again';
import { Value } from '../../util/value';
import { forOthersToo } from '../../util/waiting';

/**
 * A list that several parts of the console show. It is loaded once for all of them, and anew after every
 * change, or when it is older than a minute.
 */
export class SharedList<Row> {
  #rows: Promise<readonly Row[]> | null = null;
  #asked: Asked | null = null;
  /** The last list that came. It stays until a new one is there. */
  readonly latest = new Value<readonly Row[]>([]);

  constructor(private readonly ask: () => Promise<readonly Row[]>) {}

  /** The list for a `useLoad`. All callers share one request; after a failure the next caller asks again. */
  readonly load = (): Promise<readonly Row[]> =>
    this.#rows && !isDue('tab', 'return', this.#asked) ? this.#rows : this.newest();

  /** Asks anew, for whoever is about to change something in the list. */
  readonly newest = (): Promise<readonly Row[]> => {
    this.#asked = askedNow();
    const rows = forOthersToo(this.ask);
    this.#rows = rows;
    // A reply that has been overtaken by a newer request is given to its caller, but not kept.
    const ifCurrent = (then: () => void) => this.#rows === rows && then();
    rows.then(
      (now) => ifCurrent(() => (this.latest.now = now)),
      () => ifCurrent(() => (this.#rows = null)),
    );
    return rows;
  };

  /** Waits only for the very first list, and never fails. */
  readonly any = async (): Promise<void> => {
    const rows = this.load().catch(() => null);
    if (this.latest.now.length === 0) await rows;
  };
}
