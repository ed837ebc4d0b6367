import { Api } from '../api/api';
import { WrittenApi } from '../api/written_calls';
import { type Asked, askedNow } from '../kit/page/again';
import { withLimit } from '../util/failure';
import type { JsonMap } from '../util/parse';
import { Value } from '../util/value';
import { readWrittenRecord, type WrittenRecord } from './written_record';

/** The page of a written exam, as far as the exam needs it. */
interface WrittenStage {
  /** Still in the stack, covered or not. */
  readonly shown: boolean;
  tell(text: string): void;
  /** Shows the question paper, from this file on. Resolves when it has been closed. */
  openPaper(index: number): Promise<unknown>;
}

/** So long the question paper waits to hear whether it is still the same, in milliseconds. */
const PAPER_LIMIT = 4000;

/** Which photo is going up, and how many there are. */
export interface UploadPosition {
  current: number;
  total: number;
}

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
  /** The whole script's photos on their way. */
  readonly generalProgress = new Value<UploadPosition | null>(null);
  /** How much of each question's photo has been sent, from 0 to 1, while it is on its way. */
  readonly questionProgress = new Value<ReadonlyMap<number, number>>(new Map());

  /** When the record that is shown was asked for; null where there is none. */
  asked: Asked | null = null;
  /** Requests are counted: the record of an older one never takes the place of a newer one's. */
  #turn = 0;
  #answered = 0;

  constructor(
    readonly id: number,
    private readonly stage: WrittenStage,
    private readonly calls = WrittenApi,
  ) {}

  /** Null once the question's upload has ended. */
  setQuestionProgress(questionId: number, sent: number | null): void {
    const next = new Map(this.questionProgress.now);
    if (sent === null) next.delete(questionId);
    else next.set(questionId, sent);
    this.questionProgress.now = next;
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

  /** The same for the page. Never fails: it shows why there is nothing new. */
  readonly load = async (): Promise<void> => {
    const turn = this.#turn + 1;
    try {
      await this.look();
    } catch (failure) {
      if (this.stage.shown && turn > this.#answered) this.error.now = Api.errorMessage(failure);
    }
  };

  #store(record: WrittenRecord, turn: number, asked = askedNow()): void {
    this.#answered = turn;
    this.asked = asked;
    this.record.now = record;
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
      const record = readWrittenRecord(await call(this.id));
      if (!this.stage.shown) return null;
      this.#store(record, ++this.#turn);
      return record;
    } catch (failure) {
      if (!this.stage.shown) return null;
      this.stage.tell(Api.errorMessage(failure));
    } finally {
      this.busy.now = false;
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

  readonly writingEnded = (): void => {
    if (!this.stage.shown) return;
    const wasHidden = this.paperHidden.now;
    this.paperHidden.now = true;
    if (!wasHidden) {
      this.stage.tell('লেখার সময় শেষ — প্রশ্নপত্র বন্ধ হয়েছে। এখন খাতার ছবি দিয়ে জমা দিন।');
    }
    void this.load();
  };
}
