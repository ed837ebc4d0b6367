import { Api } from '../../api/api';
import { CheckerApi } from '../../api/checker_calls';
import { inTurn } from '../../device/in_turn';
import { steadyNow } from '../../device/steady_clock';
import { loadPhotosAhead } from '../../ink/picture/photo_cache';
import {
  addOthersInk,
  addOwnInk,
  isWaitingInkKept,
  sendWaitingInk,
} from '../../ink/saving/ink_outbox';
import { inkRequestsOf } from '../../ink/saving/ink_requests';
import { FRESH } from '../../ink/saving/page_freshness';
import type { InkRequests } from '../../ink/saving/page_outbox';
import { currentSnack, showSnack } from '../../kit/layers/messenger';
import { type Asked, askedNow } from '../../kit/page/again';
import { errorMessage, HttpFailure, Refusal, withLimit } from '../../util/failure';
import { asId, asInt, asList, asRecords, asText, isMap, type JsonMap } from '../../util/parse';
import { surely } from '../../util/surely';
import { Value } from '../../util/value';
import { noteRelease, scriptsReleased } from '../../widgets/scripts/wait_for_release';
import { dropEnteredMarks } from './entered_marks';
import { type ExamSetup, NO_SETUP, readMe, readSetup } from './exam_setup';
import { type HeldItem, scriptIdOf } from './held_item';
import { LookAhead } from './look_ahead';
import { oneReply } from './one_reply';
import { claimScript, endClaim, releaseScript } from './script_claims';
import { NEWS, newsOf } from './script_news';
import { Stopwatch } from './stopwatch';

/** The question paper, or the answer key. */
export type PaperTab = 'q' | 'a';

export interface GradingState {
  /** From the exam's statistics; what comes with a script leaves it as it is. */
  readonly setup: ExamSetup;
  /** The counts, from whichever reply came last. Null until the first. */
  readonly stats: JsonMap | null;
  readonly held: HeldItem | null;
  /** The one flag of all that fetches, saves or gives away an item: while it is set, no other may. */
  readonly busy: boolean;
  /** The last reply had nothing left to mark. */
  readonly done: boolean;
  /** Why the last load or fetch failed. */
  readonly error: string | null;
  /** What became of the script before. */
  readonly note: string | null;
  readonly meId: number | null;
}

/** The page on which scripts are marked, as far as the grading needs it. */
export interface GradingPage {
  readonly shown: boolean;
  close(result?: unknown): void;
}

interface About {
  examId: number;
  /** Only this script: the page closes once it is finished. */
  submission: number | null;
}

/** How marks are handed in. */
interface Giving {
  /** Gets the seconds that the teacher took. */
  send: (seconds: number) => Promise<JsonMap>;
  /** Whether the script, as it is now, has exactly these marks: the answer may have been lost. */
  hasArrived: (script: JsonMap) => boolean;
  /** Whether the teacher has seen what is sent: the pages may have got marks from another device. */
  isSeen?: () => boolean;
  /** What the teacher reads once the marks are in. */
  note?: string;
}

/** How long a teacher waits to hear whether marks have arrived or a script was released, in milliseconds. */
const PATIENCE = 5000;

/** How long after something else has come, in milliseconds, a press still means what was there before. */
const BLINK = 700;

/**
 * Whether marks may be there though sending them failed. A 403 or 409 says that the script is closed, perhaps by
 * these very marks, whose answer was lost; any other no is about the marks themselves.
 */
const mayHaveArrived = (failure: unknown): boolean =>
  failure instanceof HttpFailure &&
  (failure.status === null || failure.status >= 500 || [403, 409].includes(failure.status));

const TOOLS = { calls: CheckerApi, sendInk: sendWaitingInk, loadPhotos: loadPhotosAhead };

/** How many scripts wait for this teacher. Where single answers are marked, it may be the number of answers. */
export const scriptsDue = (stats: JsonMap | null): number =>
  asInt(stats?.scripts_pending ?? stats?.pending) ?? 0;

