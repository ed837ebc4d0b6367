/** Scrolls a strip sideways until one of the things on it stands in its middle, as far as it can. */
export function intoMiddle(strip: HTMLElement, thing: HTMLElement): void {
  const middle = thing.offsetLeft + thing.offsetWidth / 2;
  strip.scrollTo({ left: middle - strip.clientWidth / 2, behavior: 'smooth' });
}
