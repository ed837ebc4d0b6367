import { Api } from '../api/api';
import { WrittenApi } from '../api/written_calls';
import { type Asked, askedNow } from '../kit/page/again';
import { withLimit } from '../util/failure';
import { asText, type JsonMap, type RecordMap } from '../util/parse';
import { Value } from '../util/value';
import {
  allPages,
  moreTime,
  type Place,
  readWrittenRecord,
  type WrittenRecord,
  withPage,
} from './written_record';

/** The page of a written exam, as far as the exam needs it. */
interface WrittenStage {
  /** Still in the stack, covered or not. */
  readonly shown: boolean;
  tell(text: string): void;
  /** Shows the question paper, from this file on. Resolves when it has been closed. */
  openPaper(index: number): Promise<unknown>;
}

/** How long the question paper waits to hear whether it is still the same, in milliseconds. */
const PAPER_LIMIT = 4000;

/**
 * One student's way through a written exam: starting, writing, sending photos, handing in. All that
 * is shown of it comes from the last record.
 */
export class WrittenExam {
  readonly record = new Value<WrittenRecord | null>(null);
  /** Why the last load failed. What was known before it still stands. */
  readonly error = new Value<string | null>(null);
  /** The exam is being started or handed in. */
  readonly busy = new Value(false);
  /** Nobody may read the question paper now: a viewer that is open closes itself. */
  readonly paperHidden = new Value(false);
  /** When the record that is shown was asked for; null where there is none. */
  asked: Asked | null = null;
  /** Requests are counted: the record of an older one never takes the place of a newer one's. */
  #turn = 0;
  #answered = 0;
  /** The backend is being asked to start the script or to take it in. */
  #asking: Promise<unknown> | null = null;
  /** Pages that a record which was asked for by then may not have. */
  readonly #added: { place: Place; page: RecordMap; turn: number }[] = [];

  constructor(
    readonly id: number,
    private readonly stage: WrittenStage,
    private readonly calls = WrittenApi,
  ) {}

  /**
   * The backend has taken this photo: its page counts before anybody has asked for the record anew, and
   * until then shows the photo as the device has it.
   */
  addPage(place: Place, reply: RecordMap, photo: Blob): void {
    if (!this.stage.shown) return;
    const url = URL.createObjectURL(photo);
    const page = { ...reply, url, thumb_url: url };
    this.#added.push({ place, page, turn: this.#turn });
    if (this.record.now) this.record.now = withPage(this.record.now, place, page);
  }

  /**
   * Asks for the record anew, and gives the one that was asked for by this very call. The page shows the
   * newest.
   */
  readonly look = async (): Promise<WrittenRecord> => {
    const turn = ++this.#turn;
    const asked = askedNow();
    const record = readWrittenRecord(await this.calls.writtenExam(this.id));
    if (this.stage.shown && turn > this.#answered) this.#store(record, turn, asked);
    return record;
  };

  /** Asks for the record anew for the page. Never fails: the page shows why there is nothing new. */
  readonly load = async (): Promise<void> => {
    const turn = this.#turn + 1;
    try {
      await this.look();
    } catch (failure) {
      if (this.stage.shown && turn > this.#answered) this.error.now = Api.errorMessage(failure);
    }
  };

  #store(record: WrittenRecord, turn: number, asked = askedNow()): void {
    const given = moreTime(this.record.now, record);
    if (given) this.stage.tell(given);
    this.#answered = turn;
    this.asked = asked;
    const known = new Set(allPages(record));
    for (const one of this.#added.splice(0)) {
      if (turn <= one.turn && !known.has(one.page.id)) this.#added.push(one);
      else URL.revokeObjectURL(asText(one.page.url));
    }
    this.record.now = this.#added.reduce((all, one) => withPage(all, one.place, one.page), record);
    this.error.now = null;
    this.paperHidden.now = record.paperHidden;
  }

  readonly start = async (): Promise<void> => {
    const record = await this.#act(
      this.calls.writtenStart,
      ({ needsStart, canUpload }) => canUpload && !needsStart,
    );
    if (record && record.paper.length > 0) await this.stage.openPaper(0);
  };

  /** Nothing else is done to the script from the press on, while `before` gets it ready or says no. */
  readonly submit = async (before?: () => Promise<boolean>): Promise<void> => {
    const record = await this.#act(this.calls.writtenSubmit, ({ handedIn }) => handedIn, before);
    if (!record) return;
    this.paperHidden.now = true;
    this.stage.tell('খাতা জমা হয়েছে। শিক্ষক দেখে নম্বর দিলে ফল এখানেই দেখতে পাবেন।');
  };

  /** Waits for what the exam's last page has asked of the backend: that goes on though it was left. */
  async follow(last: WrittenExam): Promise<void> {
    if (!last.#asking) return;
    this.busy.now = true;
    this.#asking = last.#asking;
    await this.#asking.catch(() => {});
    await this.load();
    this.#rest();
  }

  #rest(): void {
    this.#asking = null;
    this.busy.now = false;
  }

  /**
   * The record that came of it. What was asked for before is out of date then. After a failure it is
   * asked for: without its reply, what was done may have `happened` all the same.
   */
  async #act(
    call: (id: number) => Promise<JsonMap>,
    happened: (record: WrittenRecord) => boolean,
    before?: () => Promise<boolean>,
  ): Promise<WrittenRecord | null> {
    if (this.busy.now) return null;
    this.busy.now = true;
    try {
      if (before && !(await before())) return null;
      const asking = call(this.id);
      this.#asking = asking;
      const record = readWrittenRecord(await asking);
      if (!this.stage.shown) return null;
      this.#store(record, ++this.#turn);
      return record;
    } catch (failure) {
      if (!this.stage.shown) return null;
      this.stage.tell(Api.errorMessage(failure));
    } finally {
      this.#rest();
    }
    const record = await this.look().catch(() => null);
    return record && this.stage.shown && happened(record) ? record : null;
  }

  /** A tap on the question paper. Meanwhile another one may have taken its place. */
  readonly openPaper = async (index = 0): Promise<void> => {
    await withLimit(this.look(), PAPER_LIMIT).catch(() => {});
    const record = this.record.now;
    if (!this.stage.shown || !record) return;
    // Handing in closed the paper, but where it is still given out it may be read again.
    if (record.handedIn) this.paperHidden.now = record.paperHidden;
    const last = record.paper.length - 1;
    if (last >= 0) await this.stage.openPaper(Math.min(index, last));
    else this.stage.tell('প্রশ্নপত্রটি এখন আর দেওয়া নেই।');
  };
}
