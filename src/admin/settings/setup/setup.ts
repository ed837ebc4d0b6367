import { type Asked, askedNow } from '../../../kit/page/again';
import type { JsonMap } from '../../../util/parse';
import { isSameThing } from '../../../util/same';
import { Value } from '../../../util/value';

interface SetupOf<D> {
  read: () => Promise<JsonMap>;
  /** What the fields hold of a record; of an empty one what they begin with. */
  draftOf: (record: JsonMap) => D;
  /** The field of a key or password: the record never tells it, and a save empties it. */
  secret?: keyof D;
}

interface State<D> {
  /** As the backend last told it. */
  record?: JsonMap;
  /** Why there is none. */
  failure?: unknown;
  /** What somebody has typed since it was stored. */
  typed: Partial<D>;
  /** What was typed and has been stored: it stands there as typed until the record is another one. */
  stored: Partial<D>;
  isSaving: boolean;
}

/**
 * A record of the backend under the fields that change it. All of them are sent together, so nothing is
 * sent before the record is known: fields that nobody could see filled would wipe what is stored.
 */
export class Setup<D extends object> {
  readonly state = new Value<State<D>>({ typed: {}, stored: {}, isSaving: false });
  readonly #of: SetupOf<D>;
  /** Requests are counted: what an older one brings never takes the place of newer content. */
  #turn = 0;
  #asked = askedNow();

  constructor(of: SetupOf<D>) {
    this.#of = of;
  }

  /** When the record was asked for; null where that has failed. */
  get asked(): Asked | null {
    const { record, failure } = this.state.now;
    return record || !failure ? this.#asked : null;
  }

  readonly draftIn = ({ record = {}, stored, typed }: State<D>): D => ({
    ...this.#of.draftOf(record),
    ...stored,
    ...typed,
  });

  readonly type = (typed: Partial<D>): void => {
    this.#set({ typed: { ...this.state.now.typed, ...typed } });
  };

  /** Asks for the record. What is typed stays; where no record comes, so does the one that was there. */
  readonly load = async (): Promise<void> => {
    await this.#read().catch(() => {});
  };

  /** The same for who wants to see what is stored: of all that was typed only the secret stays. */
  readonly restore = async (): Promise<void> => {
    const { typed } = this.state.now;
    const { secret } = this.#of;
    const hasCome = await this.#read().then(
      () => true,
      () => false,
    );
    if (!hasCome) return;
    const isLeft = ([name, value]: [string, unknown]) =>
      name === secret || value !== typed[name as keyof D];
    this.#set({ typed: filtered(this.state.now.typed, isLeft) });
  };

  /**
   * Sends the fields; `send` answers with the record as it is stored then. The record is read first:
   * fields that nobody touched here take what is stored, also where somebody else has changed it since,
   * and where it does not come nothing is sent.
   */
  async save(send: (draft: D) => Promise<JsonMap>): Promise<JsonMap> {
    const { typed } = this.state.now;
    this.#set({ isSaving: true });
    try {
      const before = await this.#read();
      const record = await send({ ...this.#of.draftOf(before), ...typed });
      // A record that was asked for before this save is an old one.
      this.#turn += 1;
      const { secret } = this.#of;
      this.#set({
        record,
        failure: undefined,
        stored: filtered(
          typed,
          // Only text stands as it was typed; switches and choices follow the record.
          ([name, value]) => name !== secret && typeof value === 'string',
        ),
        typed: filtered(this.state.now.typed, ([name, value]) => value !== typed[name as keyof D]),
      });
      return record;
    } finally {
      this.#set({ isSaving: false });
    }
  }

  async #read(): Promise<JsonMap> {
    const turn = ++this.#turn;
    this.#asked = askedNow();
    try {
      const record = await this.#of.read();
      if (turn === this.#turn || !this.state.now.record) {
        const isSame = isSameThing(record, this.state.now.record);
        this.#set({ record, failure: undefined, ...(!isSame && { stored: {} }) });
      }
      return record;
    } catch (failure) {
      if (!this.state.now.record) this.#set({ failure });
      throw failure;
    }
  }

  #set(change: Partial<State<D>>): void {
    this.state.now = { ...this.state.now, ...change };
  }
}

const filtered = <D extends object>(
  values: Partial<D>,
  isLeft: (entry: [string, unknown]) => boolean,
): Partial<D> => Object.fromEntries(Object.entries(values).filter(isLeft)) as Partial<D>;
