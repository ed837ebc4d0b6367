import { WrittenDeskApi } from '../../api/desks/written_calls';
import { readIso } from '../../util/dates';
import { asMap, type JsonMap } from '../../util/parse';
import { isSameValue } from '../../util/same';
import { surely } from '../../util/surely';
import { Value } from '../../util/value';

/**
 * An exam's written part, as an administrator's page changes it. `useSetupRecord` loads its record. The
 * page says what has come of each step by `say`; the panel inside the exam's editor does more, see
 * `PanelSetup`.
 */
export class WrittenSetup {
  /** As the page shows it; nothing before the first has come. */
  record: JsonMap | null = null;
  /** Which files are on their way: those of the question paper, or of the answer key. */
  readonly uploading = new Value<'paper' | 'answer_key' | null>(null);
  #isHere = false;

  constructor(
    readonly examId: number,
    readonly say: (text: string, isError?: boolean) => void,
    readonly calls = WrittenDeskApi,
  ) {}

  /** It is on the screen, until the returned function is called. */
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

  /** Changes rules of the exam, and none that is not named; a null clears one. */
  changeRules(rules: JsonMap): Promise<void> {
    const send = () => this.calls.adminWrittenSettings(this.examId, rules);
    return this.surely(`rules ${JSON.stringify(rules)}`, send, (now) => {
      const event = asMap(now.event);
      // Moments may be written otherwise than they were sent.
      const plain = (value: unknown) => readIso(value)?.getTime() ?? value;
      return Object.entries(rules).every(([name, value]) =>
        isSameValue(plain(event[name]), plain(value)),
      );
    });
  }

  /**
   * Changes something of the exam; `change` tells it from every other change. Where the answer is lost,
   * the record tells whether it has worked.
   */
  async surely(
    change: string,
    work: () => Promise<unknown>,
    hasWorked: (now: JsonMap) => boolean,
  ): Promise<void> {
    await surely(`written exam ${this.examId}: ${change}`, work, this.read, hasWorked);
  }

  /** Questions or their places were added; `text` says which. */
  async added(text: string, isError = false): Promise<void> {
    this.say(text, isError);
  }

  /** What the page shows by itself, and the panel says too. */
  remark(_text: string): void {}

  /** One question was typed in: the page shows it. */
  async questionAdded(): Promise<void> {}
}
