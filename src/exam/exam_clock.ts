import { sleptTime, steadyNow } from '../device/steady_clock';
import { readIso } from '../util/dates';
import { asInt, type JsonMap } from '../util/parse';
import { type ClockState, liveRecords } from './exam_on_device';

const MINUTE = 60;
const SECOND = 1000;
/** By less a phone's own clock strays from the browser's steady one. */
const DRIFT = 1000;

const wholeSeconds = (ms: number): number => Math.trunc(ms / SECOND);

/** When a reply was asked for and when it came, by `steadyNow()`. */
export interface Moments {
  asked: number;
  arrived: number;
}

interface StartOptions {
  arrived?: number;
  kept?: JsonMap | null;
  isLastSection?: boolean;
}

/**
 * The countdown of one attempt. It measures the time that the client runs; for the rest the backend's
 * end counts, by the backend's clock.
 */
export class ExamClock {
  /** When it was last started, by `steadyNow()`; null while it stands. */
  #startedAt: number | null = null;
  /** Seconds that were left then. */
  #base = 0;
  /** Milliseconds spent before. */
  #before = 0;
  #end: Date | null = null;
  /** The backend's clock minus the steady one. */
  #ahead = 0;
  #session: number | null = null;
  /** `sleptTime()` when the backend last told the time. */
  #slept = 0;
  /** Seconds that were given while an earlier section ran: the last one gets them. */
  owed = 0;

  /**
   * `arrived` is the moment of the reply: the time since then has been used up. `kept` is how an earlier
   * sitting of this attempt left the clock. A section that others follow keeps its own time.
   */
  start(
    reply: JsonMap,
    fullMinutes: number,
    { arrived = steadyNow(), kept = null, isLastSection = true }: StartOptions = {},
  ): void {
    const serverNow = readIso(reply.server_now);
    this.#ahead = serverNow ? serverNow.getTime() - arrived : Date.now() - steadyNow();
    this.#slept = sleptTime();
    this.#end = readIso(reply.ends_at);
    this.#session = asInt(reply.session_id);

    const left = asInt(reply.seconds_left) ?? 0;
    const waited = wholeSeconds(steadyNow() - arrived);
    this.#base = (left < 1 ? fullMinutes * MINUTE : left) - waited;
    if (kept) {
      this.#before = asInt(kept.elapsed_ms) ?? 0;
      const remaining = asInt(kept.remaining) ?? this.#base;
      const given = this.#givenSince(kept);
      this.#base = Math.min(this.#base, remaining + (isLastSection ? given : 0));
      if (!isLastSection) this.owed += given;
    }
    this.#startedAt = steadyNow();
  }

  /** By so many seconds the backend has put off the end since then. */
  #givenSince({ ends_at }: JsonMap): number {
    const before = readIso(ends_at);
    if (!before || !this.#end) return 0;
    return Math.max(0, wholeSeconds(this.#end.getTime() - before.getTime()));
  }

  /** Whole seconds, never below 0. */
  get remaining(): number {
    const left = this.#base - wholeSeconds(this.#running);
    return Math.max(0, Math.min(left, this.untilEnd ?? left));
  }

  /** Whole seconds until the backend's end, whatever a section leaves; null where it named none. */
  get untilEnd(): number | null {
    if (!this.#end) return null;
    return wholeSeconds(this.#end.getTime() - this.serverNow);
  }

  /** What the backend's clock shows now. */
  get serverNow(): number {
    return steadyNow() + this.#ahead;
  }

  /**
   * False once the phone has slept, or somebody has set its clock while nobody saw the page: until the
   * backend tells the time, nobody knows which.
   */
  get isSure(): boolean {
    return sleptTime() - this.#slept < DRIFT;
  }

  /**
   * Takes the time and the end from a newer reply about the same attempt, and gives the seconds by which
   * the end was put off. An earlier end changes nothing.
   */
  learn(reply: JsonMap, moments: Moments, isLastSection: boolean): number {
    if (asInt(reply.session_id) !== this.#session) return 0;
    this.#setBy(reply, moments);
    const end = readIso(reply.ends_at);
    if (!end || !this.#end) return 0;
    const given = wholeSeconds(end.getTime() - this.#end.getTime());
    if (given <= 0) return 0;
    this.#end = end;
    if (isLastSection) this.#base += given;
    else this.owed += given;
    return given;
  }

  /** The backend told its time after it was asked, and before the reply came: else the clock is wrong. */
  #setBy(reply: JsonMap, { asked, arrived }: Moments): void {
    const told = readIso(reply.server_now)?.getTime();
    if (told === undefined) return;
    this.#slept = sleptTime();
    const ahead = told - arrived;
    if (this.#ahead >= ahead && this.#ahead <= told - asked) return;
    const missed = ahead - this.#ahead;
    this.#ahead = ahead;
    this.#base -= wholeSeconds(missed);
    this.#before += missed;
  }

  /** Milliseconds spent in this attempt, earlier sittings included. */
  get elapsed(): number {
    return this.#before + this.#running;
  }

  get #running(): number {
    return this.#startedAt === null ? 0 : steadyNow() - this.#startedAt;
  }

  pause(): void {
    this.#base -= wholeSeconds(this.#running);
    this.#before = this.elapsed;
    this.#startedAt = null;
  }

  /** Counts down anew from so many seconds, also after a pause. */
  restartSection(seconds: number): void {
    this.#before = this.elapsed;
    this.#base = seconds;
    this.#startedAt = steadyNow();
  }

  get state(): ClockState {
    return {
      session_id: this.#session,
      remaining: this.remaining,
      elapsed_ms: Math.trunc(this.elapsed),
      ends_at: this.#end?.toISOString() ?? null,
    };
  }

  /** Whether an exam, not a practice, still runs on this device. */
  static hasLiveSitting(): boolean {
    return liveRecords().some((record) => {
      const end = readIso(record.ends_at);
      return end !== null && end.getTime() > Date.now();
    });
  }
}
