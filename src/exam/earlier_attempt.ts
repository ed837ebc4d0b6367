import type { examCalls } from '../api/exam_calls';
import { readIso } from '../util/dates';
import { withLimit } from '../util/failure';
import { asFlag, asInt, type JsonMap } from '../util/parse';
import { LOOK_LIMIT, PATIENCE } from './attempt';
import { draftOf, ExamRecord } from './exam_on_device';

/** An attempt that the device holds from an earlier run of the client, before its questions are there. */
export class EarlierAttempt {
  /** Nothing where this person has none of this exam. */
  static find(
    calls: ReturnType<typeof examCalls>,
    examEventId: number,
    sitter: string,
  ): EarlierAttempt | null {
    for (const isPractice of [false, true]) {
      const record = new ExamRecord(examEventId, isPractice, sitter);
      const { own } = record;
      if (own) return new EarlierAttempt(calls, examEventId, record, own);
    }
    return null;
  }

  private constructor(
    private readonly calls: ReturnType<typeof examCalls>,
    private readonly examEventId: number,
    private readonly record: ExamRecord,
    private readonly kept: JsonMap,
  ) {}

  get answered(): number {
    return draftOf(this.kept).chosen.size;
  }

  /** As far as the device knows. */
  get secondsLeft(): number {
    const end = readIso(this.kept.ends_at);
    if (!end) return asInt(this.kept.remaining) ?? 0;
    const left = end.getTime() - Date.now() - this.record.notes.ahead;
    return Math.max(0, Math.trunc(left / 1000));
  }

  /**
   * Whether the backend has the paper, from here or from another device: to ask for the questions would
   * then begin another attempt. Fails where it was being handed in, and nobody can say.
   */
  async hasArrived(): Promise<boolean> {
    const look = withLimit(this.calls.examEvent(this.examEventId), LOOK_LIMIT);
    const isThere = look.then(({ attempted }) => asFlag(attempted));
    return this.record.notes.isSent ? isThere : isThere.catch(() => false);
  }

  /** Hands it in once more, which changes nothing where it is there. */
  async handIn(): Promise<void> {
    const answers = [...draftOf(this.kept).chosen].map(([question_id, chosen_option_id]) => ({
      question_id,
      chosen_option_id,
      time_spent_ms: 0,
    }));
    const seconds = Math.trunc((asInt(this.kept.elapsed_ms) ?? 0) / 1000);
    const sent = this.calls.submitExam(this.examEventId, answers, seconds, true, null);
    await withLimit(sent, PATIENCE).then(
      () => this.record.clear(),
      () => {},
    );
  }
}
