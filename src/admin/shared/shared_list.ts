import { type Asked, askedNow, isDue } from '../../kit/page/again';
import { Value } from '../../util/value';
import { forOthersToo } from '../../util/waiting';

/**
 * A list that several parts of the console show: however many want it, it is asked for once, and anew after
 * every change or a minute later.
 */
export class SharedList<Row> {
  #rows: Promise<readonly Row[]> | null = null;
  #asked: Asked | null = null;
  /** As it came last: the old one stands until the new one is there. */
  readonly latest = new Value<readonly Row[]>([]);

  constructor(private readonly ask: () => Promise<readonly Row[]>) {}

  /** For a `useLoad`. Everybody gets the same list; a failure is forgotten, and the next one asks again. */
  readonly load = (): Promise<readonly Row[]> =>
    this.#rows && !isDue('tab', 'return', this.#asked) ? this.#rows : this.newest();

  /** As it is now, for who changes something in it. */
  readonly newest = (): Promise<readonly Row[]> => {
    this.#asked = askedNow();
    const rows = forOthersToo(this.ask);
    this.#rows = rows;
    // What comes late is given to who asked, and not kept.
    const ifCurrent = (then: () => void) => this.#rows === rows && then();
    rows.then(
      (now) => ifCurrent(() => (this.latest.now = now)),
      () => ifCurrent(() => (this.#rows = null)),
    );
    return rows;
  };

  /** Waits only while there is nothing to show yet, and fails never. */
  readonly any = async (): Promise<void> => {
    const rows = this.load().catch(() => null);
    if (this.latest.now.length === 0) await rows;
  };
}
