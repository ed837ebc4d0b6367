import { useDeferredValue, useEffect } from 'react';
import { Value } from '../../util/value';
import { useValue } from '../look/use_value';
import { nextFrame } from './frames';

/** Hardly a card is lower than this, in pixels: so many fill the window at most. */
const LOW = 300;

/**
 * With every tap and in every frame the browser looks at all that stands in a list. What is far off
 * it passes over a stretch at a time: a box of so many cards, with `content-visibility: auto`.
 */
export const STRETCH = 10;

/** The places of so many cards, stretch by stretch. */
export function stretches(count: number): number[][] {
  const places = Array.from({ length: count }, (_, index) => index);
  return places
    .filter((place) => place % STRETCH === 0)
    .map((from) => places.slice(from, from + STRETCH));
}

/**
 * Which cards of a long list are drawn, and how. All of them at once would block a cheap phone for
 * seconds: the first screenful comes with the page, then one card at a time, those near the view
 * before the rest. The cards have `content-visibility: auto`, and their key in `data-at`: what tells
 * them apart in a list that may grow or shrink.
 */
export class Filling<Look> {
  readonly #looks = new Map<string, Value<Look | null>>();
  readonly #near = new Set<string>();
  readonly #coming = new Map<string, () => void>();
  #keys: readonly string[];
  #list: HTMLElement | null = null;
  #look: Look;
  #run = 0;

  /** `first` cards come with the page; as a rule a screenful. */
  constructor(keys: readonly string[], look: Look, first = Math.ceil(window.innerHeight / LOW)) {
    this.#keys = keys;
    this.#look = look;
    for (const key of keys.slice(0, first)) this.look(key).now = look;
  }

  /** How a card is to be drawn now; null while it waits for its turn. */
  look(key: string): Value<Look | null> {
    const look = this.#looks.get(key) ?? new Value<Look | null>(null);
    this.#looks.set(key, look);
    return look;
  }

  /** Heeds where the person is in the list, until the returned function is called. */
  readonly follow = (list: HTMLElement): (() => void) => {
    // The browser says what comes near the view, long before it is seen, and what is far again: a
    // card, or a box of many cards that it skips as one.
    const listen = (event: Event) => {
      const { target, skipped } = event as ContentVisibilityAutoStateChangeEvent;
      const box = target as HTMLElement;
      if (!skipped && box.dataset.at) this.#near.add(box.dataset.at);
      if (!skipped) return;
      for (const card of [box, ...box.querySelectorAll<HTMLElement>('[data-at]')]) {
        this.#near.delete(card.dataset.at!);
      }
    };
    this.#list = list;
    list.addEventListener('contentvisibilityautostatechange', listen, true);
    return () => list.removeEventListener('contentvisibilityautostatechange', listen, true);
  };

  /** Draws these cards this way, until it is called again or stopped. */
  async show(keys: readonly string[], look: Look): Promise<void> {
    this.stop();
    const run = this.#run;
    this.#keys = keys;
    this.#look = look;
    for (let next = this.#next(); next !== undefined; next = this.#next()) {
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
  async fill(key: string): Promise<void> {
    const card = this.look(key);
    if (!this.#keys.includes(key) || card.now === this.#look) return;
    // Whoever waits for another look of it need not wait any longer.
    this.isThere(key);
    const isThere = new Promise<void>((resolve) => this.#coming.set(key, resolve));
    card.now = this.#look;
    await isThere;
  }

  isThere(key: string): void {
    this.#coming.get(key)?.();
    this.#coming.delete(key);
  }

  card(key: string): HTMLElement | null {
    return this.#list?.querySelector<HTMLElement>(`[data-at="${CSS.escape(key)}"]`) ?? null;
  }

  #next(): string | undefined {
    const waits = (key: string) => this.look(key).now !== this.#look;
    return (
      [...this.#near].find((key) => this.#keys.includes(key) && waits(key)) ??
      this.#keys.find(waits)
    );
  }
}

/** How a card is to be drawn now. The drawing is done bit by bit, and lets every tap go first. */
export function useLook<Look>(filling: Filling<Look>, key: string): Look | null {
  const wanted = useValue(filling.look(key));
  const look = useDeferredValue(wanted);
  useEffect(() => {
    if (look === wanted) filling.isThere(key);
  }, [filling, key, look, wanted]);
  return look;
}
