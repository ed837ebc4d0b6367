import type { WrittenDeskApi } from '../../api/desks/written_calls';
import type { JsonMap } from '../../util/parse';
import { isSameThing } from '../../util/same';
import { Value } from '../../util/value';
import { modeIn, questionsIn } from './setup_record';
import { WrittenSetup } from './written_setup';

/** Who holds the panel, with what it has to know of the exam. */
export interface PanelHost {
  /** The exam has questions to tick, too. */
  hasMcq(): boolean;
  changed(): void;
  recorded(record: JsonMap): void;
}

const IS_ON = 'লিখিত অংশ চালু হয়েছে — পরীক্ষা শুরু হলে শিক্ষার্থীরা এটা "লিখিত পরীক্ষা" তালিকায় পাবে।';

/**
 * The same inside the exam's editor. Nobody goes elsewhere there to switch the written part on: that
 * happens as soon as it asks something.
 */
export class PanelSetup extends WrittenSetup {
  /** What the last step has come to. */
  readonly message: Value<{ text: string; isError: boolean } | null>;
  readonly isTurningOn = new Value(false);
  #host: PanelHost | null = null;
  #known: JsonMap | null = null;

  constructor(examId: number, calls?: typeof WrittenDeskApi) {
    const message = new Value<{ text: string; isError: boolean } | null>(null);
    const say = (text: string, isError = false) => {
      message.now = { text, isError };
    };
    super(examId, say, calls);
    this.message = message;
  }

  /** The panel is there, until the returned function is called. */
  override enter(host?: PanelHost): () => void {
    this.#host = host ?? null;
    const leave = super.enter();
    return () => {
      this.#host = null;
      leave();
    };
  }

  protected override recorded(record: JsonMap): void {
    this.#host?.recorded(record);
    // Its mode, rules and teachers are changed here too: a page below that shows them has to know.
    if (this.#known && !isSameThing(record, this.#known)) this.changed();
    this.#known = record;
  }

  override changed(): void {
    this.#host?.changed();
  }

  override remark(text: string): void {
    this.say(text);
  }

  /** Switches the written part on where it asks something and is off. */
  async #switchOn(): Promise<'stands' | 'switched' | 'failed'> {
    const isOn = (record: JsonMap | null) => modeIn(record) !== 'MCQ';
    if (isOn(this.record.now) || questionsIn(this.record.now).length === 0) return 'stands';
    if (this.isTurningOn.now || !this.#host) return 'failed';
    this.isTurningOn.now = true;
    try {
      const mode = this.#host.hasMcq() ? 'MIXED' : 'WRITTEN';
      const send = async () =>
        this.take(await this.calls.adminWrittenSettings(this.examId, { mode }));
      await this.surely(send, isOn);
      return 'switched';
    } catch {
      return 'failed';
    } finally {
      this.isTurningOn.now = false;
    }
  }

  readonly turnOn = async (): Promise<void> => {
    const end = await this.#switchOn();
    if (end === 'failed') this.say('লিখিত অংশ চালু করা যায়নি — আবার চেষ্টা করুন।', true);
    else this.say(IS_ON);
  };

  override async added(text: string, isError = false): Promise<void> {
    this.changed();
    const end = await this.#switchOn();
    const more = {
      stands: '',
      switched: ` ${IS_ON}`,
      failed: ' কিন্তু লিখিত অংশ চালু করা যায়নি — নিচের "লিখিত অংশ চালু করুন" চাপুন।',
    };
    this.say(text + more[end], isError || end === 'failed');
  }

  override async questionSaved(isNew: boolean): Promise<void> {
    this.changed();
    if (!(await this.load())) return;
    if (isNew) await this.added('প্রশ্নটি যোগ হয়েছে।');
    else this.say('প্রশ্নটি বদলানো হয়েছে।');
  }
}