/** One teacher at the scripts of one exam: what lies open, and how the next one comes. */
export class Grading {
  readonly state = new Value<GradingState>({
    setup: NO_SETUP,
    stats: null,
    held: null,
    busy: false,
    done: false,
    error: null,
    note: null,
    meId: null,
  });
  /** When the statistics were asked for; null where nothing came of that. */
  statsAsked: Asked | null = null;
  /** Which paper is read beside a script. */
  readonly paperTab = new Value<PaperTab>('q');
  /** Whoever marks answers stays with this question. Null for any. */
  questionId: number | null = null;
  /**
   * Scripts that were passed over on this page: a request that may bring the next one names them, until
   * there is no other.
   */
  readonly skipped = new Set<number>();
  readonly #watch = new Stopwatch();
  readonly #ahead: LookAhead;
  #turn = 0;
  /** The script that nobody else gets, because it has been opened here. */
  #claimed: number | null = null;
  /** When that script was asked for last. */
  #knownAt = -Infinity;
  /** Ink has found no photo: whatever lies open is not what its student has sent. */
  #isPhotoGone = false;
  /** What was said when something else was shown in place of marks that were to go out. */
  #renewed = { at: -Infinity, told: '' };
  readonly #list = oneReply(() => this.tools.calls.checkerScripts(this.about.examId));
  #acting: Promise<void> = Promise.resolve();

