import { Api } from '../../api/api';
import { isShown } from '../../device/life_cycle';
import { steadyNow } from '../../device/steady_clock';
import { beginChange } from '../../util/changes';
import { HttpFailure } from '../../util/failure';
import type { JsonMap } from '../../util/parse';
import { Value } from '../../util/value';
import type { InkedPage } from '../model/inked_page';
import { inkOf, type PageInk, type SignedInk, signed } from '../model/page_ink';
import {
  bothChanges,
  changesAfter,
  changesBetween,
  changesFromJson,
  changesToJson,
  type InkChanges,
  NO_CHANGES,
  withChanges,
} from './ink_changes';
import { isKept, type KeptInk, keepInk } from './ink_on_device';
import { PageFreshness } from './page_freshness';

/** How a screen saves the ink of its pages. Each save carries all ink that a page has. */
export interface InkRequests {
  /** For a screen whose pages have no labels: they stay where they are, and are not sent. */
  onSave?: (pageId: number, strokes: JsonMap[]) => Promise<unknown>;
  /** Strokes and labels; where it is given, it is used. The last save may have to outlive the client. */
  onSaveInk?: (
    pageId: number,
    strokes: JsonMap[],
    texts: JsonMap[],
    isLast: boolean,
  ) => Promise<unknown>;
  /** The page as the backend has it now, null when it is gone. Needed where others draw on it, too. */
  onRead?: (pageId: number) => Promise<JsonMap | null>;
  /** Hears that a photo with ink isn't there any more: its student has taken it back. */
  onGone?: () => void;
  /** The script that the pages belong to: what can't be sent then waits on the device. */
  scriptId?: number;
}

export type InkStatus = 'saved' | 'saving' | 'failed' | 'gone';

/** How long a change waits for others to go out with it, in milliseconds. */
const PAUSE = 700;

/** How long a teacher's other devices may take to send their ink once the line is back, in milliseconds. */
const OTHERS = 2000;

const NO_INK: PageInk = { strokes: [], texts: [] };

/** When each page was asked for. A page that is missing here counts as asked for when it is opened. */
export const askedAt = new WeakMap<InkedPage, number>();

/** What becomes of a save that failed is decided for all pages together. */
export interface Failures {
  /** There was no line, or nobody answered. */
  lost(): void;
  /** The teacher may not draw there now, and reads why. */
  refused(page: PageOutbox, failure: HttpFailure): void;
  /** Ink has arrived: that of other pages may get through, too. */
  over(): void;
  /** The teacher tries again, and is to hear of another failure. */
  tried(page: PageOutbox): void;
}

/** The ink of one page on its way to the backend, whoever shows the page, and also when nobody does. */
export class PageOutbox {
  readonly status = new Value<InkStatus>('saved');
  /** Hears what others have drawn and erased on the page while somebody sees it; null while nobody does. */
  onOthers: ((changes: InkChanges) => void) | null = null;

  #requests: InkRequests = {};
  /** The page as it lies open, or did last. */
  #page: InkedPage | null = null;
  #ink = NO_INK;
  /** What was drawn and erased here, and may not have arrived. */
  #waiting: InkChanges = NO_CHANGES;
  /** What has arrived since the page was last read. */
  #arrived: InkChanges = NO_CHANGES;
  #arrivedAt = Number.NEGATIVE_INFINITY;
  readonly #freshness = new PageFreshness();
  /** When the backend last had no such page. */
  #goneAt = Number.NEGATIVE_INFINITY;
  /** Ink has arrived since the page was opened. */
  #hasNews = false;
  #hasFailed = false;
  #isRefused = false;
  /** The line was dead since ink has arrived: at its end a teacher's devices may all send at the same time. */
  #wasLost = false;

  #timer: ReturnType<typeof setTimeout> | undefined;
  #isDue = false;
  #isSending = false;
  #sending: Promise<void> = Promise.resolve();
  /** What the request under way carries. */
  #sent: InkChanges | null = null;
  /** Last saves that could not wait for the one under way. */
  #beside: Promise<unknown> | null = null;

  /** Who drew it: after an expired session somebody else may sign in. */
  #owner = Api.person;

  constructor(
    readonly pageId: number,
    private readonly failures: Failures,
  ) {}

  /** Nobody's ink goes out under another name. */
  get isOwn(): boolean {
    // Right after the start the name may come later than the page.
    this.#owner ??= Api.person;
    return this.#owner === Api.person;
  }

  get scriptId(): number | undefined {
    return this.#requests.scriptId;
  }

  /** The ink could not be sent, and is sent again by itself. */
  get awaitsLine(): boolean {
    return this.#hasFailed && !this.#isRefused;
  }

  get isIdle(): boolean {
    return this.#waiting.size === 0 && !this.#isSending;
  }

