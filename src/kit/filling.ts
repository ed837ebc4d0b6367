import { Value } from '../util/value';
import { nextFrame } from './frames';

/** Hardly a card is lower than this. */
const LOW = 300;

/**
 * Which cards of a long list are drawn, and how. All of them at once would block a cheap phone for
 * seconds: the first screenful comes with the page, then one card in each frame, those near the
 * view before the rest.
 */
export class Filling<Look> {
  readonly looks: readonly Value<Look | null>[];
  readonly #near = new Set<number>();
  #look: Look;
  #run = 0;

  constructor(count: number, look: Look, height: number) {
    const first = Math.ceil(height / LOW);
    this.#look = look;
    this.looks = Array.from({ length: count }, (_, at) => new Value(at < first ? look : null));
  }

  /** Draws all cards this way, until it is called again or stopped. */
  async show(look: Look): Promise<void> {
    this.stop();
    const run = this.#run;
    this.#look = look;
    for (let next = this.#next(); next !== -1; next = this.#next()) {
      this.fill(next);
      await nextFrame();
      if (run !== this.#run) return;
    }
  }

  stop(): void {
    this.#run += 1;
  }

  /** Draws a card now. False when there is nothing to do. */
  fill(index: number): boolean {
    const card = this.looks[index];
    if (!card || card.now === this.#look) return false;
    card.now = this.#look;
    return true;
  }

  near(index: number, near: boolean): void {
    if (near) this.#near.add(index);
    else this.#near.delete(index);
  }

  #next(): number {
    const waits = (index: number) => this.looks[index]?.now !== this.#look;
    return [...this.#near].find(waits) ?? this.looks.findIndex((_, index) => waits(index));
  }
}

/** The browser says which cards come near the view, long before they are seen. */
export function followView(list: HTMLElement, filling: Filling<unknown>): () => void {
  const listen = (event: Event) => {
    const { target, skipped } = event as ContentVisibilityAutoStateChangeEvent;
    filling.near(Number((target as HTMLElement).dataset.at), !skipped);
  };
  list.addEventListener('contentvisibilityautostatechange', listen, true);
  return () => list.removeEventListener('contentvisibilityautostatechange', listen, true);
}
