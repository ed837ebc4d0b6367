import { onHidden } from '../device/life_cycle';
import { preferences } from '../device/preferences';
import { decodeJson } from '../util/failure';
import { asInt, asMap } from '../util/parse';

const KEY = 'resume_tries';
/** How often pages may be opened again without a sign of life. */
const TRIES = 2;
/** Pages that have been open for this long, in milliseconds, don't hang. */
const LIFE = 5000;

function triesOf(pages: string): number {
  const saved = asMap(decodeJson(preferences.text(KEY)));
  return saved.pages === pages ? (asInt(saved.tries) ?? 0) : 0;
}

/**
 * Whether these pages hung at each of the last starts: opened once more, they would keep everybody out.
 * Whoever opens them by hand gives them new tries.
 */
export function haveHung(pages: string): boolean {
  if (triesOf(pages) < TRIES) return false;
  preferences.remove(KEY);
  return true;
}

/**
 * Counts this start against the pages that are opened now, until they have lived a while, taken a press, or
 * heard that they are put away: on a bad line people start anew over and over, and no page is lost by that.
 */
export class PageTrial {
  readonly #tries: number;
  #stop = () => {};

  constructor(private readonly pages: string) {
    this.#tries = triesOf(pages) + 1;
  }

  /** Just before they are drawn. It begins anew with those that open later. */
  begin(): void {
    this.#stop();
    preferences.setText(KEY, JSON.stringify({ tries: this.#tries, pages: this.pages }));
    const passed = () => {
      this.#stop();
      preferences.remove(KEY);
    };
    const timer = setTimeout(passed, LIFE);
    const endHiding = onHidden(passed);
    window.addEventListener('click', passed, true);
    this.#stop = () => {
      clearTimeout(timer);
      endHiding();
      window.removeEventListener('click', passed, true);
    };
  }
}
