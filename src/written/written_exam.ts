import { Api } from '../api/api';
import { WrittenApi } from '../api/written_calls';
import { steadyNow } from '../device/steady_clock';
import { type Asked, askedNow } from '../kit/page/again';
import { bn } from '../util/digits';
import { HttpFailure, withLimit } from '../util/failure';
import type { JsonMap } from '../util/parse';
import { isRefused } from '../util/sure_request';
import { untilHeard } from '../util/until_heard';
import { Value } from '../util/value';
import { notePhotoTime } from './photo_time';
import { readWrittenRecord, type WrittenRecord } from './written_record';

/** The page of a written exam, as far as the exam needs it. */
interface WrittenStage {
  /** Still in the stack, covered or not. */
  readonly shown: boolean;
  tell(text: string): void;
  /** Shows the question paper, from this file on. Resolves when it has been closed. */
  openPaper(index: number): Promise<unknown>;
}

/** So long at most the question paper stays open after its time, for an answer that puts the end off. */
const PATIENCE = 5000;
const MINUTE = 60_000;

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
  /** The writing time has run out, and for a moment it is asked whether there is more. */
  readonly ending = new Value(false);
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
    await this.#hasAnswered();
  };

  /** The same until the backend has answered: by then a time may be over, or put off. */
  readonly hear = (): Promise<void> => untilHeard(this.#hasAnswered, () => this.stage.shown);

  /** Loads. A plain no is an answer too, but not to who has to sign in first. */
  readonly #hasAnswered = async (): Promise<boolean> => {
    const turn = this.#turn + 1;
    try {
      await this.look();
      return true;
    } catch (failure) {
      if (this.stage.shown && turn > this.#answered) this.error.now = Api.errorMessage(failure);
      return isRefused(failure) && !(failure instanceof HttpFailure && failure.status === 401);
    }
  };

  #store(record: WrittenRecord, turn: number, asked = askedNow()): void {
    this.#answered = turn;
    this.asked = asked;
    this.record.now = record;
    this.error.now = null;
    this.paperHidden.now = record.paperHidden;
    notePhotoTime(this.id, record);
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

  /** A tap on the question paper. */
  readonly openPaper = async (index = 0): Promise<void> => {
    const record = this.record.now;
    // Handing in closed the paper, but where it is still given out it may be read again.
    if (record?.handedIn) this.paperHidden.now = record.paperHidden;
    await this.stage.openPaper(index);
  };

  /**
   * The writing time of the last record is over. Somebody may have given more, so the next one decides;
   * where none comes soon the paper closes, and opens again should there be more time after all.
   */
  readonly writingEnded = async (): Promise<void> => {
    const before = this.record.now;
    let isTold = this.paperHidden.now;
    const close = () => {
      if (!this.stage.shown) return;
      this.paperHidden.now = true;
      tellEnd();
    };
    const tellEnd = () => {
      if (!isTold) {
        this.stage.tell('লেখার সময় শেষ — প্রশ্নপত্র বন্ধ হয়েছে। এখন খাতার ছবি দিয়ে জমা দিন।');
      }
      isTold = true;
    };
    this.ending.now = true;
    const heard = this.hear();
    await withLimit(heard, PATIENCE).catch(close);
    this.ending.now = false;
    await heard;

    const { now } = this.record;
    if (now === before) return close();
    if (!this.stage.shown || !now?.canUpload) return;
    const given = endOf(now) - endOf(before);
    if (given > 0) {
      const minutes = bn(Math.max(1, Math.round(given / MINUTE)));
      this.stage.tell(`পরীক্ষার সময় ${minutes} মিনিট বাড়ানো হয়েছে।`);
    } else if (steadyNow() + now.ahead >= endOf(now)) tellEnd();
  };
}

const endOf = (record: WrittenRecord | null): number => record?.times?.endsAt.getTime() ?? 0;
