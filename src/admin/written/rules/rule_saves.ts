import { bn } from '../../../util/digits';
import { errorMessage, Refusal } from '../../../util/failure';
import { asRecords, type JsonMap } from '../../../util/parse';
import { surelyDelete } from '../../../util/surely';
import { Value } from '../../../util/value';
import { uploadPaperFiles } from '../paper/upload_files';
import type { WrittenSetup } from '../written_setup';
import { readReceivers, readRules } from './rules';

/** Saves an exam's rules as they are changed, and keeps what came of the last. */
export class RuleSaves {
  /** How many changes are being saved. */
  readonly running = new Value(0);
  readonly message = new Value<{ text: string; isError: boolean; turn: number } | null>(null);

  #last = Promise.resolve();

  constructor(readonly setup: WrittenSetup) {}

  /** Saves something and shows the result, which `work` answers in words. */
  async #run(work: () => Promise<string>): Promise<void> {
    this.running.now += 1;
    try {
      this.#tell(await work(), false);
    } catch (failure) {
      this.#tell(errorMessage(failure), true);
    } finally {
      this.running.now -= 1;
    }
  }

  /** Shows a message. `turn` makes a new one of it, even with the same words. */
  #tell(text: string, isError: boolean): void {
    this.message.now = { text, isError, turn: (this.message.now?.turn ?? 0) + 1 };
  }

  /**
   * Saves one rule. The exam's mode has to be sent too, and is read anew, as a colleague may have changed it.
   * Rules are saved one after the other, so that the last choice stays.
   */
  readonly set = (name: string, value: unknown, done: string): Promise<void> => {
    const save = async () => {
      const { mode } = readRules(await this.setup.read());
      await this.setup.changeRules({ mode, [name]: value });
      return done;
    };
    this.#last = this.#last.then(() => this.#run(save));
    return this.#last;
  };

  /** Chooses a teacher for this exam, or takes one out. */
  readonly choose = (id: number, isChosen: boolean): Promise<void> => {
    const { setup } = this;
    const send = () => setup.calls.adminWrittenAssign(setup.examId, id, !isChosen);
    return this.#run(async () => {
      await setup.surely(
        `teacher ${id}, ${isChosen ? 'in' : 'out'}`,
        send,
        (now) => readReceivers(now).ofExam.includes(id) === isChosen,
      );
      return isChosen
        ? 'শিক্ষক বাছা হয়েছে — বাছা সবাই এই পরীক্ষার সব খাতা দেখতে পারবেন।'
        : 'শিক্ষককে এই পরীক্ষা থেকে সরানো হয়েছে।';
    });
  };

  readonly addAnswerKey = (files: readonly File[]): Promise<void> =>
    this.#run(async () => {
      const { count, problem } = await uploadPaperFiles(this.setup, files, 'answer_key');
      if (problem !== null) throw new Refusal(problem);
      return `${bn(count)} টি ফাইল উত্তরপত্রে যোগ হয়েছে — পরীক্ষার সময় শেষ হলে শিক্ষার্থীরা দেখবে।`;
    });

  readonly removeAnswerKey = (id: number): Promise<void> => {
    const { setup } = this;
    const isGone = (now: JsonMap) => asRecords(now.answer_key).every((file) => file.id !== id);
    return this.#run(async () => {
      const remove = () => surelyDelete(() => setup.calls.adminWrittenPaperDelete(id));
      await setup.surely(`file ${id}`, remove, isGone);
      return 'ফাইলটি উত্তরপত্র থেকে সরানো হয়েছে।';
    });
  };
}
