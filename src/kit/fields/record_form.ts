import { changes, earlierChanges } from '../../util/changes';
import { Refusal, withLimit } from '../../util/failure';
import { isSameThing } from '../../util/same';
import { Value } from '../../util/value';
import { type Asked, askedNow } from '../page/again';

export interface FormOf<R, D> {
  /** The record as it is now, or nothing where it is gone. Left out for a new one. */
  read?: () => Promise<R | undefined>;
  /** As the page has it that the form was opened from. */
  known?: R;
  /** What the fields hold of a record; without one what they begin with. */
  draftOf: (record: R | undefined) => D;
  /** The field of a key, a password or a picked file: the record never tells it, and a save empties it. */
  secret?: keyof D;
  /** Fields that mean something only together, as options and which of them is right: they are kept or taken over together. */
  together?: readonly (readonly (keyof D)[])[];
  /** Refuses what could not be sent, before anything is asked for. */
  check?: (draft: D, record?: R) => unknown;
  /** Said to who saves one that is gone, where that is not because somebody has deleted it. */
  gone?: string;
}

interface State<R, D> {
  /** As the backend last told it. */
  record?: R;
  /** Why it could not be read. */
  failure?: unknown;
  /** What somebody has changed since it was stored. */
  typed: Partial<D>;
  /** What was typed and has been stored: it stands there as typed until the record is another one. */
  stored: Partial<D>;
  isSaving: boolean;
}

/** Longer than this, in milliseconds, a save doesn't wait for the record: nothing has been sent yet. */
const PATIENCE = 20_000;

const GONE = 'এটি আর নেই — অন্য কেউ মুছে ফেলেছেন।';

/**
 * A record of the backend under the fields that change it. All of them are sent together, and somebody else may
 * have changed the record since it was loaded: so only what was changed here is saved, onto the record as it
 * is read at that moment. Where it can't be read nothing is sent.
 */
export class RecordForm<R, D extends object> {
  readonly state: Value<State<R, D>>;
  /** With this it could not be read the last time that it could not: the form tells it by itself. */
  unread: unknown;
  readonly #of: FormOf<R, D>;
  /** Requests are counted: what an older one brings never takes the place of newer content. */
  #turn = 0;
  #asked = askedNow();
  /** How many changes had ended at the last save. */
  #saved = 0;
  /** The record is the one from before the last save. */
  #isOld = false;

  constructor(of: FormOf<R, D>) {
    this.#of = of;
    this.state = new Value({ record: of.known, typed: {}, stored: {}, isSaving: false });
  }

  /** When the record was asked for; null where that has failed. */
  get asked(): Asked | null {
    return this.state.now.failure === undefined ? this.#asked : null;
  }

  readonly draftIn = ({ record, stored, typed }: State<R, D>): D => ({
    ...this.#of.draftOf(record),
    ...stored,
    ...typed,
  });

  /** Takes over what somebody does to the fields. What is put back as it stands stored is no change. */
  readonly type = (change: Partial<D>): void => {
    const { now } = this.state;
    const stored = this.draftIn({ ...now, typed: {} });
    const shown = this.draftIn(now);
    const typed = { ...now.typed };
    for (const name of Object.keys(change) as (keyof D)[]) {
      const names = this.#of.together?.find((group) => group.includes(name)) ?? [name];
      const next = { ...shown, ...change };
      const isBack = names.every((one) => isSameThing(next[one], stored[one]));
      for (const one of names) {
        if (isBack) delete typed[one];
        else typed[one] = next[one];
      }
    }
    this.#set({ typed });
  };

  /** Hears the record as its page has loaded it, which was asked for when so many changes had ended. */
  readonly know = (record: R, ended: number): void => {
    if (ended >= this.#saved) this.#take(record);
  };

  /** Asks for the record. What is typed stays; where no record comes, so does the one that was there. */
  readonly load = async (): Promise<void> => {
    await this.#read().catch(() => {});
  };

  /** Asks for the record for somebody who wants to see what is stored: of all that was typed only the secret stays. */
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

  /** Forgets what was typed. */
  readonly reset = (): void => this.#set({ typed: {} });

  /**
   * Reads the record, and lets `send` send the fields: those that nobody touched here as they are stored by
   * then. `recordIn` finds the record in its reply, where the backend tells it.
   */
  async save<T>(
    send: (draft: D, record: R | undefined) => Promise<T>,
    recordIn?: (reply: T) => R,
  ): Promise<T> {
    const { typed, record } = this.state.now;
    this.#of.check?.(this.draftIn(this.state.now), record);
    this.#set({ isSaving: true });
    try {
      // What was sent from here before belongs to the record that is read.
      if (this.#of.read) await earlierChanges();
      const before = await this.#read();
      if (this.#of.read && before === undefined) throw new Refusal(this.#of.gone ?? GONE);
      const reply = await send({ ...this.#of.draftOf(before), ...typed }, before);
      // A record that was asked for before this save is an old one.
      this.#turn += 1;
      this.#saved = changes.ended.now;
      this.#isOld = !recordIn;
      const { secret } = this.#of;
      this.#set({
        ...(recordIn && { record: recordIn(reply) }),
        failure: undefined,
        stored: filtered(
          typed,
          // Only text stands as it was typed where the record is known; switches and choices follow it.
          ([name, value]) => name !== secret && (!recordIn || typeof value === 'string'),
        ),
        typed: filtered(this.state.now.typed, ([name, value]) => value !== typed[name as keyof D]),
      });
      return reply;
    } finally {
      this.#set({ isSaving: false });
    }
  }

  async #read(): Promise<R | undefined> {
    const { read } = this.#of;
    if (!read) return undefined;
    const turn = ++this.#turn;
    this.#asked = askedNow();
    try {
      const record = await withLimit(read(), PATIENCE);
      // One that is gone stands on under what somebody has typed.
      if (record !== undefined && turn === this.#turn) this.#take(record);
      return record;
    } catch (failure) {
      this.unread = failure;
      if (turn === this.#turn) this.#set({ failure });
      throw failure;
    }
  }

  #take(record: R): void {
    const isSame = !this.#isOld && isSameThing(record, this.state.now.record);
    this.#isOld = false;
    this.#set({ record, failure: undefined, ...(!isSame && { stored: {} }) });
    // What was sent and had no answer may stand there now: then it is no change any more.
    this.type(this.state.now.typed);
  }

  #set(change: Partial<State<R, D>>): void {
    this.state.now = { ...this.state.now, ...change };
  }
}

const filtered = <D extends object>(
  values: Partial<D>,
  isLeft: (entry: [string, unknown]) => boolean,
): Partial<D> => Object.fromEntries(Object.entries(values).filter(isLeft)) as Partial<D>;
