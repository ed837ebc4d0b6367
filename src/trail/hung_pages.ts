import { preferences } from '../device/preferences';
import { decodeJson } from '../util/failure';
import { asInt, asMap } from '../util/parse';

const KEY = 'resume_tries';
/** So often pages may be opened again without a sign of life. */
const TRIES = 2;
/** Pages that have been open so long, in milliseconds, don't hang. */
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

/** Counts this start against the pages that are opened now, until they have lived a while or taken a press. */
export class PageTrial {
  readonly #tries: number;
  #timer: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly pages: string) {
    this.#tries = triesOf(pages) + 1;
  }

  /** Just before they are drawn. It begins anew with those that open later. */
  begin(): void {
    preferences.setText(KEY, JSON.stringify({ tries: this.#tries, pages: this.pages }));
    clearTimeout(this.#timer);
    this.#timer = setTimeout(this.#passed, LIFE);
    window.addEventListener('click', this.#passed, true);
  }

  readonly #passed = (): void => {
    clearTimeout(this.#timer);
    window.removeEventListener('click', this.#passed, true);
    preferences.remove(KEY);
  };
}
