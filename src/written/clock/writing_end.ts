import { steadyNow } from '../../device/steady_clock';
import { errorMessage, HttpFailure, withLimit } from '../../util/failure';
import { isRefused } from '../../util/sure_request';
import { untilHeard } from '../../util/until_heard';
import { Value } from '../../util/value';
import type { WrittenExam } from '../written_exam';

/** How long, in milliseconds, the paper stays open after its time for an answer that puts the end off. */
const PATIENCE = 5000;

/** What happens when one of the times of a written exam is over by its last record. */
export class WritingEnd {
  /** For a moment it is asked whether there is more time. Nothing has ended until then. */
  readonly asking = new Value(false);

  constructor(
    private readonly exam: WrittenExam,
    private readonly page: { readonly shown: boolean },
    private readonly tell: (text: string) => unknown,
  ) {}

  /** Loads the record until the backend has answered. */
  readonly hear = (): Promise<void> => untilHeard(this.#ask, () => this.page.shown);

  /** A plain no is an answer too, but not to who has to sign in first. */
  readonly #ask = async (): Promise<boolean> => {
    const { exam } = this;
    const { asked } = exam;
    try {
      await exam.look();
      return true;
    } catch (failure) {
      const isNewest = exam.asked === asked;
      if (this.page.shown && isNewest) exam.error.now = errorMessage(failure);
      return isRefused(failure) && !(failure instanceof HttpFailure && failure.status === 401);
    }
  };

  /**
   * The writing is over. Somebody may have given more time, so the next record decides; where none comes
   * soon the paper closes, and may be read again should there be more time after all.
   */
  readonly reached = async (): Promise<void> => {
    const { exam, page } = this;
    const { asked } = exam;
    let isTold = exam.paperHidden.now;
    const close = () => {
      if (!page.shown || !this.#isOver) return;
      if (exam.asked === asked) exam.paperHidden.now = true;
      if (!isTold) {
        this.tell('লেখার সময় শেষ — প্রশ্নপত্র বন্ধ হয়েছে। এখন খাতার ছবি দিয়ে জমা দিন।');
      }
      isTold = true;
    };
    this.asking.now = true;
    const heard = this.hear();
    await withLimit(heard, PATIENCE).catch(close);
    this.asking.now = false;
    await heard;
    close();
  };

  /** By the last record, for who has still to hand in. */
  get #isOver(): boolean {
    const record = this.exam.record.now;
    if (!record?.canUpload || !record.times) return false;
    return steadyNow() + record.ahead >= record.times.endsAt.getTime();
  }
}
