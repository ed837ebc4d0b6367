import { withLimit } from '../../util/failure';
import { isSameThing } from '../../util/same';
import { Value } from '../../util/value';
import { waitingFor } from '../../util/waiting';
import { type Asked, askedNow, onItsWay } from './again';

/** How long, in milliseconds, a request waits for the one before it. That one hangs, and is given up. */
const PATIENCE = 10_000;

/** One page of a long list, as the backend gives it, with whatever else it tells. */
export interface PageOfRows<Row> {
  rows: readonly Row[];
  /** How many there are on all pages. */
  total?: number;
  /** The number of the last page. */
  last?: number;
}

/** What has been loaded of it. */
export interface Rows<Row, Reply> {
  rows: readonly Row[];
  total: number;
  hasMore: boolean;
  /** Another number with each new question: the `turn` of a `LightList`. */
  turn: number;
  /** The newest page. */
  reply: Reply;
}

/** Of a first page, above whose failure older rows may stand, or of a later one. */
type Which = 'first' | 'more';

interface State<Row, Reply> {
  /** Nothing until a first page has come. */
  shown?: Rows<Row, Reply>;
  busy?: Which;
  failed?: { page: Which; failure: unknown };
  /** One page after the other is being loaded, to the last. */
  isAll?: boolean;
}

interface Asking<Row, Filters, Reply> {
  ask: (page: number, filters: Filters) => Promise<Reply>;
  /** What a row is known by. */
  idOf: (row: Row) => unknown;
}

/** Asks, and gives what is done with the answer unless something newer was asked. */
type Step = (isNewest: () => boolean) => Promise<() => void>;

/**
 * A list that grows page by page. Its rows stand until others are there; what comes late for an older
 * question is dropped; and no row comes twice.
 */
export class PagedList<Row, Filters, Reply extends PageOfRows<Row>> {
  readonly state = new Value<State<Row, Reply>>({});
  #asking: Asking<Row, Filters, Reply>;
  /** What the rows that stand there were loaded with, and how many pages of it. */
  #filters: Filters | undefined;
  #page = 0;
  #turn = 0;
  /** Aborted when others are wanted, or none any more. */
  #wanted = new AbortController();
  #opened = 0;
  #running: Promise<boolean> = Promise.resolve(true);
  /** Resolves when the last request has ended, also where that has failed. */
  #sent: Promise<unknown> = Promise.resolve();
  #again: () => Promise<boolean> = () => Promise.resolve(true);
  #asked = askedNow();
  #read = askedNow();
  /** How many changes had ended when it asked for what it has heard of last. */
  readonly heard = new Value(-1);

  constructor(asking: Asking<Row, Filters, Reply>) {
    this.#asking = asking;
  }

  /** Takes over how to ask: a page makes these functions anew with each drawing. */
  askBy(asking: Asking<Row, Filters, Reply>): void {
    this.#asking = asking;
  }

