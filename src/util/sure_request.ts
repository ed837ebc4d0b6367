import { HttpFailure, Refusal, Unheard, withLimit } from './failure';
import { noteOwner, ownThings } from './own_things';
import { asFlag, asRecords, type JsonMap, type RecordMap } from './parse';
import { isSameThing, isSameValue } from './same';

/** Longer than this nobody waits to hear what there is. */
const LIMIT = 15_000;

/** What was found, nothing, or "maybe" where the records can't tell for sure. */
export type Finding<Found> = Found | 'maybe' | null;

/** How the backend's records tell whether a request has worked. */
export interface Look<Sent, Found, State> {
  /** What they say now. */
  read: () => Promise<State>;
  /** What the records said when the page loaded them just now, which saves asking before the first try. */
  loaded?: State;
  /** Finds what `sent` has made, and nothing else. `before` is null where nobody knows it. */
  find: (sent: Sent, now: State, before: State | null) => Finding<Found>;
  /**
   * Whether both would do the same to people, where that is more than being equal: the second one then
   * goes out only when the first has not.
   */
  isSame?: (one: Sent, other: Sent) => boolean;
}

/** It has worked: by the answer, or where that was lost, by what there is now. */
export interface Arrived<Reply, Found> {
  reply?: Reply;
  found?: Found;
}

/** Nothing was done: the client kept it back, or the backend said no. */
export const isRefused = (failure: unknown): boolean =>
  failure instanceof Refusal ||
  (failure instanceof HttpFailure &&
    (failure.kind === 'cancel' || (failure.status !== null && failure.status < 500)));

/** One thing that was sent, and whether it has worked nobody has heard. */
interface Unknown<Sent, State> {
  sent: Sent;
  at: Date;
  before: State | null;
  /** The person has been told that it may be there already: whoever sends it again means it. */
  isWarned: boolean;
}

/**
 * A request that must not be made twice: something is created, sent to people or paid. Where its answer
 * is lost, the backend's records tell whether it has worked. Where these can't be had, it fails as
 * `Unheard`. It never goes out again by itself, and the next `send` of the same thing looks first. What
 * was corrected meanwhile is another thing, and is sent.
 */
export class SureRequest<Sent, Reply, Found = unknown, State = unknown> {
  #last: Unknown<Sent, State> | null = null;
  #running: { sent: Sent; end: Promise<Arrived<Reply, Found>> } | null = null;

  #loaded: State | undefined;

  constructor(
    private readonly request: (sent: Sent) => Promise<Reply>,
    private readonly look: Look<Sent, Found, State>,
  ) {
    this.#loaded = look.loaded;
  }

