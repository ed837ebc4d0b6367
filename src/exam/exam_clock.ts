import { steadyNow } from '../device/steady_clock';
import { readIso } from '../util/dates';
import { asInt, type JsonMap } from '../util/parse';
import type { Draft } from './draft';
import { draftOf, ExamRecord, elapsedOf, liveRecords } from './exam_record';

const MINUTE = 60;
const SECOND = 1000;
/** Every so many ticks the record is written. */
const WRITE_TICKS = 5;

const wholeSeconds = (ms: number): number => Math.trunc(ms / SECOND);

/**
 * The countdown of one attempt, and the keeper of what the device holds of it. It measures the time
 * that the client runs; for the rest the backend's end counts, by the backend's clock.
 */
export class ExamClock {
  readonly #record: ExamRecord;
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
  #ticks = 0;

  constructor(examEventId: number, practice: boolean) {
    this.#record = new ExamRecord(examEventId, practice);
  }

  /**
   * Resolves with what an earlier sitting of this attempt left on the device. `arrived` is the moment
   * of the reply: the time since then has been used up.
   */
  async start(reply: JsonMap, fullMinutes: number, arrived = steadyNow()): Promise<Draft> {
    const serverNow = readIso(reply.server_now);
    this.#ahead = serverNow ? serverNow.getTime() - arrived : Date.now() - steadyNow();
    this.#end = readIso(reply.ends_at);
    this.#session = asInt(reply.session_id);

    const record = await this.#record.find(this.#session);
    const left = asInt(reply.seconds_left) ?? 0;
    const waited = wholeSeconds(steadyNow() - arrived);
    this.#base = (left < 1 ? fullMinutes * MINUTE : left) - waited;
    if (record) {
      this.#before = elapsedOf(record);
      const remaining = asInt(record.remaining) ?? this.#base;
      this.#base = Math.min(this.#base, remaining + this.#givenSince(record));
    }
    this.#startedAt = steadyNow();
    const draft = draftOf(record);
    this.write(draft);
    return draft;
  }

  /** By so many seconds the backend has put off the end since the record was written. */
  #givenSince(record: JsonMap): number {
    const before = readIso(record.ends_at);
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
    return wholeSeconds(this.#end.getTime() - steadyNow() - this.#ahead);
  }

  /**
   * Takes a later end of the same attempt from a newer reply, and gives the seconds that it brings. An
   * earlier one, or another attempt's, changes nothing. A section that others follow keeps its own time.
   */
  putOff(reply: JsonMap, isLastSection: boolean): number {
    const end = readIso(reply.ends_at);
    if (!end || !this.#end || asInt(reply.session_id) !== this.#session) return 0;
    const given = wholeSeconds(end.getTime() - this.#end.getTime());
    if (given <= 0) return 0;
    this.#end = end;
    if (isLastSection) this.#base += given;
    this.write();
    return given;
  }

  /** Milliseconds spent in this attempt, earlier sittings included. */
  get elapsed(): number {
    return this.#before + this.#running;
  }

  get #running(): number {
    return this.#startedAt === null ? 0 : steadyNow() - this.#startedAt;
  }

  /** Once a second. */
  tick(): void {
    this.#ticks += 1;
    if (this.#ticks % WRITE_TICKS === 0) this.write();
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

  /** Without a draft the stored answers and marks stay. */
  write(draft?: Draft): void {
    const state = {
      session_id: this.#session,
      remaining: this.remaining,
      elapsed_ms: Math.trunc(this.elapsed),
      ends_at: this.#end?.toISOString() ?? null,
    };
    this.#record.write(state, draft);
  }

  /** What the device holds of this attempt now. */
  get draft(): Draft {
    return draftOf(this.#record.read(this.#session));
  }

  /** The device still holds it: no window has handed it in. */
  get isKept(): boolean {
    return this.#record.read(this.#session) !== null;
  }

  /** The attempt has arrived: from now on nothing is written any more. */
  clear(): void {
    this.#record.clear();
  }

  /** Whether an exam, not a practice, still runs on this device. */
  static hasLiveSitting(): boolean {
    return liveRecords().some((record) => {
      const end = readIso(record.ends_at);
      return end !== null && end.getTime() > Date.now();
    });
  }
}
