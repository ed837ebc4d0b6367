import { asFlag, asList, asMap, asRecords, asText, isMap, type JsonMap } from '../../util/parse';
import { type HeldItem, scriptIdOf } from './held_item';

interface Sources {
  /** The exam's scripts, in the order in which they were handed in. */
  scripts: () => Promise<JsonMap>;
  /** A script as it is, without taking it. */
  script: (id: number) => Promise<JsonMap>;
  /** Fetches these photos, in place of what was asked for before. */
  loadPhotos: (urls: readonly string[]) => Promise<void>;
}

interface Way {
  /** Nothing comes after it. */
  isLast: boolean;
  /** The id of the one question whose answers are marked; null for any. */
  staysWith: number | null;
}

/** How many scripts are tried to find the next one: some may have nothing left for this teacher. */
const TRIES = 3;

/**
 * Fetches photos before they are asked for: those of what lies open, and the first ones of what will
 * probably come next. It takes nothing from anybody, and a wrong guess only costs the time that it
 * would have saved.
 */
export class LookAhead {
  readonly #sources: Sources;
  /** Scripts that still wait, as far as is known; null when that has to be asked for. */
  #queue: readonly number[] | null = null;
  #here: number | null = null;
  #guess: number | null = null;
  #newest: HeldItem | null = null;

  constructor(sources: Sources) {
    this.#sources = sources;
  }

  async from(held: HeldItem, { isLast, staysWith }: Way): Promise<void> {
    this.#newest = held;
    const isOld = () => this.#newest !== held;
    await this.#sources.loadPhotos(urlsOf(held.pages));
    if (isOld() || isLast) return;
    try {
      const here = scriptIdOf(held);
      const isAnyAnswer = held.is === 'answer' && staysWith === null;
      const order = held.is === 'answer' && !isAnyAnswer ? asMap(held.record.question).order : null;
      // After an answer comes the next one of the same script, as a rule.
      const rest = isAnyAnswer ? await this.#pages(here) : null;
      const next = await this.#nextPages(here);
      if (isOld()) return;
      const first = next.filter((page) => order === null || isAbout(page, order)).slice(0, 1);
      await this.#sources.loadPhotos(urlsOf([...(rest ?? []), ...first]));
    } catch {
      // The photos are then loaded when their script is opened.
    }
  }

  /** Nothing more is wanted. */
  stop(): void {
    this.#newest = null;
    void this.#sources.loadPhotos([]);
  }

  async #nextPages(here: number): Promise<readonly JsonMap[]> {
    // Another script came than was expected: what is known of the queue is out of date.
    if (here !== this.#here && here !== this.#guess) this.#queue = null;
    this.#here = here;
    this.#queue ??= waitingIn(await this.#sources.scripts());
    this.#queue = this.#queue.filter((id) => id !== here);
    for (const id of this.#queue.slice(0, TRIES)) {
      const pages = await this.#pages(id);
      this.#guess = id;
      if (pages) return pages;
    }
    return [];
  }

  /** The script's pages; null where nothing in it is left for this teacher. */
  async #pages(id: number): Promise<readonly JsonMap[] | null> {
    const script = await this.#sources.script(id);
    return asFlag(script.readonly) ? null : asList(script.pages).filter(isMap);
  }
}

const waitingIn = ({ scripts }: JsonMap): number[] =>
  asRecords(scripts)
    .filter(({ open, busy_with: other }) => asFlag(open) && other == null)
    .map(({ id }) => id);

const isAbout = ({ question_order: own }: JsonMap, order: unknown): boolean =>
  own == null || asText(own) === asText(order);

const urlsOf = (pages: readonly JsonMap[]): string[] => pages.map(({ url }) => asText(url));
