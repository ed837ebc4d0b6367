import { isShown, onHidden, onVisible } from './life_cycle';

/** How far the device's clock is ahead of the browser's steady one. */
const lead = () => Date.now() - performance.now();

let watching = false;
let slept = 0;
/** The lead when the page was hidden; null while it is seen. */
let leadBefore: number | null = null;

/**
 * Milliseconds by a clock that nobody can set. The browser's steady clock stands still while the
 * phone sleeps, and no phone sleeps over a page that is seen: so the device's clock tells how long a
 * hidden page slept, and nothing else.
 */
export function steadyNow(): number {
  if (!watching) watch();
  return performance.now() + slept + asleep();
}

/**
 * How much of `steadyNow` only the device's clock tells, in milliseconds: the phone has slept, or somebody
 * has set its clock while the page was hidden.
 */
export const sleptTime = (): number => slept + asleep();

const asleep = () => (leadBefore === null ? 0 : Math.max(0, lead() - leadBefore));

function watch(): void {
  watching = true;
  if (!isShown()) leadBefore = lead();
  onHidden(() => {
    leadBefore = lead();
  });
  onVisible(() => {
    slept += asleep();
    leadBefore = null;
  });
}

/** By less the two clocks drift apart on their own. */
const DRIFT = 1000;

/**
 * Calls `fn` when the page is seen again and the device's clock went on otherwise than the steady one:
 * the phone has slept, or somebody has set it, and `steadyNow` may have taken one for the other.
 */
export function onClockSet(fn: () => void): () => void {
  let before = lead();
  return onVisible(() => {
    const isOther = Math.abs(lead() - before) > DRIFT;
    before = lead();
    if (isOther) fn();
  });
}
