import { WrittenDeskApi } from '../../api/desks/written_calls';
import { readIso } from '../../util/dates';
import { errorMessage } from '../../util/failure';
import { asMap, type JsonMap } from '../../util/parse';
import { isSameValue } from '../../util/same';
import { surely } from '../../util/surely';
import { Value } from '../../util/value';

/**
 * An exam's written part as an administrator's page shows and changes it. The page says what has come of
 * each step by `say`; the panel inside the exam's editor does more, see `PanelSetup`.
 */
export class WrittenSetup {
  /** The record as the backend last told it; nothing before the first. */
  readonly record = new Value<JsonMap | null>(null);
  /** Why the last load failed. */
  readonly failure = new Value<string | null>(null);
  /** Files of the question paper are on their way. */
  readonly isUploading = new Value(false);

  #isHere = false;
  /** Requests are counted: the record of an older one never takes the place of a newer one's. */
  #asked = 0;
  #answered = 0;

  constructor(
    readonly examId: number,
    readonly say: (text: string, isError?: boolean) => void,
    readonly calls = WrittenDeskApi,
  ) {}

  /** It is on the screen, until the returned function is called. */
  enter(): () => void {
    this.#isHere = true;
    void this.load();
    return () => {
      this.#isHere = false;
    };
  }

  get isHere(): boolean {
    return this.#isHere;
  }

  /** Asks for the record anew; the old one stands until then. Answers whether it came. */
  readonly load = async (): Promise<boolean> => {
    const turn = this.#asked + 1;
    try {
      await this.read();
    } catch (failure) {
      if (this.#isHere && turn > this.#answered) this.failure.now = errorMessage(failure);
    }
    return this.#isHere && this.failure.now === null;
  };

  /** The same for who has read why it failed: what stood there before is back until it ends. */
  readonly tryAgain = (): Promise<boolean> => {
    this.failure.now = null;
    return this.load();
  };

  /** The same where a failure is the caller's to tell, and the old record may stay. */
  readonly read = async (): Promise<JsonMap> => {
    const turn = ++this.#asked;
    const record = await this.calls.adminWritten(this.examId);
    if (turn > this.#answered) this.#store(record, turn);
    return record;
  };

  /** The same for who comes back to the page: where no record comes, what they saw stays. */
  readonly renew = async (): Promise<void> => {
    await this.read().catch(() => {});
  };

  /** Changes rules of the exam, and none that is not named; a null clears one. */
  changeRules(rules: JsonMap): Promise<void> {
    const send = async () => this.take(await this.calls.adminWrittenSettings(this.examId, rules));
    return this.surely(send, (now) => {
      const event = asMap(now.event);
      // Moments may be written otherwise than they were sent.
      const plain = (value: unknown) => readIso(value)?.getTime() ?? value;
      return Object.entries(rules).every(([name, value]) =>
        isSameValue(plain(event[name]), plain(value)),
      );
    });
  }

  /** Takes the record that a change has answered with. False once nobody looks any more. */
  readonly take = (record: JsonMap): boolean => {
    this.#store(record, ++this.#asked);
    return this.#isHere;
  };

  #store(record: JsonMap, turn: number): void {
    if (!this.#isHere) return;
    this.#answered = turn;
    this.failure.now = null;
    this.record.now = record;
    this.recorded(record);
  }

  /** Does what can be done only once. Where its answer is lost, the record tells whether it has worked. */
  async surely(work: () => Promise<unknown>, hasWorked: (now: JsonMap) => boolean): Promise<void> {
    await surely(`written exam ${this.examId}`, work, this.read, hasWorked);
  }

  /** There is a new record. */
  protected recorded(_record: JsonMap): void {}

  /** The exam's written part has changed. */
  changed(): void {}

  /** Questions or their places were added; `text` says which. */
  async added(text: string, isError = false): Promise<void> {
    this.say(text, isError);
  }

  /** What the page shows by itself, and the panel says too. */
  remark(_text: string): void {}

  /** The whole paper is worth so much now. */
  async totalSaved(total: number): Promise<void> {
    this.changed();
    await this.load();
    this.remark(`মোট নম্বর এখন ${total}।`);
  }

  /** One question was typed in, or changed. */
  async questionSaved(_isNew: boolean): Promise<void> {
    await this.load();
  }
}
