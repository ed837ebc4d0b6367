/** A value that others can watch. Setting an equal value tells nobody. */
export class Value<T> {
  #now: T;
  readonly #watchers = new Set<() => void>();

  constructor(start: T) {
    this.#now = start;
  }

  get now(): T {
    return this.#now;
  }

  set now(next: T) {
    if (Object.is(this.#now, next)) return;
    this.#now = next;
    for (const watcher of [...this.#watchers]) watcher();
  }

  /** Gives `now`, for whoever needs a function. */
  readonly read = (): T => this.#now;

  /** Calls `watcher` after each change, until the returned function is called. */
  readonly watch = (watcher: () => void): (() => void) => {
    const own = () => watcher();
    this.#watchers.add(own);
    return () => this.#watchers.delete(own);
  };
}
