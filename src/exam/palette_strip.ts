import { intoMiddle } from '../kit/page/into_middle';

/** The page has stood still for so long, in milliseconds, before the strip moves: reading comes first. */
const PAUSE = 120;

/** How far down the view, as a part of its height, the question stands that is being read. */
const READ_AT = 0.1;

/** Keeps the number of the question in view on the strip, until the returned function is called. */
export function followQuestions(strip: HTMLElement): () => void {
  const view = strip.closest<HTMLElement>('.k-scroll')!;
  let pause: ReturnType<typeof setTimeout> | undefined;
  const follow = () => {
    const { left, bottom } = strip.getBoundingClientRect();
    const at = [left + strip.clientWidth / 2, bottom + view.clientHeight * READ_AT] as const;
    const card = document.elementFromPoint(...at)?.closest<HTMLElement>('[data-at]');
    const cell = card && strip.children[Number(card.dataset.at)];
    if (cell) intoMiddle(strip, cell as HTMLElement);
  };
  const scrolled = () => {
    clearTimeout(pause);
    pause = setTimeout(follow, PAUSE);
  };
  view.addEventListener('scroll', scrolled, { passive: true });
  return () => {
    clearTimeout(pause);
    view.removeEventListener('scroll', scrolled);
  };
}

/** A mouse has no finger to pull with: its wheel moves the strip, where there is more than fits. */
export function followWheel(strip: HTMLElement): () => void {
  const turned = (event: WheelEvent) => {
    const isSideways = Math.abs(event.deltaX) > Math.abs(event.deltaY);
    if (isSideways || event.ctrlKey || strip.scrollWidth <= strip.clientWidth) return;
    event.preventDefault();
    strip.scrollLeft += event.deltaY;
  };
  strip.addEventListener('wheel', turned, { passive: false });
  return () => strip.removeEventListener('wheel', turned);
}
