import { useDeferredValue, useEffect } from 'react';
import { Value } from '../../util/value';
import { useValue } from '../look/use_value';
import { nextFrame } from './frames';

/** Hardly a card is lower than this. */
const LOW = 300;

/**
 * Which cards of a long list are drawn, and how. All of them at once would block a cheap phone for
 * seconds: the first screenful comes with the page, then one card at a time, those near the view
 * before the rest. The cards have `content-visibility: auto`, and their place in `data-at`.
 */
export class Filling<Look> {
  readonly looks: readonly Value<Look | null>[];
  readonly #near = new Set<number>();
  readonly #coming = new Map<number, () => void>();
  #list: HTMLElement | null = null;
  #look: Look;
  #run = 0;

  constructor(count: number, look: Look) {
    const first = Math.ceil(window.innerHeight / LOW);
    this.#look = look;
    this.looks = Array.from({ length: count }, (_, at) => new Value(at < first ? look : null));
  }

  /** Heeds where the person is in the list, until the returned function is called. */
  readonly follow = (list: HTMLElement): (() => void) => {
    // The browser says what comes near the view, long before it is seen, and what is far again: a
    // card, or a box of many cards that it skips as one.
    const listen = (event: Event) => {
      const { target, skipped } = event as ContentVisibilityAutoStateChangeEvent;
      const box = target as HTMLElement;
      if (!skipped && box.dataset.at) this.#near.add(Number(box.dataset.at));
      if (!skipped) return;
      for (const card of [box, ...box.querySelectorAll<HTMLElement>('[data-at]')]) {
        this.#near.delete(Number(card.dataset.at));
      }
    };
    this.#list = list;
    list.addEventListener('contentvisibilityautostatechange', listen, true);
    return () => list.removeEventListener('contentvisibilityautostatechange', listen, true);
  };

  /** Draws all cards this way, until it is called again or stopped. */
  async show(look: Look): Promise<void> {
    this.stop();
    const run = this.#run;
    this.#look = look;
    for (let next = this.#next(); next !== -1; next = this.#next()) {
      await this.fill(next);
      // A step of its own, so that a tap need not wait for both.
      await new Promise((resolve) => setTimeout(resolve));
      if (run !== this.#run) return;
      // Laid out ahead, it only has to be painted when it comes in sight. To ask for a size does it.
      this.card(next)?.firstElementChild?.clientHeight;
      await nextFrame();
      if (run !== this.#run) return;
    }
  }

  stop(): void {
    this.#run += 1;
  }

  /** Draws a card, and resolves when it is there. */
  async fill(index: number): Promise<void> {
    const card = this.looks[index];
    if (!card || card.now === this.#look) return;
    // Whoever waits for another look of it need not wait any longer.
    this.isThere(index);
    const isThere = new Promise<void>((resolve) => this.#coming.set(index, resolve));
    card.now = this.#look;
    await isThere;
  }

  isThere(index: number): void {
    this.#coming.get(index)?.();
    this.#coming.delete(index);
  }

  card(index: number): HTMLElement | null {
    return this.#list?.querySelector<HTMLElement>(`[data-at="${index}"]`) ?? null;
  }

  #next(): number {
    const waits = (index: number) => this.looks[index]?.now !== this.#look;
    return [...this.#near].find(waits) ?? this.looks.findIndex((_, index) => waits(index));
  }
}

/** How a card is to be drawn now. The drawing is done bit by bit, and lets every tap go first. */
export function useLook<Look>(filling: Filling<Look>, index: number): Look | null {
  const wanted = useValue(filling.looks[index]!);
  const look = useDeferredValue(wanted);
  useEffect(() => {
    if (look === wanted) filling.isThere(index);
  }, [filling, index, look, wanted]);
  return look;
}
