import { asId, type JsonMap } from '../util/parse';
import { Value } from '../util/value';
import { type PageInk, writeInk } from './model/page_ink';
import { type InkSaves, type PageSends, type SaveStatus, sendsOf } from './page_sends';

/** Saves the ink of the page that a marker shows, one page after the other. */
export class PageSaver {
  /** How it stands with the page shown. */
  readonly status = new Value<SaveStatus>('saved');
  /** How the screen around the marker saves now. */
  readonly #saves: () => InkSaves;
  #page: JsonMap = {};
  #sends: PageSends | null = null;
  #unwatch = () => {};

  constructor(saves: () => InkSaves) {
    this.#saves = saves;
  }

  /**
   * Another page is shown, or the first one; the one before sends at once what it has. Ink that had
   * not got through is in the page's map afterwards, and is sent again.
   */
  open(page: JsonMap): void {
    this.close();
    const { onSave, onSaveInk } = this.#saves();
    const id = asId(page.id);
    this.#page = page;
    this.#sends = id !== null && (onSave || onSaveInk) ? sendsOf(id) : null;
    const sends = this.#sends;
    if (!sends) {
      this.status.now = 'saved';
      return;
    }
    if (sends.unsure) writeInk(page, sends.unsure);
    if (sends.hasFailed) sends.sendAgain();
    const follow = () => {
      this.status.now = sends.status.now;
    };
    follow();
    this.#unwatch = sends.status.watch(follow);
  }

  /** The page's ink is another now: its map has it at once, and the backend soon. */
  change(ink: PageInk): void {
    writeInk(this.#page, ink);
    this.#sends?.change(ink, this.#saves());
  }

  /** Sends at once what waits, also what has failed. */
  readonly save = (): void => this.#sends?.save();

  /** The page is left. */
  close(): void {
    this.#unwatch();
    this.#unwatch = () => {};
    this.#sends?.sendAgain();
    this.#sends = null;
  }
}
