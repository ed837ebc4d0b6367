import { Value } from '../../util/value';
import { type Asked, askedNow } from './again';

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
  /** So many rows are on a page. */
  size: number;
  /** Whether a row that was changed here still belongs under these filters; it does, unless told otherwise. */
  fits?: (row: Row, filters: Filters) => boolean;
}

/** Asks, and gives what is done with the answer unless something newer was asked. */
type Step = (isNewest: () => boolean) => Promise<() => void>;

/** So many pages at most are loaded anew at once: who has more than that keeps them as they are. */
const ANEW = 5;

/**
 * A list that grows page by page. Its rows stand until others are there; what comes late for an older
 * question is dropped; and no row comes twice, or is passed over because others have gone.
 */
export class PagedList<Row, Filters, Reply extends PageOfRows<Row>> {
  readonly state = new Value<State<Row, Reply>>({});
  #asking: Asking<Row, Filters, Reply>;
  /** What the rows that stand there were loaded with, and how many pages of it. */
  #filters: Filters | undefined;
  #page = 0;
  /** Rows that stand there though the filters no longer fit them. */
  #strays = new Set<unknown>();
  /** Rows have gone since the last page, and those behind them have moved up. */
  #hasMoved = false;
  #turn = 0;
  #opened = 0;
  #running: Promise<boolean> = Promise.resolve(true);
  /** Ends with the last request, however that does. */
  #sent: Promise<unknown> = Promise.resolve();
  #again = () => {};
  #asked = askedNow();
  #read = askedNow();

  constructor(asking: Asking<Row, Filters, Reply>) {
    this.#asking = asking;
  }

  /** From now on: a page makes its functions anew with each drawing. */
  askBy(asking: Asking<Row, Filters, Reply>): void {
    this.#asking = asking;
  }

  /** When that was asked for which stands there, or is on its way; null where nothing came. */
  get asked(): Asked | null {
    const { busy, shown } = this.state.now;
    return busy ? this.#asked : shown ? this.#read : null;
  }

  /** The first page of what fits these filters. Answers whether it went well, as `more` does. */
  open(filters: Filters): Promise<boolean> {
    this.#set({ isAll: false });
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
      let page = this.#next();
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

  /** The same rows, as they are now. */
  async renew(): Promise<boolean> {
    const filters = this.#filters;
    const pages = this.#page;
    if (filters === undefined || pages > ANEW || this.state.now.busy) return true;
    return this.#run('first', async (isNewest) => {
      const replies: Reply[] = [];
      for (let page = 1; page <= pages && isNewest(); page++) {
        const reply = await this.#asking.ask(page, filters);
        replies.push(reply);
        if (page >= (reply.last ?? 1)) break;
      }
      return () => this.#begin(filters, replies);
    });
  }

  /**
   * Changes the rows with these ids; where `how` gives null they go. Those that no longer fit the filters
   * stay in sight, though the backend does not count them any more.
   */
  change(ids: Iterable<unknown>, how: (row: Row) => Row | null): void {
    const { shown, busy } = this.state.now;
    if (!shown) return;
    const { idOf, fits = () => true } = this.#asking;
    const meant = new Set(ids);
    const rows = shown.rows.flatMap((row) => {
      const id = idOf(row);
      if (!meant.has(id)) return [row];
      const next = how(row);
      const isStray = next !== null && !fits(next, this.#filters!);
      if (isStray) this.#strays.add(id);
      else this.#strays.delete(id);
      if (isStray || !next) this.#hasMoved = true;
      return next ? [next] : [];
    });
    const gone = shown.rows.length - rows.length;
    this.#set({ shown: { ...shown, rows, total: Math.max(0, shown.total - gone) } });
    // What is on its way may have been read before the change.
    if (busy) this.#again();
  }

  /** Nothing is asked any more, and nothing shown of what is on its way. */
  end(): void {
    this.#turn += 1;
    this.#set({ isAll: false });
  }

  /** The page that holds the first row which has not been seen. */
  #next(): number {
    if (!this.#hasMoved) return this.#page + 1;
    const seen = this.state.now.shown!.rows.length - this.#strays.size;
    return Math.floor(seen / this.#asking.size) + 1;
  }

  #begin(filters: Filters, replies: readonly Reply[]): void {
    this.#filters = filters;
    this.#read = this.#asked;
    this.#strays.clear();
    this.#show([], replies.length, replies);
  }

  /** These pages, the last of which has this number, behind the rows that are known. */
  #show(before: readonly Row[], page: number, replies: readonly Reply[]): void {
    const known = new Map(before.map((row) => [this.#asking.idOf(row), row]));
    for (const row of replies.flatMap(({ rows }) => rows)) {
      const id = this.#asking.idOf(row);
      known.set(id, row);
      this.#strays.delete(id);
    }
    const rows = [...known.values()];
    const reply = replies.at(-1)!;
    const { total = rows.length, last = 1 } = reply;
    this.#page = page;
    this.#hasMoved = false;
    this.#set({ shown: { rows, total, hasMore: page < last, turn: this.#opened, reply } });
  }

  #run(page: Which, step: Step): Promise<boolean> {
    this.#again = () => void this.#run(page, step);
    this.#running = this.#do(page, step);
    return this.#running;
  }

  async #do(page: Which, step: Step): Promise<boolean> {
    const turn = ++this.#turn;
    const isNewest = () => turn === this.#turn;
    this.#asked = askedNow();
    this.#set({ busy: page, failed: undefined });
    try {
      // One request at a time, on a thin line: what is wanted once the last one has ended.
      await this.#sent;
      if (!isNewest()) return this.#running;
      const reply = step(isNewest);
      this.#sent = reply.catch(() => {});
      const show = await reply;
      if (!isNewest()) return this.#running;
      show();
      this.#set({ busy: undefined });
      return true;
    } catch (failure) {
      if (!isNewest()) return this.#running;
      this.#set({ busy: undefined, failed: { page, failure } });
      return false;
    }
  }

  #set(change: Partial<State<Row, Reply>>): void {
    this.state.now = { ...this.state.now, ...change };
  }
}
