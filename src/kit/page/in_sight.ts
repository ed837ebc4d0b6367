import { useContext, useSyncExternalStore } from 'react';
import { isShown, onHidden, onVisible } from '../../device/life_cycle';
import { isUncovered, layered, type PageRoute, rootNavigator } from './navigator';
import { SeenContext, usePage } from './page_context';

const follow = (page: PageRoute) => (changed: () => void) => {
  const follows = [page.navigator.pages, rootNavigator.pages, layered].map(({ watch }) =>
    watch(changed),
  );
  follows.push(onHidden(changed), onVisible(changed));
  return () => {
    for (const end of follows) end();
  };
};

/** Whether a person sees the view now: nothing stands over it, and the client is on the screen. */
export function useInSight(shown = true): boolean {
  const page = usePage();
  const isSeen = useContext(SeenContext);
  const isUp = useSyncExternalStore(
    follow(page),
    () => isUncovered(page) && !layered.now && isShown(),
  );
  return shown && isSeen && isUp;
}
