import { WrittenDeskApi } from '../../api/desks/written_calls';
import { readIso } from '../../util/dates';
import { asMap, type JsonMap } from '../../util/parse';
import { isSameValue } from '../../util/same';
import { surely } from '../../util/surely';
import { Value } from '../../util/value';

/**
 * Changes an exam's written part, for the page that shows it. `useSetupRecord` loads its record, and `say`
 * shows the result of each change. The panel inside the exam's editor has a `PanelSetup`.
 */
export class WrittenSetup {
  /** The record as the page shows it; null until it has come. */
  record: JsonMap | null = null;
  /** Which files are being uploaded: those of the question paper or of the answer key. */
  readonly uploading = new Value<'paper' | 'answer_key' | null>(null);
  #isHere = false;

  constructor(
    readonly examId: number,
    readonly say: (text: string, isError?: boolean) => void,
    readonly calls = WrittenDeskApi,
  ) {}

  /** Called when the page appears. The returned function is called when it goes. */
  enter(): () => void {
    this.#isHere = true;
    return () => {
      this.#isHere = false;
    };
  }

  get isHere(): boolean {
    return this.#isHere;
  }

  readonly read = (): Promise<JsonMap> => this.calls.adminWritten(this.examId);

  /** Saves these rules and leaves the others as they are; null clears a rule. */
  changeRules(rules: JsonMap): Promise<void> {
    const send = () => this.calls.adminWrittenSettings(this.examId, rules);
    return this.surely(`rules ${JSON.stringify(rules)}`, send, (now) => {
      const event = asMap(now.event);
      // The backend may write times otherwise than they were sent.
      const plain = (value: unknown) => readIso(value)?.getTime() ?? value;
      return Object.entries(rules).every(([name, value]) =>
        isSameValue(plain(event[name]), plain(value)),
      );
    });
  }

  /**
   * Changes something of the exam; `change` names it, to tell it from other changes. After a lost answer,
   * `hasWorked` tells from the record whether it has worked.
   */
  async surely(
    change: string,
    work: () => Promise<unknown>,
    hasWorked: (now: JsonMap) => boolean,
  ): Promise<void> {
    await surely(`written exam ${this.examId}: ${change}`, work, this.read, hasWorked);
  }

  /** Called after questions were added; `text` says how many. */
  async added(text: string, isError = false): Promise<void> {
    this.say(text, isError);
  }

  /** Says what a page shows anyway, so only the panel shows this text. */
  remark(_text: string): void {}

  /** Called after a single question was added. The page shows it anyway; the panel says so. */
  async questionAdded(): Promise<void> {}
}
