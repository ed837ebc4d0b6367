import { HttpFailure, Refusal, Unheard, withLimit } from './failure';
import { asRecords, type RecordMap } from './parse';
import { isSameThing, isSameValue } from './same';

/** Longer than this nobody waits to hear what there is. */
const LIMIT = 15_000;

/** What was found, nothing, or "maybe" where the records can't tell for sure. */
export type Finding<Found> = Found | 'maybe' | null;

/** How the backend's records tell whether a request has worked. */
export interface Look<Sent, Found, Before> {
  /** What there is before the first try, where that has to be known. */
  before?: () => Promise<Before>;
  /** Finds what `sent` would have made, and nothing else. `before` is null where it is not known. */
  find: (sent: Sent, before: Before | null) => Promise<Finding<Found>>;
}

/** It has worked: by the answer, or where that was lost, by what there is now. */
export interface Arrived<Reply, Found> {
  reply?: Reply;
  found?: Found;
}

/** Nothing was done: the client kept it back, or the backend said no. */
const isRefused = (failure: unknown): boolean =>
  failure instanceof Refusal ||
  (failure instanceof HttpFailure &&
    (failure.kind === 'cancel' || (failure.status !== null && failure.status < 500)));

/** One thing that was sent, and whether it has worked nobody has heard. */
interface Unknown<Sent, Before> {
  sent: Sent;
  before: Before | null;
  /** Who sends it again has read that it may be there already. */
  isWarned: boolean;
}

/**
 * A request that must not be made twice: something is created, sent to people or paid. Where its answer
 * is lost, the backend's records tell whether it has worked. Where they don't, it fails as `Unheard`;
 * it never goes out again by itself, and the next `send` of the same thing looks first. What was
 * corrected meanwhile is another thing, and is sent.
 */
export class SureRequest<Sent, Reply, Found = unknown, Before = unknown> {
  #last: Unknown<Sent, Before> | null = null;

  constructor(
    private readonly request: (sent: Sent) => Promise<Reply>,
    private readonly look: Look<Sent, Found, Before>,
  ) {}

  /** One went out, and nobody knows what became of it. */
  get isUnsure(): boolean {
    return this.#last !== null;
  }

  async send(sent: Sent): Promise<Arrived<Reply, Found>> {
    const again = this.#last && isSameThing(this.#last.sent, sent) ? this.#last : null;
    const earlier = again && (await this.#find(again, again.isWarned));
    if (earlier) return earlier;
    const before = again && !again.isWarned ? again.before : await this.#readBefore();
    try {
      return this.#arrived({ reply: await this.request(sent) });
    } catch (failure) {
      const isNo = isRefused(failure);
      if (isNo && !again) throw failure;
      this.#last = { sent, before, isWarned: false };
      // "There already" may be said of the one that nobody had heard of.
      const found = await this.#find(this.#last, isNo);
      if (found) return found;
      throw isNo ? failure : new Unheard();
    }
  }

  /** Fails where nobody knows; a mere "maybe" counts as nothing for who was warned of it. */
  async #find(
    one: Unknown<Sent, Before>,
    isWarned: boolean,
  ): Promise<Arrived<Reply, Found> | null> {
    const found = await withLimit(this.look.find(one.sent, one.before), LIMIT).catch(() => {
      throw new Unheard();
    });
    if (found === 'maybe' && !isWarned) {
      one.isWarned = true;
      throw new Unheard('maybe');
    }
    return found && found !== 'maybe' ? this.#arrived({ found }) : null;
  }

  #arrived(how: Arrived<Reply, Found>): Arrived<Reply, Found> {
    this.#last = null;
    return how;
  }

  /** Without a line nothing goes out at all. A list that the backend can't give holds nothing up. */
  async #readBefore(): Promise<Before | null> {
    try {
      return (await withLimit(this.look.before?.() ?? Promise.resolve(null), LIMIT)) ?? null;
    } catch (failure) {
      if (failure instanceof HttpFailure && failure.status !== null) return null;
      throw failure;
    }
  }
}

/**
 * Looks for a row that the list did not have before, and that is what was sent: the same under these
 * names, or by the caller's own measure. `known` is the list as it has just been loaded, and saves
 * asking for it before the first try.
 */
export function newRow<Sent>(
  list: () => Promise<unknown>,
  same: readonly (keyof Sent & string)[] | ((row: RecordMap, sent: Sent) => boolean),
  known?: readonly RecordMap[],
): Look<Sent, RecordMap, ReadonlySet<number>> {
  const isSame =
    typeof same === 'function'
      ? same
      : (row: RecordMap, sent: Sent) => same.every((name) => isSameValue(row[name], sent[name]));
  let loaded = known;
  return {
    before: async () => {
      const rows = loaded ?? asRecords(await list());
      loaded = undefined;
      return new Set(rows.map(({ id }) => id));
    },
    find: async (sent, before) => {
      const rows = asRecords(await list()).filter((row) => isSame(row, sent));
      if (!before) return rows.length > 0 ? 'maybe' : null;
      return rows.find(({ id }) => !before.has(id)) ?? null;
    },
  };
}
