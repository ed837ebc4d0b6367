import type { WrittenDeskApi } from '../../api/desks/written_calls';
import type { JsonMap } from '../../util/parse';
import { Value } from '../../util/value';
import { modeIn, questionsIn } from './setup_record';
import { WrittenSetup } from './written_setup';

const IS_ON = 'লিখিত অংশ চালু হয়েছে — পরীক্ষা শুরু হলে শিক্ষার্থীরা এটা "লিখিত পরীক্ষা" তালিকায় পাবে।';

const isOn = (record: JsonMap | null): boolean => modeIn(record) !== 'MCQ';

/**
 * The `WrittenSetup` of the panel inside an exam's editor. Its results are shown in the panel, and the
 * written part is switched on by itself as soon as it has a question.
 */
export class PanelSetup extends WrittenSetup {
  /** Whether the exam has multiple-choice questions too. */
  hasMcq = false;
  /** The result of the last change. */
  readonly message: Value<{ text: string; isError: boolean } | null>;
  readonly isTurningOn = new Value(false);

  constructor(examId: number, calls?: typeof WrittenDeskApi) {
    const message = new Value<{ text: string; isError: boolean } | null>(null);
    const say = (text: string, isError = false) => {
      message.now = { text, isError };
    };
    super(examId, say, calls);
    this.message = message;
  }

  override remark(text: string): void {
    this.say(text);
  }

  /** Switches the written part on, if it has questions and is off. */
  async #switchOn(): Promise<'stands' | 'switched' | 'failed'> {
    if (isOn(this.record)) return 'stands';
    if (this.isTurningOn.now || !this.isHere) return 'failed';
    this.isTurningOn.now = true;
    try {
      // Read anew, as the page may not know the added question yet.
      const now = await this.read();
      if (isOn(now) || questionsIn(now).length === 0) return 'stands';
      await this.changeRules({ mode: this.hasMcq ? 'MIXED' : 'WRITTEN' });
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
    const end = await this.#switchOn();
    const more = {
      stands: '',
      switched: ` ${IS_ON}`,
      failed: ' কিন্তু লিখিত অংশ চালু করা যায়নি — নিচের "লিখিত অংশ চালু করুন" চাপুন।',
    };
    this.say(text + more[end], isError || end === 'failed');
  }

  override questionAdded(): Promise<void> {
    return this.added('প্রশ্নটি যোগ হয়েছে।');
  }
}
