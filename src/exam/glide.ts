import { nextFrame } from '../kit/page/frames';

const MILLISECONDS = 300;

/** Where a card comes to rest: so far down the view, as a part of its height. */
const REST = 0.08;

/**
 * Scrolls a page until a card rests near the top of the view. Cards get their true height only when
 * they are drawn, so the target is read anew in every frame. Ends early when a finger takes over.
 */
export async function glideTo(card: HTMLElement, view: HTMLElement): Promise<void> {
  const covered = Number.parseFloat(getComputedStyle(card).scrollMarginTop);
  const way = () => {
    const top = covered + (view.clientHeight - covered) * REST;
    return card.getBoundingClientRect().top - view.getBoundingClientRect().top - top;
  };

  // From afar it begins near the card: what lies between need not be drawn.
  const far = way();
  const screen = view.clientHeight;
  if (Math.abs(far) > 2 * screen) {
    view.scrollTop += far - Math.sign(far) * screen;
    await nextFrame();
  }

  const hand = new AbortController();
  const stop = () => hand.abort();
  for (const event of ['pointerdown', 'wheel', 'keydown']) {
    view.addEventListener(event, stop, { passive: true, signal: hand.signal });
  }
  const from = way();
  const start = performance.now();
  while (!hand.signal.aborted) {
    const part = Math.min(1, (performance.now() - start) / MILLISECONDS);
    view.scrollTop += way() - from * (1 - part) ** 3;
    if (part === 1) break;
    await new Promise(requestAnimationFrame);
  }
  stop();
}
