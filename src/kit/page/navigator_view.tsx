import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { useValue } from '../look/use_value';
import { CrashBoundary } from './crash_card';
import { nextFrame } from './frames';
import { layered, Navigator, type PageRoute } from './navigator';
import { BesideContext, PageContext, titleId, usePage } from './page_context';

/** All pages of a navigator; only the top one is seen. */
export function NavigatorView({ navigator }: { navigator: Navigator }) {
  const pages = useValue(navigator.pages);
  // A page that is raised keeps its place in the document, and with it how far it was scrolled.
  const drawn = pages.toSorted((a, b) => a.id - b.id);
  return drawn.map((page) => (
    <PageView key={page.id} page={page} covered={page !== pages.at(-1)} first={page === pages[0]} />
  ));
}

function PageView({ page, covered, first }: { page: PageRoute; covered: boolean; first: boolean }) {
  const box = useRef<HTMLElement>(null);
  const [entering, setEntering] = useState(!first);
  // A page slides in when it opens, and not again when what covered it goes.
  if (covered && entering) setEntering(false);
  const underLayer = useValue(layered);
  useFocusBack(page, box, !covered && !underLayer);
  return (
    <PageContext value={page}>
      {/* biome-ignore lint/a11y/useSemanticElements: it groups a page, not fields */}
      <section
        ref={box}
        className="k-route"
        role="group"
        aria-labelledby={titleId(page)}
        tabIndex={-1}
        inert={covered}
        data-covered={covered || undefined}
        data-entering={entering || undefined}
      >
        <CrashBoundary>{page.content}</CrashBoundary>
      </section>
    </PageContext>
  );
}

/**
 * When a page or layer comes to the top, the focus goes to where it was when something opened
 * above. On a new one it goes into the box, unless a field in it has taken it; that waits for the
 * first drawing, which a change of focus would hold up.
 */
export function useFocusBack(
  route: Pick<PageRoute, 'takeFocused'>,
  box: React.RefObject<HTMLElement | null>,
  onTop: boolean,
): void {
  useLayoutEffect(() => {
    if (!onTop || !box.current) return;
    const before = route.takeFocused();
    if (before?.isConnected) before.focus({ preventScroll: true });
    let left = false;
    void nextFrame().then(() => {
      if (left || box.current?.contains(document.activeElement)) return;
      box.current?.focus({ preventScroll: true });
    });
    return () => {
      left = true;
    };
  }, [route, box, onTop]);
}

/**
 * A navigator inside this page, to be shown by `InnerNavigator`. While it is not `seen`, its pages
 * stay as they are, and no step back reaches them.
 */
export function useInnerNavigator(first: React.ReactNode, seen = true): Navigator {
  const host = usePage();
  const [navigator] = useState(() => new Navigator(host, first));
  useEffect(() => (seen ? host.hold(navigator) : undefined), [host, navigator, seen]);
  useEffect(() => () => navigator.end(), [navigator]);
  return navigator;
}

interface InnerProps {
  navigator: Navigator;
  /** Nothing stands beside it now: its pages look as they do when they fill the window. */
  alone?: boolean;
}

/** Takes the room that is left beside what stands around it. */
export const InnerNavigator = ({ navigator, alone = false }: InnerProps) => (
  <BesideContext value={!alone}>
    <div className={alone ? 'k-alone' : 'k-inner'}>
      <NavigatorView navigator={navigator} />
    </div>
  </BesideContext>
);
