import { useContext, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { hasLine, watchLine } from '../../device/line';
import { changes } from '../../util/changes';
import { type Again, type Asked, isDue, type Occasion } from './again';
import { nextFrame } from './frames';
import { coverOf, isUncovered, layered, watchCover } from './navigator';
import { LayerContext, PageContext, SeenContext } from './page_context';

/**
 * Runs when a person comes back to this place: what covered the page has closed, the page was chosen
 * again beside the sidebar, or the view around was. A dialog or menu that closes is no return, nor is
 * a page that gives way to the next one.
 */
export function useReturn(returned: (how: Occasion) => void): void {
  const page = useContext(PageContext);
  const isSeen = useContext(SeenContext);
  // What stands on a sheet was hidden with the sheet, which comes back as it was left.
  const isLayer = useContext(LayerContext) !== null;
  const current = useEffectEvent((how: Occasion) => {
    if (isSeen && !isLayer) returned(how);
  });
  useEffect(() => {
    if (!page) return;
    let cover = coverOf(page);
    const look = async () => {
      const before = cover;
      cover = coverOf(page);
      if (!before || cover) return;
      const isStillOpen = before.navigator.pages.now.includes(before);
      // Whoever waits for the page that has closed may open the next one, or ask anew by themselves.
      await nextFrame();
      if (isUncovered(page)) current(isStillOpen ? 'chosen' : 'uncovered');
    };
    return watchCover(page, () => void look());
  }, [page]);

  const wasSeen = useRef(isSeen);
  useEffect(() => {
    if (isSeen && !wasSeen.current) current('tab');
    wasSeen.current = isSeen;
  }, [isSeen]);
}

/**
 * Runs in sight of a person, under a dialog too, when something was changed from this device, when the line is
 * back, and when a dialog closes.
 */
function useChanged(changed: (how: Occasion) => void): void {
  const page = useContext(PageContext);
  const isSeen = useContext(SeenContext);
  const current = useEffectEvent((how: Occasion) => {
    if (page && isSeen && isUncovered(page)) changed(how);
  });
  // It ends with what stands here, not a moment later.
  useLayoutEffect(() => {
    let isHere = true;
    const look = () => current('changed');
    // What stands on the dialog itself is gone by then.
    const closed = () => queueMicrotask(() => isHere && !layered.now && look());
    const isBack = () => {
      if (hasLine()) current('line');
    };
    const ends = [changes.settled.watch(look), layered.watch(closed), watchLine(isBack)];
    return () => {
      isHere = false;
      for (const end of ends) end();
    };
  }, []);
}

/**
 * Loads anew what stands here whenever it is due. `asked` says when it was asked for last, or null where
 * nothing came of that.
 */
export function useAgain(again: Again, asked: () => Asked | null, load: () => unknown): void {
  const look = (how: Occasion) => {
    if (isDue(how, again, asked())) void load();
  };
  useReturn(look);
  useChanged(look);
}
