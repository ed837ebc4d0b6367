import { createContext, useContext, useEffect, useEffectEvent } from 'react';
import type { Work } from '../look/button';
import type { Dismissal, Layer, PageRoute } from './navigator';

export const PageContext = createContext<PageRoute | null>(null);
export const LayerContext = createContext<Layer | null>(null);
/** True on a page that was chosen, not opened from the one below: no arrow leads back there. */
export const PlaceContext = createContext(false);
/** True on a page that stands beside what stays, as in a wide window, instead of filling it. */
export const BesideContext = createContext(false);

/** The element that names a page or a layer for people who hear it. */
export const titleId = ({ kind, id }: PageRoute | Layer): string => `${kind}-${id}`;

/** Inside a `Page`: the one whose bar stands there already. */
export const HostContext = createContext<PageRoute | null>(null);

/** The page that the screen stands on: opens others, closes itself, shows dialogs. */
export function usePage(): PageRoute {
  const page = useContext(PageContext);
  if (!page) throw new Error('usePage outside a page');
  return page;
}

/** What the page's own form tells the buttons in its bar and at its foot. */
export interface PageForm {
  id: string;
  setSending(sending: Work): void;
}
export const PageFormContext = createContext<PageForm | null>(null);

/**
 * Lets the screen use up a step back: `guard` answers true when it did (a question asked, an inner
 * step taken), and the page stays. The guard that was added last is asked first. A dialog or sheet
 * has `useDismissal` for that.
 */
export function useBackGuard(guard: () => boolean): void {
  const page = usePage();
  const current = useEffectEvent(guard);
  useEffect(() => {
    const asked = () => current();
    page.guards.push(asked);
    return () => {
      page.guards.splice(page.guards.indexOf(asked), 1);
    };
  }, [page]);
}

/**
 * What a dialog, sheet or menu says of being dismissed by a tap beside it or by the way back: not now,
 * or with which answer. Its own buttons close it all the same. Elsewhere it does nothing.
 */
export function useDismissal(dismissal: Dismissal): void {
  const layer = useContext(LayerContext);
  const current = useEffectEvent(() => dismissal);
  useEffect(() => {
    if (!layer) return;
    const said = () => current();
    layer.dismissals.push(said);
    return () => {
      layer.dismissals.splice(layer.dismissals.indexOf(said), 1);
    };
  }, [layer]);
}

/** False in a view that another one hides, as in `Views` and `Tabs`. */
export const SeenContext = createContext(true);