  /** When the rows were asked for that are there or on their way; null where none have come. */
  get asked(): Asked | null {
    const { busy, shown } = this.state.now;
    return busy === 'first' ? onItsWay(this.#asked) : shown ? this.#read : null;
  }

  /** The first page of what fits these filters. Answers whether it went well, as `more` does. */
  open(filters: Filters): Promise<boolean> {
    this.#set({ isAll: false });
    // What is on its way would hold up this one.
    this.#drop();
    return this.#run('first', async () => {
      const reply = await this.#asking.ask(1, filters);
      return () => {
        this.#opened += 1;
        this.#begin(filters, [reply]);
      };
    });
  }

  /** The next page of what stands there, whatever the filters say by now. */
  more(): Promise<boolean> {
    const { shown, busy } = this.state.now;
    if (busy) return this.#running;
    if (!shown?.hasMore) return Promise.resolve(true);
    return this.#run('more', async (isNewest) => {
      const { rows } = this.state.now.shown!;
      const known = new Set(rows.map(this.#asking.idOf));
      const replies: Reply[] = [];
      let page = this.#page + 1;
      for (; isNewest(); page++) {
        const reply = await this.#asking.ask(page, this.#filters!);
        replies.push(reply);
        // Where others have added rows, those that are known already have moved on to this page.
        const isNew = reply.rows.some((row) => !known.has(this.#asking.idOf(row)));
        if (isNew || page >= (reply.last ?? 1)) break;
      }
      return () => this.#show(rows, page, replies);
    });
  }

  /** All that is left, page by page, until another question is asked or one of them fails. */
  async all(): Promise<void> {
    this.#set({ isAll: true });
    while (this.state.now.isAll && this.state.now.shown?.hasMore) {
      if (!(await this.more())) break;
    }
    this.#set({ isAll: false });
  }

  /** As many rows as there are, or are on their way, as they are now; the first ones where others fit. */
  async renew(filters: Filters): Promise<boolean> {
    const { busy } = this.state.now;
    if (busy === 'first') return this.#again();
    if (!isSameThing(filters, this.#filters)) return this.open(filters);
    const pages = Array.from({ length: this.#page + (busy ? 1 : 0) }, (_, at) => at + 1);
    return this.#run('first', async () => {
      const replies = await Promise.all(pages.map((page) => this.#asking.ask(page, filters)));
      return () => this.#begin(filters, replies);
    });
  }

  /** Nothing is asked any more, and nothing shown of what is on its way. */
  end(): void {
    this.#turn += 1;
    this.#drop();
    this.#running = Promise.resolve(true);
    this.#set({ isAll: false });
  }

  #drop(): void {
    this.#wanted.abort();
    this.#wanted = new AbortController();
  }

  #begin(filters: Filters, replies: readonly Reply[]): void {
    this.#filters = filters;
    const { last = replies.length } = replies.at(-1)!;
    this.#show([], Math.min(replies.length, Math.max(1, last)), replies);
  }

  /** Adds the rows of these replies behind those `before`; `page` is the number of the last reply. */
  #show(before: readonly Row[], page: number, replies: readonly Reply[]): void {
    const { idOf } = this.#asking;
    // A row that is the same as before stays the same object, and isn't drawn again.
    const drawn = new Map(this.state.now.shown?.rows.map((row) => [idOf(row), row]));
    const known = new Map(before.map((row) => [idOf(row), row]));
    for (const row of replies.flatMap(({ rows }) => rows)) {
      const old = drawn.get(idOf(row));
      known.set(idOf(row), old && isSameThing(old, row) ? old : row);
    }
    const rows = [...known.values()];
    const reply = replies.at(-1)!;
    const { total = rows.length, last = 1 } = reply;
    this.#page = page;
    this.#set({ shown: { rows, total, hasMore: page < last, turn: this.#opened, reply } });
  }

  #run(page: Which, step: Step): Promise<boolean> {
    this.#again = () => this.#run(page, step);
    this.#running = this.#do(page, step);
    return this.#running;
  }

  async #do(page: Which, step: Step): Promise<boolean> {
    const turn = ++this.#turn;
    const isNewest = () => turn === this.#turn;
    this.#asked = askedNow();
    this.#set({ busy: page });
    // One request at a time, as lines are thin: of those that were wanted meanwhile only the newest goes out.
    await withLimit(this.#sent, PATIENCE).catch(() => isNewest() && this.#drop());
    if (!isNewest()) return this.#running;
    const { signal } = this.#wanted;
    const asked = askedNow();
    this.#asked = asked;
    const hear = () => {
      // A later page tells nothing of the rows above it.
      if (page === 'first') this.heard.now = asked.ended;
    };
    try {
      const reply = waitingFor(signal, () => step(isNewest));
      this.#sent = reply.catch(() => {});
      const show = await reply;
      // Newer than what stands there, it counts also where it is asked for anew already.
      if (signal.aborted) return this.#running;
      if (page === 'first') this.#read = asked;
      show();
      this.#set({ failed: undefined });
      hear();
    } catch (failure) {
      if (signal.aborted || !isNewest()) return this.#running;
      this.#set({ busy: undefined, failed: { page, failure } });
      hear();
      return false;
    }
    if (!isNewest()) return this.#running;
    this.#set({ busy: undefined });
    return true;
  }

  #set(change: Partial<State<Row, Reply>>): void {
    this.state.now = { ...this.state.now, ...change };
  }
}
