import { asId } from '../../util/parse';
import { Value } from '../../util/value';
import type { InkedPage } from '../model/inked_page';
import { type PageInk, signed } from '../model/page_ink';
import type { InkChanges } from './ink_changes';
import { outboxOf } from './ink_outbox';
import type { InkRequests, InkStatus, PageOutbox } from './page_outbox';

/** Saves the ink of the page that a marker shows, one page after the other. */
export class MarkerSaver {
  /** Whether the ink of the page shown has been saved. */
  readonly status = new Value<InkStatus>('saved');
  /** How the screen around the marker saves now. */
  readonly #requests: () => InkRequests;
  readonly #onOthers: (changes: InkChanges) => void;
  #page: InkedPage | null = null;
  #outbox: PageOutbox | null = null;
  #unwatch = () => {};

  /** `onOthers` hears what others have drawn and erased on the page shown. */
  constructor(requests: () => InkRequests, onOthers: (changes: InkChanges) => void = () => {}) {
    this.#requests = requests;
    this.#onOthers = onOthers;
  }

  /**
   * Another page is shown, or the first one; the one before sends at once what it has. Ink that had
   * not got through is on the page afterwards, and is sent again. Answers the page's ink.
   */
  open(page: InkedPage): PageInk {
    this.close();
    const requests = this.#requests();
    const id = asId(page.id);
    this.#page = page;
    this.#outbox = id !== null && (requests.onSave || requests.onSaveInk) ? outboxOf(id) : null;
    const outbox = this.#outbox;
    if (!outbox) {
      this.status.now = 'saved';
      return page.ink.now;
    }
    const ink = outbox.open(page, requests);
    outbox.onOthers = this.#onOthers;
    outbox.sendAgain();
    const follow = () => {
      this.status.now = outbox.status.now;
    };
    follow();
    this.#unwatch = outbox.status.watch(follow);
    return ink;
  }

  /**
   * The teacher has drawn or erased something. Whoever watches the page's ink hears it at once, the
   * backend soon.
   */
  change(ink: PageInk): void {
    if (this.#outbox) this.#outbox.change(ink);
    else if (this.#page) this.#page.ink.now = signed(ink, this.#page.ink.now.by);
  }

  /** Sends at once what waits, also what has failed or was refused. */
  readonly save = (): void => this.#outbox?.save();

  /** The page is left. */
  close(): void {
    this.#unwatch();
    this.#unwatch = () => {};
    this.#outbox?.close();
    this.#outbox = null;
  }
}
