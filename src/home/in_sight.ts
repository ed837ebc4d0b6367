import { useEffect, useEffectEvent, useRef, useSyncExternalStore } from 'react';
import { isShown, onHidden, onVisible } from '../device/life_cycle';
import { isUncovered, type PageRoute, rootNavigator } from '../kit/navigator';
import { usePage } from '../kit/page_context';

/** So long out of sight, in milliseconds, and what a view says of running exams may be wrong. */
const OLD = 60_000;

const follow = (page: PageRoute) => (changed: () => void) => {
  const { pages } = page.navigator;
  const follows = [pages, rootNavigator.pages].map(({ watch }) => watch(changed));
  follows.push(onHidden(changed), onVisible(changed));
  return () => {
    for (const end of follows) end();
  };
};

/** Whether a person sees the view now: no page stands over it, and the client is on the screen. */
export function useInSight(shown: boolean): boolean {
  const page = usePage();
  const seen = useSyncExternalStore(follow(page), () => isUncovered(page) && isShown());
  return shown && seen;
}

/** Runs `renew` when a view comes in sight again after a while without. */
export function useRenewal(inSight: boolean, renew: () => void): void {
  const left = useRef(Number.POSITIVE_INFINITY);
  const run = useEffectEvent(renew);
  useEffect(() => {
    if (!inSight) left.current = Date.now();
    else if (Date.now() - left.current > OLD) run();
  }, [inSight]);
}
