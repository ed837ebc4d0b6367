import { isShown } from '../device/life_cycle';
import { hasLine } from '../device/line';
import { steadyNow } from '../device/steady_clock';
import { after } from '../util/after';
import { withLimit } from '../util/failure';
import { isRefused } from '../util/sure_request';
import type { Attempt, Standing } from './attempt';

/** What the backend said so long ago still holds, in milliseconds. */
const FRESH = 16_000;
/** How long the clock waits at its end to hear whether there is more time. */
const LAST_LOOK = 10_000;
/** How long it waits there where much is at stake: the clock may be wrong, or another device have most of the answers. */
const CAREFUL = 60_000;
/** How long who hands in by hand waits, with no more time to expect. */
const BRIEF = 3000;
/** A request that is so late may hang, and the next one get through. */
const LATE = 5000;
/** The rest after a failure: thousands may be at their end. */
const REST = 1500;
/** By so much a device that nobody sees hands in later than the one that the student has gone on to. */
const PRECEDENCE = 45_000;

/** What the first of them brings that brings anything. */
const either = <T>(one: Promise<T>, other: Promise<T>): Promise<T> =>
  Promise.race([one.catch(() => other), other.catch(() => one)]);

/** Waits so long, or until somebody sees the page. */
async function whileHidden(ms: number): Promise<void> {
  const until = steadyNow() + ms;
  while (!isShown() && steadyNow() < until) await after(500);
}

/**
 * Keeps an attempt and what the backend has of it together: asks how it stands, now and then and before its
 * paper goes out, and saves the draft.
 */
export class Lookout {
  #running: { since: number; isSecond: boolean; end: Promise<Standing | null> } | null = null;
  #last: { at: number; standing: Standing } | null = null;

  /** `pace` is how long the last answer took: on a slow line the next one takes as long. */
  constructor(
    private readonly attempt: Attempt,
    private pace: number,
    private readonly heard: (standing: Standing) => void,
  ) {}

  /** Who asks meanwhile gets the same answer. Where that is late, a second request goes out beside the first. */
  look(): Promise<Standing | null> {
    const earlier = this.#running;
    const isLate = earlier && !earlier.isSecond && steadyNow() - earlier.since > this.#late;
    if (earlier && !isLate) return earlier.end;
    const look = this.#look();
    const end = earlier ? either(earlier.end, look) : look;
    const running = { since: steadyNow(), isSecond: earlier !== null, end };
    this.#running = running;
    const ended = () => {
      if (this.#running === running) this.#running = null;
    };
    end.then(ended, ended);
    return end;
  }

  get #late(): number {
    return LATE + this.pace;
  }

  async #look(): Promise<Standing | null> {
    const asked = steadyNow();
    const standing = await this.attempt.look();
    if (!standing) return null;
    this.#last = { at: steadyNow(), standing };
    this.pace = this.#last.at - asked;
    this.heard(standing);
    return standing;
  }

  /** The backend's copy takes the place of the one before, so it never comes from a device that is behind. */
  async saveDraft(): Promise<void> {
    const { attempt } = this;
    if (attempt.isBehind && attempt.hasNews) {
      const isRefusal = await this.look().then(() => false, isRefused);
      if (attempt.isBehind && !isRefusal) return;
    }
    if (!isShown()) attempt.isBehind = true;
    await attempt.pushDraft();
    // Whoever goes to another device wants to find them there in a moment.
    for (let tries = 1; tries < 3 && attempt.hasNews && !isShown(); tries++) {
      await attempt.pushDraft();
    }
  }

  /**
   * How it stands before the paper goes out. Null where nobody says so in time: for what the student did, one try
   * is enough, unless they may have answered more elsewhere. A page that nobody sees has time.
   */
  async lookFirst(isTimeOver: boolean): Promise<Standing | null> {
    if (isTimeOver) await this.#giveWay();
    const wasShown = isShown();
    const standing = await this.#lookInTime(isTimeOver);
    const hasLeft = isTimeOver && wasShown && !isShown();
    return hasLeft ? this.lookFirst(isTimeOver) : standing;
  }

  /** To the device that the student has gone on to. */
  #giveWay = () => whileHidden(PRECEDENCE + this.pace);

  async #lookInTime(isTimeOver: boolean): Promise<Standing | null> {
    const { attempt } = this;
    const last = this.#last;
    const isFresh = last && steadyNow() - last.at < FRESH && attempt.clock.isSure;
    if (isFresh && !attempt.isBehind) return last.standing;
    const isPatient = isTimeOver || attempt.isBehind;
    const isCareful = isTimeOver && (attempt.isBehind || !attempt.clock.isSure);
    const usual = isPatient ? Math.min(LAST_LOOK + 2 * this.pace, CAREFUL) : BRIEF;
    const patience = isCareful ? CAREFUL : usual;
    let until = steadyNow() + patience;
    for (;;) {
      try {
        return await withLimit(this.look(), Math.min(until - steadyNow(), this.#late));
      } catch (failure) {
        if (isRefused(failure)) return null;
      }
      if (!isShown()) {
        await this.#giveWay();
        until = steadyNow() + patience;
      } else if (isPatient && hasLine() && until - steadyNow() > REST) await after(REST);
      else return null;
    }
  }
}
