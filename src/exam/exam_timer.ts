import { isShown, onHidden, onVisible } from '../device/life_cycle';
import { Value } from '../util/value';
import type { Attempt } from './attempt';
import { sectionOf } from './sections';

/** Every so many ticks the device's copy of the clock is written. */
const WRITE_TICKS = 5;
/** Every so many ticks the backend gets the draft; where the student may have gone to another device, soon. */
const PUSH_TICKS = { shown: 30, hidden: 3 };
/**
 * Some seconds before its end the exam asks how it stands, and once more right before it. Each exam does
 * so at another moment, or all would ask at once.
 */
const LOOKS = [
  { from: 120, to: 20 },
  { from: 15, to: 0 },
];
/** After a failure it asks again so many seconds later, and each time twice as many. */
const AGAIN = 2;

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
  #ends: (() => void)[] = [];
  /** How many seconds before the end it asks. */
  #asksAt: number[] = [];
  #pause = AGAIN;

  constructor(private readonly on: { draftDue(): void; lookDue(): void; timeOver(): void }) {}

  /** For an attempt whose clock has just been started. */
  start(attempt: Attempt): void {
    this.#attempt = attempt;
    this.remaining.now = attempt.clock.remaining;
    this.section.now = attempt.section;
    this.awaitEnd();
    this.#ends = [
      // The student may go on at another device.
      onHidden(() => this.on.draftDue()),
      onVisible(() => {
        if (this.closed.now) return;
        attempt.catchUp();
        // While nobody sees the page, it has few ticks.
        this.#tick();
        this.on.lookDue();
      }),
    ];
    this.#run();
  }

  /** Has the exam ask how it stands shortly before the end known now. */
  awaitEnd(): void {
    this.#asksAt = LOOKS.map(({ from, to }) => to + Math.random() * (from - to));
  }

  /** Nobody has answered. */
  askAgain(): void {
    this.#asksAt = [this.#toEnd - this.#pause, ...this.#asksAt];
    this.#pause *= 2;
  }

  halt(): void {
    this.closed.now = true;
    clearInterval(this.#interval);
    this.#attempt?.clock.pause();
  }

  /** Goes on after a halt where there is time left, in this section or another, and says whether there is. */
  goOn(): boolean {
    const { clock } = this.#attempt!;
    this.remaining.now = clock.remaining;
    if (!this.#hasTime()) return false;
    clock.restartSection(this.remaining.now);
    this.#run();
    return true;
  }

  /** The page has gone. What the device holds stays as it is. */
  end(): void {
    clearInterval(this.#interval);
    for (const end of this.#ends) end();
  }

  /** Whether the question of this index can be answered and marked now. */
  takes(index: number): boolean {
    if (this.closed.now || !this.#attempt?.clock.remaining) return false;
    return sectionOf(this.#attempt.paper.sections, index) === this.section.now;
  }

  /** Starts the section after the current one; false when there is none. */
  nextSection(): boolean {
    const attempt = this.#attempt!;
    const { clock, paper } = attempt;
    const next = paper.sections[this.section.now + 1];
    if (!next) return false;
    this.section.now += 1;
    const isLast = this.section.now === paper.sections.length - 1;
    // One without a time of its own goes on with what is left.
    clock.restartSection((next.seconds || clock.remaining) + (isLast ? clock.owed : 0));
    this.remaining.now = clock.remaining;
    attempt.enter(this.section.now);
    return true;
  }

  /** An answer has come: goes on to where the student is on another device, and shows the time that is left. */
  catchUp(): void {
    const { clock, reached } = this.#attempt!;
    while (this.section.now < reached) this.nextSection();
    this.remaining.now = clock.remaining;
    this.#pause = AGAIN;
  }

  /** Also where the section is over and another one follows. */
  #hasTime(): boolean {
    while (this.remaining.now === 0) if (!this.nextSection()) return false;
    return true;
  }

  #run(): void {
    clearInterval(this.#interval);
    this.closed.now = false;
    this.#interval = setInterval(() => this.#tick(), 1000);
  }

  /** Seconds until the paper is handed in; sections to come still have their own time. */
  get #toEnd(): number {
    const { clock, isLastSection } = this.#attempt!;
    return Math.min(isLastSection ? clock.remaining : Infinity, clock.untilEnd ?? Infinity);
  }

  #tick(): void {
    const attempt = this.#attempt!;
    const { clock } = attempt;
    this.remaining.now = clock.remaining;
    this.#ticks += 1;
    if (this.#ticks % WRITE_TICKS === 0) attempt.keepClock();
    const pushTicks = PUSH_TICKS[isShown() ? 'shown' : 'hidden'];
    // At the end the paper itself goes out, and thousands do so at once.
    if (this.#ticks % pushTicks === 0 && this.remaining.now > 0) this.on.draftDue();
    if (this.#asksAt.some((seconds) => this.#toEnd <= seconds)) {
      this.#asksAt = this.#asksAt.filter((seconds) => seconds < this.#toEnd);
      // Where nobody sees it, it looks when somebody comes back, or before its paper goes out.
      if (isShown()) this.on.lookDue();
    }
    // A clock that may be wrong ends nothing before the backend has told the time.
    if (this.remaining.now === 0 && !(clock.isSure && this.#hasTime())) this.on.timeOver();
  }
}
