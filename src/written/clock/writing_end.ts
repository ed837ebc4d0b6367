import { steadyNow } from '../../device/steady_clock';
import { bn } from '../../util/digits';
import { errorMessage, HttpFailure, withLimit } from '../../util/failure';
import { isRefused } from '../../util/sure_request';
import { untilHeard } from '../../util/until_heard';
import { Value } from '../../util/value';
import type { WrittenExam } from '../written_exam';
import type { WrittenRecord } from '../written_record';

/** So long at most the question paper stays open after its time, for an answer that puts the end off. */
const PATIENCE = 5000;
const MINUTE = 60_000;

const endOf = (record: WrittenRecord | null): number => record?.times?.endsAt.getTime() ?? 0;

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
    const before = exam.record.now;
    let isTold = exam.paperHidden.now;
    const tellEnd = () => {
      if (!isTold) {
        this.tell('লেখার সময় শেষ — প্রশ্নপত্র বন্ধ হয়েছে। এখন খাতার ছবি দিয়ে জমা দিন।');
      }
      isTold = true;
    };
    const close = () => {
      if (!page.shown) return;
      exam.paperHidden.now = true;
      tellEnd();
    };
    this.asking.now = true;
    const heard = this.hear();
    await withLimit(heard, PATIENCE).catch(close);
    this.asking.now = false;
    await heard;

    const { now } = exam.record;
    if (now === before) return close();
    if (!page.shown || !now?.canUpload) return;
    const given = endOf(now) - endOf(before);
    if (given > 0) {
      const minutes = bn(Math.max(1, Math.round(given / MINUTE)));
      this.tell(`পরীক্ষার সময় ${minutes} মিনিট বাড়ানো হয়েছে।`);
    } else if (steadyNow() + now.ahead >= endOf(now)) tellEnd();
  };
}
