import { Api } from '../api/api';
import { onHidden } from '../device/life_cycle';
import type { JsonMap } from '../util/parse';
import { Value } from '../util/value';
import type { PageInk } from './model/page_ink';

/** How a screen saves the ink of its pages. Each call carries all ink that a page has. */
export interface InkSaves {
  /** For a screen whose pages have no labels: they stay where they are, and are not sent. */
  onSave?: (pageId: number, strokes: JsonMap[]) => Promise<unknown>;
  /** Strokes and labels; where it is given, it is used. */
  onSaveInk?: (pageId: number, strokes: JsonMap[], texts: JsonMap[]) => Promise<unknown>;
}

export type SaveStatus = 'saved' | 'saving' | 'failed';

/** Ink that follows within this time goes along. */
const PAUSE = 700;

/** The ink of one page on its way to the backend, whoever shows the page, and also when nobody does. */
export class PageSends {
  readonly status = new Value<SaveStatus>('saved');
  /** What the backend does not surely have yet. */
  #ink: PageInk | null = null;
  #saves: InkSaves = {};
  /** Some of it has been handed to no request. */
  #waits = false;
  #failed = false;
  #timer: ReturnType<typeof setTimeout> | undefined;
  readonly #requests = new Set<Promise<void>>();
  /** Requests are counted; of those that have ended, this is the newest. */
  #started = 0;
  #ended = 0;

  /** Who drew it: after an expired session somebody else may sign in. */
  #owner = Api.userId;

  constructor(readonly pageId: number) {}

  /** Nobody's ink goes out under another name. */
  get isOwn(): boolean {
    // Right after the start the name may come later than the page.
    this.#owner ??= Api.userId;
    return this.#owner === Api.userId;
  }

  /** The newest ink, as long as the backend may hold another. */
  get unsure(): PageInk | null {
    return this.#ink;
  }

  get hasFailed(): boolean {
    return this.#failed;
  }

  change(ink: PageInk, saves: InkSaves): void {
    this.#ink = ink;
    this.#saves = saves;
    this.#waits = true;
    clearTimeout(this.#timer);
    this.#timer = setTimeout(this.save, PAUSE);
    this.#tell();
  }

  /** Sends at once what waits. */
  readonly save = (): void => {
    this.#send(false);
  };

  /** The same, but what had failed is still called so until it is there. */
  sendAgain(): void {
    this.#send(this.#failed);
  }

  /** Sends what waits, and resolves with whether the backend has all of it. */
  async settle(): Promise<boolean> {
    // A request that is on its way may still fail, and then has another try.
    await this.#quiet();
    this.save();
    await this.#quiet();
    return !this.#waits;
  }

  async #quiet(): Promise<void> {
    while (this.#requests.size > 0) await Promise.all(this.#requests);
  }

  #send(failed: boolean): void {
    const { onSave, onSaveInk } = this.#saves;
    if (!this.#waits || !(onSave ?? onSaveInk) || !this.isOwn) return;
    clearTimeout(this.#timer);
    this.#waits = false;
    this.#failed = failed;
    const request = this.#request().then(() => {
      this.#requests.delete(request);
      this.#tell();
    });
    this.#requests.add(request);
    this.#tell();
  }

  async #request(): Promise<void> {
    this.#started += 1;
    const turn = this.#started;
    const hasArrived = await this.#post().then(
      () => true,
      () => false,
    );
    if (turn > this.#ended) {
      this.#ended = turn;
      // What becomes of an older request is of no interest while a newer one is on its way.
      if (turn < this.#started) return;
      this.#failed = !hasArrived;
      if (hasArrived) sendOthers(this);
      else this.#waits = true;
    } else if (this.#ended === this.#started && !this.#waits) {
      // It may have arrived behind the newer one, whose ink is gone then.
      this.#waits = true;
      this.save();
    }
  }

  async #post(): Promise<unknown> {
    const { onSave, onSaveInk } = this.#saves;
    const { strokes, texts } = this.#ink!;
    const lines = strokes.map((stroke) => stroke.toJson());
    if (!onSaveInk) return onSave?.(this.pageId, lines);
    const labels = texts.map((text) => text.toJson());
    return onSaveInk(this.pageId, lines, labels);
  }

  #tell(): void {
    const isBusy = this.#waits || this.#requests.size > 0;
    if (!isBusy) this.#ink = null;
    this.status.now = this.#failed ? 'failed' : isBusy ? 'saving' : 'saved';
  }
}

const pages = new Map<number, PageSends>();

export function sendsOf(pageId: number): PageSends {
  // The phone may end a client that is not seen.
  if (pages.size === 0) onHidden(sendAll);
  const known = pages.get(pageId);
  const page = known?.isOwn ? known : new PageSends(pageId);
  pages.set(pageId, page);
  return page;
}

function sendAll(): void {
  for (const page of pages.values()) page.sendAgain();
}

/** Ink of other pages that did not get through may do so now. */
function sendOthers(page: PageSends): void {
  for (const other of pages.values()) if (other !== page && other.hasFailed) other.sendAgain();
}

/**
 * Sends all ink that the backend does not have yet, also of pages that were left. To be waited for
 * before marks are given: resolves with whether all of it is there.
 */
export async function sendWaitingInk(): Promise<boolean> {
  const own = [...pages.values()].filter((page) => page.isOwn);
  const settled = await Promise.all(own.map((page) => page.settle()));
  return settled.every((isThere) => isThere);
}
