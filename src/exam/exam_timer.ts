import { onVisible } from '../device/life_cycle';
import { Value } from '../util/value';
import type { Attempt } from './attempt';
import { sectionOf } from './sections';

/** Every so many ticks the backend gets the draft. */
const PUSH_TICKS = 30;
/** In its last seconds the exam asks once whether it has more time: not too late for the answer. */
const LAST = { from: 120, to: 10 };

/**
 * Runs an attempt's clock, section after section. Cards take answers while it runs, and only then.
 */
export class ExamTimer {
  /** Seconds. */
  readonly remaining = new Value(0);
  readonly section = new Value(0);
  /** No card takes answers or marks. */
  readonly closed = new Value(true);
  #attempt: Attempt | null = null;
  #interval: ReturnType<typeof setInterval> | undefined;
  #ticks = 0;
  #stopLooking = () => {};
  /** So many seconds before the end it asks; each exam at another moment, or all would ask at once. */
  #asksAt = 0;

  constructor(private readonly on: { draftDue(): void; endNear(): void; timeOver(): void }) {}

  /** For an attempt whose clock has just been started. */
  start(attempt: Attempt): void {
    this.#attempt = attempt;
    this.remaining.now = attempt.clock.remaining;
    this.awaitEnd();
    // While nobody sees the page, it has few ticks.
    this.#stopLooking = onVisible(() => {
      if (this.closed.now) return;
      attempt.catchUp();
      this.#tick();
    });
    this.#run();
  }

  /** Has the exam ask once, shortly before the end known now, whether it has been given more time. */
  awaitEnd(): void {
    this.#asksAt = LAST.to + Math.random() * (LAST.from - LAST.to);
  }

  halt(): void {
    this.closed.now = true;
    clearInterval(this.#interval);
    this.#attempt?.clock.pause();
  }

  /** Goes on after a halt, where there is time left. */
  goOn(): void {
    const { clock } = this.#attempt!;
    this.remaining.now = clock.remaining;
    if (this.remaining.now === 0) return;
    clock.restartSection(this.remaining.now);
    this.#run();
  }

  /** The page has gone. What the device holds stays as it is. */
  end(): void {
    clearInterval(this.#interval);
    this.#stopLooking();
  }

  /** Whether the question of this index can be answered and marked now. */
  takes(index: number): boolean {
    if (this.closed.now || !this.#attempt?.clock.remaining) return false;
    return sectionOf(this.#attempt.paper.sections, index) === this.section.now;
  }

  /** Starts the section after the current one; false when there is none. */
  nextSection(): boolean {
    const { clock, paper } = this.#attempt!;
    const next = paper.sections[this.section.now + 1];
    if (!next) return false;
    // One without a time of its own goes on with what is left.
    clock.restartSection(next.seconds || clock.remaining);
    this.section.now += 1;
    this.remaining.now = clock.remaining;
    return true;
  }

  #run(): void {
    clearInterval(this.#interval);
    this.closed.now = false;
    this.#interval = setInterval(() => this.#tick(), 1000);
  }

  /** Also of a paper without sections. */
  get isLastSection(): boolean {
    return this.section.now >= this.#attempt!.paper.sections.length - 1;
  }

  /** Seconds until the paper is handed in; sections to come still have their own time. */
  get #toEnd(): number {
    const { clock } = this.#attempt!;
    return Math.min(this.isLastSection ? clock.remaining : Infinity, clock.untilEnd ?? Infinity);
  }

  #tick(): void {
    const { clock } = this.#attempt!;
    this.remaining.now = clock.remaining;
    clock.tick();
    this.#ticks += 1;
    if (this.#ticks % PUSH_TICKS === 0) this.on.draftDue();
    if (this.#toEnd <= this.#asksAt) {
      this.#asksAt = -1;
      this.on.endNear();
    }
    if (this.remaining.now === 0 && !this.nextSection()) this.on.timeOver();
  }
}
