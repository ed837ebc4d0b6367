import { isShown } from '../device/life_cycle';
import { hasLine } from '../device/line';
import { steadyNow } from '../device/steady_clock';
import { withLimit } from '../util/failure';
import { isRefused } from '../util/sure_request';
import type { Attempt, Standing } from './attempt';

/** Who gets no answer for so long may ask once more, in milliseconds: a paper takes its time on a thin line. */
const LOOK_LIMIT = 30_000;
/** What the backend said so long ago still holds. */
const FRESH = 16_000;
/** So long the clock waits at its end to hear whether there is more time, and tries again after a pause. */
const LAST_LOOK = 10_000;
/** The same for who hands in by hand, and has nothing to expect. */
const BRIEF = 3000;
const PAUSE = 500;
/** By so much a device that nobody sees hands in later than the one that the student has gone on to. */
const PRECEDENCE = 20_000;

const pause = () => new Promise((resolve) => setTimeout(resolve, PAUSE));

/** Waits so long, or until somebody sees the page. */
async function whileHidden(ms: number): Promise<void> {
  const until = steadyNow() + ms;
  while (!isShown() && steadyNow() < until) await pause();
}

/**
 * Keeps an attempt and what the backend has of it together: asks how it stands, now and then and before its
 * paper goes out, and saves the draft.
 */
export class Lookout {
  #running: Promise<Standing | null> | null = null;
  #last: { at: number; standing: Standing | null } | null = null;

  constructor(
    private readonly attempt: Attempt,
    private readonly heard: (standing: Standing) => void,
  ) {}

  /** Who asks meanwhile gets the same answer. */
  look(): Promise<Standing | null> {
    this.#running ??= withLimit(this.#look(), LOOK_LIMIT).finally(() => {
      this.#running = null;
    });
    return this.#running;
  }

  async #look(): Promise<Standing | null> {
    const standing = await this.attempt.look();
    this.#last = { at: steadyNow(), standing };
    if (standing) this.heard(standing);
    return standing;
  }

  /** The backend's copy takes the place of the one before, so it never comes from a device that is behind. */
  async saveDraft(): Promise<void> {
    const { attempt } = this;
    if (attempt.isBehind && attempt.hasNews) {
      const isRefusal = await this.look().then(() => false, isRefused);
      if (attempt.isBehind && !isRefusal) return;
    }
    attempt.isBehind = !isShown();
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
    if (isTimeOver) await whileHidden(PRECEDENCE);
    const { attempt } = this;
    const last = this.#last;
    const isFresh = last && steadyNow() - last.at < FRESH && attempt.clock.isSure;
    if (isFresh && !attempt.isBehind) return last.standing;
    const isPatient = isTimeOver || attempt.isBehind;
    const patience = isPatient ? LAST_LOOK : BRIEF;
    let until = steadyNow() + patience;
    for (;;) {
      try {
        return await withLimit(this.look(), until - steadyNow());
      } catch (failure) {
        if (isRefused(failure)) return null;
      }
      if (!isShown()) {
        await whileHidden(PRECEDENCE);
        until = steadyNow() + patience;
      } else if (isPatient && hasLine() && until - steadyNow() > PAUSE) await pause();
      else return null;
    }
  }
}
