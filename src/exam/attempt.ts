import type { examCalls } from '../api/exam_calls';
import { withLimit } from '../util/failure';
import type { JsonMap } from '../util/parse';
import { Answers } from './answers';
import { joinDrafts, readDraft } from './draft';
import { ExamClock } from './exam_clock';
import type { Paper } from './paper';
import type { Sitter } from './sitter';

/** So long a submission may take, in milliseconds. */
const HAND_IN_LIMIT = 75_000;

/** A paper with its answers and its clock, and their way to the backend. */
export class Attempt {
  readonly answers: Answers;
  readonly clock: ExamClock;
  #pushing: Promise<void> | null = null;
  /** `answers.changes` at the last draft that the backend took. */
  #accepted = 0;

  constructor(
    private readonly calls: ReturnType<typeof examCalls>,
    private readonly examEventId: number,
    private readonly sitter: Sitter,
    readonly paper: Paper,
  ) {
    this.answers = new Answers(paper.questions);
    this.clock = new ExamClock(examEventId, paper.isPractice);
  }

  /** Starts the clock and brings back the answers of earlier sittings: how many there are. */
  async start(reply: JsonMap, arrived: number): Promise<number> {
    const { answers, clock, paper } = this;
    const own = await clock.start(reply, paper.minutes, arrived);
    const backend = readDraft(reply.draft_answers, reply.draft_marked);
    answers.restore(joinDrafts(own, backend));
    const isNews = [...own.chosen].some(([id, option]) => backend.chosen.get(id) !== option);
    if (!isNews) this.#accepted = answers.changes;

    // The first section runs for its own time, as the others do.
    const [first] = paper.sections;
    if (first?.seconds && first.seconds < clock.remaining) clock.restartSection(first.seconds);
    return answers.count.now;
  }

  /** Keeps the device's copy. */
  keep(): void {
    this.clock.write(this.answers);
  }

  /** Another window may show the same attempt: what was answered there counts as well. */
  catchUp(): void {
    for (const [question, option] of this.clock.draft.chosen) this.answers.pick(question, option);
  }

  /**
   * Keeps the backend's copy, when something has changed; with `force` in any case, and after a
   * push that is still on its way. A guest has none.
   */
  async pushDraft({ force = false } = {}): Promise<void> {
    if (this.sitter.guest) return;
    this.catchUp();
    if (!force && (this.#pushing || this.answers.changes === this.#accepted)) return;
    while (this.#pushing) await this.#pushing;
    if (!this.sitter.isThere) return;
    this.#pushing = this.#push();
    await this.#pushing;
  }

  async #push(): Promise<void> {
    const { chosen, marked, changes } = this.answers;
    const answers = [...chosen].map(([question_id, chosen_option_id]) => ({
      question_id,
      chosen_option_id,
    }));
    if (await this.calls.autosaveExam(this.examEventId, answers, [...marked])) {
      this.#accepted = changes;
    }
    this.#pushing = null;
  }

  /**
   * Asks whether somebody has given more time meanwhile, and gives the seconds. A guest can't ask without
   * starting anew, nor can a page whose attempt was handed in by another window.
   */
  async askForTime(isLastSection: boolean): Promise<number> {
    const isOpen = !this.sitter.guest && this.sitter.isThere && this.clock.isKept;
    const reply = isOpen && (await this.calls.examQuestions(this.examEventId).catch(() => null));
    return reply ? this.clock.putOff(reply, isLastSection) : 0;
  }

  /** Hands in every question, answered or not. Without a reason the student did it, or the clock. */
  async handIn(auto: boolean, reason: string | null): Promise<void> {
    this.catchUp();
    const { calls, examEventId } = this;
    const { guest } = this.sitter;
    const answers = this.paper.questions.map(({ id }) => ({
      question_id: id,
      chosen_option_id: id === null ? null : (this.answers.chosen.get(id) ?? null),
      time_spent_ms: 0,
    }));
    const seconds = Math.trunc(this.clock.elapsed / 1000);
    // Given up, it must not arrive later: the student may have answered more by then.
    const line = new AbortController();
    const sent = guest
      ? calls.guestSubmit(examEventId, guest.token, answers, seconds, auto, reason, line.signal)
      : calls.submitExam(examEventId, answers, seconds, auto, reason, line.signal);
    await withLimit(sent, HAND_IN_LIMIT).finally(() => line.abort());
  }
}
