import { asRecords, type JsonMap, type RecordMap } from '../../util/parse';
import { SureRequest } from '../../util/sure_request';

/** Where it is added, how it is sent, and how what is new there tells that it has arrived. */
interface Way<Sent> {
  list: 'questions' | 'paper' | 'answer_key';
  send: (sent: Sent) => Promise<JsonMap>;
  /** What has come of it; nothing where it has not arrived. */
  find: (fresh: readonly RecordMap[], sent: Sent) => readonly RecordMap[];
}

/** The set-up record: as it stood before, and how it is read anew. */
interface Source {
  record: { readonly now: JsonMap | null };
  read: () => Promise<JsonMap>;
}

/** The answer; or where that was lost, the record that tells of it, and what stands there now. */
type Added<Sent> =
  { reply: JsonMap } | { reply: null; record: JsonMap; rows: readonly RecordMap[]; sent: Sent };

/**
 * Adds to an exam's written part, and nothing twice. What has arrived without an answer counts, also
 * when it was corrected before it went out again: `sent` is what stands there then.
 */
export class SureAddition<Sent> {
  #next: Sent | undefined;
  #sent: Sent | undefined;
  #rows: readonly RecordMap[] = [];
  readonly #request: SureRequest<'it', JsonMap, JsonMap, JsonMap>;

  constructor({ record, read }: Source, { list, send, find }: Way<Sent>) {
    this.#request = new SureRequest(
      () => {
        this.#sent = this.#next!;
        return send(this.#sent);
      },
      {
        read,
        loaded: record.now ?? undefined,
        find: (_, now, before) => {
          const known = new Set(asRecords(before?.[list]).map(({ id }) => id));
          const fresh = asRecords(now[list]).filter(({ id }) => !known.has(id));
          this.#rows = find(fresh, this.#sent!);
          if (this.#rows.length === 0) return null;
          return before ? now : 'maybe';
        },
      },
    );
  }

  /** Something went out, and nobody knows what became of it. */
  get isUnsure(): boolean {
    return this.#request.isUnsure;
  }

  async send(sent: Sent): Promise<Added<Sent>> {
    this.#next = sent;
    const { reply, found } = await this.#request.send('it');
    if (found) return { reply: null, record: found, rows: this.#rows, sent: this.#sent! };
    return { reply: reply! };
  }
}
