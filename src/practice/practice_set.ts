import type { JsonMap, RecordMap } from '../util/parse';
import { Value } from '../util/value';

/**
 * The questions of one practice and what was picked. Each card listens to its own question, so that a
 * tap redraws that one only.
 */
export class PracticeSet {
  readonly count = new Value(0);
  /** True while the answers are on their way, and once they have arrived. */
  readonly closed = new Value(false);
  readonly #picks = new Map<number, Value<number | null>>();
  /** By a clock that stands still while the phone sleeps: a night is no practice. */
  readonly #begun = performance.now();
  #seconds: number | null = null;

  constructor(readonly questions: readonly RecordMap[]) {
    for (const { id } of questions) this.#picks.set(id, new Value<number | null>(null));
  }

  /** The option that was picked last. */
  picked(questionId: number): Value<number | null> {
    return this.#picks.get(questionId)!;
  }

  pick(questionId: number, optionId: number): void {
    if (this.closed.now) return;
    this.picked(questionId).now = optionId;
    this.count.now = [...this.#picks.values()].filter(({ now }) => now !== null).length;
  }

  /**
   * Hands in all questions with their answers. The seconds run up to the first try, and nothing is
   * taken while one runs: it would be missing in what is sent.
   */
  async handIn<R>(send: (answers: JsonMap[], seconds: number) => Promise<R>): Promise<R> {
    this.#seconds ??= Math.trunc((performance.now() - this.#begun) / 1000);
    this.closed.now = true;
    const answers = this.questions.map(({ id }) => ({
      question_id: id,
      chosen_option_id: this.picked(id).now,
      time_spent_ms: 0,
    }));
    try {
      return await send(answers, this.#seconds);
    } catch (failure) {
      this.closed.now = false;
      throw failure;
    }
  }
}