  /** One is on its way, or went out and nobody knows what became of it. */
  get isUnsure(): boolean {
    return (this.#running ?? this.#last) !== null;
  }

  /** What went out last, and when, where nobody has heard what became of it. */
  get unheard(): { readonly sent: Sent; readonly at: Date } | null {
    return this.#last;
  }

  /** Sends it. One thing goes out once, however often it is sent meanwhile; another one waits its turn. */
  send(sent: Sent): Promise<Arrived<Reply, Found>> {
    const earlier = this.#running;
    if (earlier && this.#isSame(earlier.sent, sent)) return earlier.end;
    const free = earlier?.end.catch(() => {}) ?? Promise.resolve();
    const isStillTheirs = noteOwner();
    const running = { sent, end: free.then(() => this.#send(sent, isStillTheirs)) };
    this.#running = running;
    const ended = () => {
      if (this.#running === running) this.#running = null;
    };
    running.end.then(ended, ended);
    return running.end;
  }

  #isSame(one: Sent, other: Sent): boolean {
    return isSameThing(one, other) || this.look.isSame?.(one, other) === true;
  }

  async #send(sent: Sent, isStillTheirs: () => boolean): Promise<Arrived<Reply, Found>> {
    const again = this.#last && this.#isSame(this.#last.sent, sent) ? this.#last : null;
    const earlier = again && (await this.#find(again, again.isWarned));
    if (earlier) return earlier;
    const before = again && !again.isWarned ? again.before : await this.#readBefore();
    // It would go out in the name of whoever is signed in now.
    if (!isStillTheirs()) throw new Refusal('অন্য কেউ লগইন করেছেন — কিছু পাঠানো হয়নি।');
    try {
      return this.#arrived({ reply: await this.request(sent) });
    } catch (failure) {
      const isNo = isRefused(failure);
      if (isNo && !again) throw failure;
      this.#last = { sent, at: new Date(), before, isWarned: false };
      // "There already" may be said of the one that nobody had heard of.
      const found = await this.#find(this.#last, isNo);
      if (found) return found;
      throw failure;
    }
  }

  /**
   * Hears what a page has loaded meanwhile, and gives what nobody had heard of once it stands there. From
   * then on the same thing is a new one.
   */
  learn(now: State): Finding<Found> {
    if (this.#running || !this.#last) return null;
    const found = this.look.find(this.#last.sent, now, this.#last.before);
    if (found && found !== 'maybe') this.#last = null;
    return found;
  }

  /**
   * Does for a page that has loaded nothing what `learn` does: asks the backend, if there is a request to
   * ask about.
   */
  async check(): Promise<Finding<Found>> {
    if (this.#running || !this.#last) return null;
    return this.learn(await withLimit(this.look.read(), LIMIT));
  }

  /** Fails where nobody knows; a mere "maybe" counts as nothing for who was warned of it. */
  async #find(one: Unknown<Sent, State>, isWarned: boolean): Promise<Arrived<Reply, Found> | null> {
    const now = await withLimit(this.look.read(), LIMIT).catch(() => {
      throw new Unheard();
    });
    const found = this.look.find(one.sent, now, one.before);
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

  /**
   * Without a line nothing goes out at all, nor when the session turns out to have ended. A list that the
   * backend can't give holds nothing up.
   */
  async #readBefore(): Promise<State | null> {
    const loaded = this.#loaded;
    this.#loaded = undefined;
    if (loaded !== undefined) return loaded;
    try {
      return await withLimit(this.look.read(), LIMIT);
    } catch (failure) {
      if (!(failure instanceof HttpFailure) || failure.status === null) throw failure;
      if (failure.status === 401 && failure.request.headers.Authorization) throw failure;
      return null;
    }
  }
}

const unheard = ownThings<{ readonly isUnsure: boolean }>();

/**
 * The request of this name of which nobody has heard yet, or a new one: who opens a form again after a
 * lost answer goes on with what they had sent.
 */
export function unheardOr<R extends { readonly isUnsure: boolean }>(
  name: string,
  make: () => R,
): R {
  const kept = unheard.get(name);
  if (kept?.isUnsure) return kept as R;
  const made = make();
  unheard.set(name, made);
  return made;
}

/**
 * Looks for a row that the list did not have before, and that is what was sent: the same under these
 * names, or by the caller's own measure. `loaded` is the list as the page has just loaded it.
 */
export function newRow<Sent>(
  list: () => Promise<unknown>,
  same: readonly (keyof Sent & string)[] | ((row: RecordMap, sent: Sent) => boolean),
  loaded?: readonly RecordMap[],
): Look<Sent, RecordMap, readonly RecordMap[]> {
  const isSame =
    typeof same === 'function'
      ? same
      : (row: RecordMap, sent: Sent) => same.every((name) => isSameValue(row[name], sent[name]));
  return {
    read: async () => asRecords(await list()),
    loaded,
    find: (sent, now, before) => {
      const rows = now.filter((row) => isSame(row, sent));
      if (!before) return rows.length > 0 ? 'maybe' : null;
      const ids = new Set(before.map(({ id }) => id));
      return rows.find(({ id }) => !ids.has(id)) ?? null;
    },
  };
}

/** Looks for a flag of a record that is set now and was not before. */
export function newFlag(
  read: () => Promise<JsonMap>,
  names: readonly string[],
): Look<unknown, JsonMap, JsonMap> {
  const isSet = (record: JsonMap, name: string) => asFlag(record[name]);
  return {
    read,
    find: (_, now, before) =>
      before && names.some((name) => isSet(now, name) && !isSet(before, name)) ? now : null,
  };
}