  constructor(
    readonly about: About,
    private readonly page: GradingPage,
    private readonly tools = TOOLS,
  ) {
    const { calls, loadPhotos } = tools;
    this.#ahead = new LookAhead({
      scripts: this.scripts,
      script: (id) => calls.checkerSubmission(id),
      loadPhotos,
    });
  }

  showPaper(tab: PaperTab): void {
    this.paperTab.now = tab;
  }

  get isSingle(): boolean {
    return this.about.submission !== null;
  }

  start(): void {
    void this.loadStats();
    if (this.isSingle) void this.#once(() => this.#openSingle());
  }

  /**
   * The page has gone, whichever way: the others may have its script. Ink that could not be sent goes
   * out by itself later, and the teacher is told.
   */
  async end(): Promise<void> {
    this.#ahead.stop();
    noteRelease(this.#acting.then(() => this.#release()));
    const isAllThere = await this.tools.sendInk();
    // Who has to sign in again is told that, and not of the line.
    if (isAllThere || Api.I.token === null) return;
    const isKept = await isWaitingInkKept();
    const until = isKept ? '' : '\nততক্ষণ অ্যাপ বন্ধ করবেন না।';
    showSnack(`কিছু দাগ এখনো সার্ভারে যায়নি — ইন্টারনেট ফিরলে নিজে থেকেই যাবে।${until}`, { seconds: 8 });
  }

  readonly loadStats = async (): Promise<void> => {
    this.statsAsked = askedNow();
    await scriptsReleased();
    this.statsAsked = askedNow();
    try {
      const stats = await this.tools.calls.checkerStats(this.about.examId);
      const setup = readSetup(stats);
      const { meId, done, stats: before } = this.state.now;
      // More may have come since the last one was marked.
      const isMore = scriptsDue(stats) > scriptsDue(before);
      this.#change({
        stats,
        setup,
        meId: setup.meId ?? meId,
        done: done && !isMore,
      });
    } catch (failure) {
      this.statsAsked = null;
      this.#change({ error: errorMessage(failure) });
    }
  };

  /**
   * Every script of the exam. Whoever is back from one asks for them, and so does the page because that one
   * was given back: one reply is for both.
   */
  readonly scripts = async (): Promise<JsonMap> => {
    await scriptsReleased();
    return this.#list();
  };

  /** The next answer to one question, or to any. */
  readonly nextAnswer = (questionId: number | null): Promise<void> => {
    if (!this.state.now.busy) this.questionId = questionId;
    return this.#begin('answer');
  };

  readonly nextScript = (): Promise<void> => this.#begin('script');

  /**
   * Hands marks in, all ink before them, and opens what comes next. Fails as the request does; then
   * everything is as it was. While something else is under way it does nothing.
   */
  readonly save = ({ send, note, ...about }: Giving): Promise<void> =>
    this.#onHeld(async (held) => {
      if (steadyNow() - this.#renewed.at < BLINK) throw new Refusal(this.#renewed.told);
      // What was said of the try before is over.
      currentSnack.now = null;
      this.#watch.stop();
      const { askedAt, reply } = await this.#give(held, send, about).catch((failure: unknown) => {
        // A teacher who has left the page meanwhile reads why the marks were refused all the same.
        if (!this.page.shown) showSnack(errorMessage(failure), { seconds: 8 });
        throw failure;
      });
      dropEnteredMarks(held);
      this.#endClaim();
      if (!this.page.shown && note !== undefined) showSnack(note);
      if (this.isSingle) return this.#finish(true, note);
      if (note !== undefined) this.#change({ note });
      if (reply) this.#open(held.is, reply, askedAt);
      else await this.#next(held.is);
    });

  async #give(held: HeldItem, send: Giving['send'], about: Omit<Giving, 'send' | 'note'>) {
    await this.tools.sendInk();
    await this.#needSame(held, about);
    // Older marks of a page that was left may still be on their way: they would take the place of these.
    return inTurn(`marks ${scriptIdOf(held)}`, async () => {
      const askedAt = steadyNow();
      const reply = await send(this.#watch.seconds).catch(async (failure: unknown) => {
        if (await this.#isGiven(held, about.hasArrived, failure)) return null;
        throw failure;
      });
      return { askedAt, reply };
    });
  }

  /** Before anything is said of a script's pages: takes over what was done there from another device. */
  readonly look = (about: Pick<Giving, 'hasArrived' | 'isSeen'>): Promise<void> =>
    this.#onHeld(async (held) => {
      await this.tools.sendInk();
      await this.#needSame(held, about);
    });

  /**
   * Nobody gives marks for what is not there any more. Another teacher may have given the script back, and
   * its student sent other photos; the same teacher may have marked it on another device. What there is
   * now is shown in place of marks that go out, and the next press sends them.
   */
  async #needSame(held: HeldItem, about: Partial<Giving>): Promise<void> {
    const newer = await (held.is === 'answer'
      ? this.#newAnswer(held)
      : this.#newInScript(held, about));
    const news = newer ?? (about.isSeen?.() === false ? 'sum' : null);
    if (!news) return;
    const told = NEWS[news];
    this.#renewed = { at: steadyNow(), told };
    // Where the item is opened anew, the words of the failure go with the one before.
    if (news !== 'sum') showSnack(told, { seconds: 8 });
    throw new Refusal(told);
  }

  /** Where its photos have gone, opens what comes now. */
  async #newAnswer(held: HeldItem): Promise<keyof typeof NEWS | null> {
    if (!this.#isPhotoGone) return null;
    await this.#next('answer');
    // Another answer can come: this student may not have sent new photos yet, or others are first in line.
    return this.state.now.held?.record.id === held.record.id ? 'photos' : 'gone';
  }

  /** Takes over what other devices have drawn; where more than that is new, opens the script anew. */
  async #newInScript(held: HeldItem, about: Partial<Giving>): Promise<keyof typeof NEWS | null> {
    const askedAt = steadyNow();
    if (!this.#isPhotoGone && askedAt - this.#knownAt < FRESH) return null;
    const script = await this.tools.calls.checkerSubmission(scriptIdOf(held), { claim: true });
    const news = newsOf(held, script);
    if (news === 'photos' || (news !== null && !about.hasArrived?.(script))) {
      this.#open('script', { script }, askedAt);
      return news;
    }
    this.#knownAt = askedAt;
    addOthersInk(held.pages, asRecords(script.pages), askedAt);
    return null;
  }

  /**
   * Ink has found its photo gone. What the student has sent in its place is opened at once, but not for a
   * single answer: there another student's could come, under a pen or a key that was meant for this one.
   */
  readonly photoGone = async (held: HeldItem): Promise<void> => {
    if (this.state.now.held !== held) return;
    this.#isPhotoGone = true;
    if (held.is === 'answer') return;
    // While marks are being handed in this does nothing: `save` looks at the photos itself.
    await this.#once(() => this.#needSame(held, {})).catch(() => {});
  };

  /** How the ink on the item's pages is saved. */
  inkRequestsOf(held: HeldItem): InkRequests {
    const isOpen = () => this.page.shown && this.state.now.held === held;
    return {
      ...inkRequestsOf(scriptIdOf(held), isOpen),
      onGone: () => this.photoGone(held),
    };
  }

  /** Looks before it says no: the marks may be there, though no answer came. */
  async #isGiven(
    held: HeldItem,
    hasArrived: Giving['hasArrived'],
    failure: unknown,
  ): Promise<boolean> {
    if (!mayHaveArrived(failure)) return false;
    const script = this.tools.calls.checkerSubmission(scriptIdOf(held));
    return withLimit(script, PATIENCE).then(hasArrived, () => false);
  }

  /** Leaves the item to the others and opens the next one. With a `note` something was done to it. */
  readonly skip = (note?: string): Promise<void> =>
    this.#onHeld(async (held) => {
      if (held.is === 'script') this.skipped.add(scriptIdOf(held));
      await this.#pass(held);
      if (this.isSingle) return this.#finish(note === undefined ? undefined : true);
      if (note !== undefined) this.#change({ note });
      await this.#next(held.is);
    });

  /** Back to the exam's start view. */
  readonly leave = (): void => {
    const { held, busy } = this.state.now;
    if (!held || busy) return;
    // An answer stays the teacher's own: it is the first that comes again.
    if (held.is === 'script') noteRelease(this.#release());
    if (this.isSingle) {
      this.#finish();
      return;
    }
    this.#change({ held: null, done: false, note: null });
  };

  /**
   * Gives the script back to its student, unless another one lies open by now. Resolves once that is
   * done, and then the next item comes; fails with this one still open.
   */
  async sendBack(held: HeldItem, reason: string): Promise<void> {
    let isBack = false;
    await this.#onHeld(async (now) => {
      if (now !== held) return;
      await this.tools.sendInk();
      const id = scriptIdOf(held);
      await surely(
        `return ${id}`,
        () => this.tools.calls.checkerReturn(id, reason),
        this.scripts,
        ({ scripts }) =>
          asRecords(scripts).some((row) => row.id === id && row.status === 'RETURNED'),
      );
      dropEnteredMarks(held);
      this.#endClaim();
      isBack = true;
    });
    if (!isBack || !this.page.shown) return;
    const told = 'খাতাটি ফেরত পাঠানো হয়েছে।';
    if (this.isSingle) return this.#finish(true, told);
    showSnack(told);
    void this.#once(() => this.#next(held.is));
  }

  #change(changes: Partial<GradingState>): void {
    this.state.now = { ...this.state.now, ...changes };
  }

  /** Runs one action at a time. What comes meanwhile is the second half of a double tap. */
  async #once(action: () => Promise<void>): Promise<void> {
    if (this.state.now.busy) return;
    this.#change({ busy: true });
    const acting = action().finally(() => this.#change({ busy: false }));
    this.#acting = acting.catch(() => {});
    await acting;
  }

  async #onHeld(action: (held: HeldItem) => Promise<void>): Promise<void> {
    const { held } = this.state.now;
    if (held) await this.#once(() => action(held));
  }

  /** Leaves the item to the other teachers. Neither a failure nor a dead line keeps this one from going on. */
  async #pass({ is, record }: HeldItem): Promise<void> {
    if (is === 'script') return this.#release();
    await this.tools.sendInk();
    const passed = this.tools.calls.checkerSkip(asId(record.id) ?? 0);
    await withLimit(passed, PATIENCE).catch(() => {});
    this.#endClaim();
  }

  /** The backend has released the script by itself. */
  #endClaim(): void {
    if (this.#claimed !== null) endClaim(this.#claimed, this);
    this.#claimed = null;
  }

  async #release(): Promise<void> {
    const claimed = this.#claimed;
    if (claimed === null) return;
    this.#claimed = null;
    await withLimit(releaseScript(claimed, this, this.tools), PATIENCE).catch(() => {});
  }

  #finish(result?: true, told?: string): void {
    if (!this.page.shown) return;
    if (told !== undefined) showSnack(told);
    this.page.close(result);
  }

  /** What is opened comes with all its ink, so that no label on it is left out of the total. */
  #begin(is: HeldItem['is']): Promise<void> {
    return this.#once(async () => {
      await this.tools.sendInk();
      await this.#next(is);
    });
  }

  async #openSingle(): Promise<void> {
    this.#change({ error: null });
    await scriptsReleased();
    await this.tools.sendInk();
    const askedAt = steadyNow();
    try {
      const script = await this.tools.calls.checkerSubmission(this.about.submission!, {
        claim: true,
      });
      this.#open('script', { script }, askedAt);
    } catch (failure) {
      this.#change({ error: errorMessage(failure) });
    }
  }

  async #next(is: HeldItem['is']): Promise<void> {
    if (!this.page.shown) return;
    this.#change({ error: null });
    const { examId } = this.about;
    // The next script may be one that was just left: given back only after that, it would be lost again.
    await scriptsReleased();
    const askedAt = steadyNow();
    try {
      const reply = await (is === 'answer'
        ? this.tools.calls.checkerNext(examId, this.questionId)
        : this.tools.calls.checkerNextScript(examId, this.skipped));
      this.#open(is, reply, askedAt);
    } catch (failure) {
      // What lay open before is somebody else's by now, or done.
      this.#change({ held: null, error: errorMessage(failure) });
    }
  }

  #open(is: HeldItem['is'], reply: JsonMap, askedAt: number): void {
    const record = reply[is] ?? null;
    if (record !== null && !isMap(record)) throw new TypeError(`${is}: ${asText(record)}`);
    if (!this.page.shown) {
      // By now the same script may lie open on another page.
      if (record) this.#claim(scriptIdOf({ is, record }));
      return void this.#release();
    }
    const { meId } = this.state.now;
    const stats = isMap(reply.stats) ? reply.stats : this.state.now.stats;
    const turn = ++this.#turn;
    const held = record && this.#lay({ turn, is, record, pages: [] }, askedAt);
    // Only scripts that were passed over are left: they come again for whoever starts anew.
    const isLeft = !held && is === 'script' && this.skipped.size > 0 && scriptsDue(stats) > 0;
    if (isLeft) this.skipped.clear();
    this.#change({
      held,
      done: !held && !isLeft,
      stats,
      meId: (record && readMe(record)) ?? meId,
    });
    this.#watch.restart();
    if (held) void this.#ahead.from(held, { isLast: this.isSingle, staysWith: this.questionId });
  }

  /**
   * The script is this teacher's from now on, and the one before is released. An unmarked answer keeps its
   * script.
   */
  #claim(scriptId: number): void {
    if (this.#claimed !== scriptId) void this.#release();
    this.#claimed = scriptId;
  }

  /** Opens the item's pages with all ink that this teacher has drawn there: no label is left out of a total. */
  #lay(held: HeldItem, askedAt: number): HeldItem {
    const scriptId = scriptIdOf(held);
    this.#claim(scriptId);
    claimScript(scriptId, this);
    this.#knownAt = askedAt;
    this.#isPhotoGone = false;
    const pages = asList(held.record.pages).filter(isMap);
    return { ...held, pages: addOwnInk(scriptId, pages, askedAt) };
  }
}
