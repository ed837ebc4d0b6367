import { asId, type JsonMap } from '../../util/parse';
import { Value } from '../../util/value';
import { inkOf, type PageInk, writeInk } from '../model/page_ink';
import type { InkChanges } from './ink_changes';
import { sendsOf } from './ink_outbox';
import type { InkSaves, PageSends, SaveStatus } from './page_outbox';

/** Saves the ink of the page that a marker shows, one page after the other. */
export class PageSaver {
  /** How it stands with the page shown. */
  readonly status = new Value<SaveStatus>('saved');
  /** How the screen around the marker saves now. */
  readonly #saves: () => InkSaves;
  readonly #onOthers: (changes: InkChanges) => void;
  #page: JsonMap = {};
  #sends: PageSends | null = null;
  #unwatch = () => {};

  /** `onOthers` hears what others have done on the page shown, whose map has it already. */
  constructor(saves: () => InkSaves, onOthers: (changes: InkChanges) => void = () => {}) {
    this.#saves = saves;
    this.#onOthers = onOthers;
  }

  /**
   * Another page is shown, or the first one; the one before sends at once what it has. Ink that had
   * not got through is in the page's map afterwards, and is sent again. Answers the page's ink.
   */
  open(page: JsonMap): PageInk {
    this.close();
    const saves = this.#saves();
    const id = asId(page.id);
    this.#page = page;
    this.#sends = id !== null && (saves.onSave || saves.onSaveInk) ? sendsOf(id) : null;
    const sends = this.#sends;
    if (!sends) {
      this.status.now = 'saved';
      return inkOf(page);
    }
    const ink = sends.open(page, saves);
    sends.onOthers = this.#onOthers;
    sends.sendAgain();
    const follow = () => {
      this.status.now = sends.status.now;
    };
    follow();
    this.#unwatch = sends.status.watch(follow);
    return ink;
  }

  /** The page's ink is another now: its map has it at once, and the backend soon. */
  change(ink: PageInk): void {
    if (this.#sends) this.#sends.change(ink);
    else writeInk(this.#page, ink);
  }

  /** Sends at once what waits, also what has failed or was refused. */
  readonly save = (): void => this.#sends?.save();

  /** The page is left. */
  close(): void {
    this.#unwatch();
    this.#unwatch = () => {};
    this.#sends?.close();
    this.#sends = null;
  }
}