  /** Nobody needs to wait for this page: its ink has arrived, or its teacher has read why it was refused. */
  get isSettled(): boolean {
    return this.isIdle || this.#isRefused;
  }

  /**
   * The page is shown from now on, or its script has been opened. What was drawn on it and may not
   * have been there when it was asked for is on it afterwards. Answers the page's ink.
   */
  open(page: InkedPage, requests: InkRequests): PageInk {
    const at = askedAt.get(page) ?? steadyNow();
    const ink = page.ink.now;
    // It may have been read since this record of it was asked for.
    if (at >= this.#freshness.readAt) this.#ink = this.#withOwn(ink, at);
    this.#page = page;
    this.#requests = requests;
    if (this.#ink !== ink) this.#show(ink.by);
    return this.#ink;
  }

  /** Puts the ink on the page that lies open. Where it is there already, nobody is told. */
  #show(by = this.#page?.ink.now.by ?? []): void {
    if (!this.#page) return;
    const { ink } = this.#page;
    const next = signed(this.#ink, by);
    const isNew = changesBetween(ink.now, next).size > 0;
    if (isNew || String(next.by) !== String(ink.now.by)) ink.now = next;
  }

  /** The ink that the page had when it was asked for, with what was drawn and erased here since. */
  #withOwn(ink: PageInk, at: number): PageInk {
    this.#freshness.readAt = at;
    if (at > this.#arrivedAt) this.#arrived = NO_CHANGES;
    return withChanges(ink, bothChanges(this.#arrived, this.#waiting));
  }

  /** The ink that the backend has at this time: what others have done there is taken over. */
  join(ink: SignedInk, at: number): void {
    if (at < this.#freshness.readAt) return;
    const others = changesBetween(this.#ink, this.#withOwn(ink, at));
    this.#ink = withChanges(this.#ink, others);
    this.#show(ink.by);
    if (others.size > 0) this.onOthers?.(others);
  }

  /** Nobody shows it any more. */
  close(): void {
    this.onOthers = null;
    this.sendAgain();
    this.#countChange();
  }

  /** Ink that was drawn before the client was started anew. */
  takeUp({ changes, isRefused }: KeptInk, requests: InkRequests): void {
    if (this.onOthers === null) {
      this.#requests = requests;
      this.#isRefused = isRefused;
    }
    this.#waiting = bothChanges(changesFromJson(changes), this.#waiting);
    this.doubt();
    this.#hasFailed = true;
    this.#tell();
  }

  /** Its teacher was away from this client, and perhaps at another one. */
  doubt(): void {
    this.#freshness.doubt();
  }

  /** The teacher has drawn or erased something: this is all ink of the page now. */
  change(ink: PageInk): void {
    this.#freshness.touch();
    this.#waiting = bothChanges(this.#waiting, changesBetween(this.#ink, ink));
    this.#ink = ink;
    this.#show();
    clearTimeout(this.#timer);
    this.#timer = setTimeout(() => {
      this.#hasFailed &&= this.#isRefused;
      this.sendAgain();
    }, PAUSE);
    this.#tell();
    // A line ends where the system takes the pointer away, which may be after it has hidden the client.
    if (!isShown()) this.sendLast();
  }

  /** Sends at once what waits, also where the teacher was refused. */
  readonly save = (): void => {
    this.failures.tried(this);
    this.#isRefused = false;
    this.#hasFailed = false;
    this.sendAgain();
  };

  /** Sends what waits, without being asked: ink that had failed is shown as failed until it has arrived. */
  sendAgain(): void {
    this.#start(false);
  }

  /** The client may end now. Nothing is waited for. */
  sendLast(): void {
    if (this.#waiting.size === 0) return;
    this.#keep();
    if (!this.#isSending) this.#start(true);
    else if (this.#sent !== null && this.#sent !== this.#waiting) {
      this.#beside = Promise.allSettled([this.#beside, this.#post(true)]);
    }
  }

  /** Sends what waits, and resolves once it is there or has failed again. */
  async settle(): Promise<void> {
    await this.#sending;
    this.sendAgain();
    await this.#sending;
  }

  /** Whether what waits would still be there after a restart. */
  async isKept(): Promise<boolean> {
    const place = this.#place;
    return place !== null && (await isKept(place, this.#kept));
  }

  get #place() {
    const { scriptId } = this.#requests;
    return this.#owner === null || scriptId === undefined
      ? null
      : { owner: this.#owner, scriptId, pageId: this.pageId };
  }

  get #kept(): KeptInk {
    return { changes: changesToJson(this.#waiting), isRefused: this.#isRefused };
  }

  #keep(): void {
    if (this.#place) keepInk(this.#place, this.#kept);
  }

  get #maySend(): boolean {
    const { onSave, onSaveInk } = this.#requests;
    const isSignedIn = this.#owner === null || Api.I.token !== null;
    return this.isOwn && isSignedIn && !this.#isRefused && Boolean(onSave ?? onSaveInk);
  }

  #start(isLast: boolean): void {
    clearTimeout(this.#timer);
    if (this.#waiting.size > 0) {
      if (this.#maySend) {
        this.#isDue = true;
        if (!this.#isSending) this.#sending = this.#sendAll(isLast);
      } else {
        this.#hasFailed = true;
        this.#keep();
      }
    }
    this.#tell();
  }

  /** One request at a time: answers don't tell in which order the backend got them. */
  async #sendAll(isLast: boolean): Promise<void> {
    this.#isSending = true;
    this.#tell();
    while (this.#isDue && this.#waiting.size > 0) {
      this.#isDue = false;
      this.#keep();
      try {
        await this.#send(isLast);
      } catch (failure) {
        this.#fail(failure);
        break;
      } finally {
        this.#sent = null;
      }
    }
    this.#isSending = false;
    this.#tell();
    this.#countChange();
  }

  async #send(isLast: boolean): Promise<void> {
    if (this.#beside) await this.#waitBeside();
    if (this.#freshness.isDoubtful) await this.#read();
    if (this.#waiting.size > 0) {
      const sent = this.#waiting;
      const at = steadyNow();
      this.#sent = sent;
      await this.#post(isLast);
      if (this.#beside) {
        this.#isDue = true;
        return;
      }
      if (this.#wasLost && this.#requests.onRead && !isLast) {
        // The teacher's other devices may overwrite this ink as they send theirs: it is read once more after that.
        await new Promise((resolve) => setTimeout(resolve, OTHERS));
        this.doubt();
        this.#isDue = true;
        return;
      }
      this.#freshness.sentAt = at;
      this.#arrive(sent);
    }
    this.#keep();
    this.#hasFailed = false;
    this.#wasLost = false;
    this.#hasNews = true;
    this.failures.over();
  }

  #arrive(changes: InkChanges): void {
    this.#arrivedAt = steadyNow();
    this.#arrived = bothChanges(this.#arrived, changes);
    this.#waiting = changesAfter(this.#waiting, changes);
  }

  /**
   * Lists of scripts tell of their ink. They would be loaded anew for every stroke: all that was drawn
   * until the page is left is one change.
   */
  #countChange(): void {
    if (!this.#hasNews || this.onOthers || this.#isSending) return;
    this.#hasNews = false;
    beginChange()();
  }

  /** Waits for the last saves. Nobody knows which of them the backend got last, so the page is read anew. */
  async #waitBeside(): Promise<void> {
    for (let awaited = null; awaited !== this.#beside; ) {
      awaited = this.#beside;
      await awaited;
    }
    this.#beside = null;
    this.doubt();
  }

  /** Takes the page as it is now. What of the own ink has arrived there waits no longer. */
  async #read(): Promise<void> {
    const { onRead } = this.#requests;
    if (!onRead) return;
    const at = steadyNow();
    const page = await onRead(this.pageId);
    if (!page) {
      this.#forget();
      return;
    }
    const there = inkOf(page);
    this.join(there, at);
    const missing = changesBetween(there, withChanges(there, this.#waiting));
    this.#arrive(new Map([...this.#waiting].filter(([key]) => !missing.has(key))));
  }

  async #post(isLast: boolean): Promise<unknown> {
    const { onSave, onSaveInk } = this.#requests;
    const { strokes, texts } = this.#ink;
    const lines = strokes.map((stroke) => stroke.toJson());
    if (!onSaveInk) return onSave?.(this.pageId, lines);
    const labels = texts.map((text) => text.toJson());
    return onSaveInk(this.pageId, lines, labels, isLast);
  }

  #fail(failure: unknown): void {
    const status = failure instanceof HttpFailure ? failure.status : null;
    if (status === 404) {
      this.#forget();
      return;
    }
    this.doubt();
    this.#hasFailed = true;
    this.#wasLost = true;
    this.#isRefused = status === 403 || status === 409;
    if (this.#isRefused) {
      this.#keep();
      this.failures.refused(this, failure as HttpFailure);
    } else this.failures.lost();
  }

  /** The page is gone, and its ink with it. */
  #forget(): void {
    this.#goneAt = steadyNow();
    this.#waiting = NO_CHANGES;
    this.#hasFailed = false;
    this.#keep();
    this.#requests.onGone?.();
  }

  #tell(): void {
    const isBusy = this.#waiting.size > 0 || this.#isSending;
    if (this.#goneAt > this.#freshness.readAt) this.status.now = 'gone';
    else this.status.now = this.#hasFailed ? 'failed' : isBusy ? 'saving' : 'saved';
  }
}
