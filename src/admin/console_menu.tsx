import './console_menu.css';
import { useEffect, useRef } from 'react';
import { useValue } from '../kit/look/use_value';
import { intoMiddle } from '../kit/page/into_middle';
import { adminAlerts } from './alerts';
import { groupBadge } from './badges';
import { groupOf, pageIn, type Way } from './console_way';
import { PageButton } from './page_button';
import { type ConsoleGroup, GROUPS } from './pages';
import { CountDot } from './shared/count_dot';
import { adminUpdatesSeen, adminUpdatesUnseen } from './shared/updates/seen_updates';

/** The changelog. */
const UPDATES = 25;

interface ConsoleMenuProps {
  groups: readonly ConsoleGroup[];
  way: Way;
  onOpen: (page: number) => void;
}

/** The groups of pages, and the pages of the group that is open. */
export function ConsoleMenu({ groups, way, onOpen }: ConsoleMenuProps) {
  const alerts = useValue(adminAlerts);
  const hasNews = adminUpdatesUnseen(useValue(adminUpdatesSeen)) > 0;
  const here = groupOf(groups, way.at);
  const pages = here?.pages ?? [];
  // A group with a single page needs no second menu, as its own name is that of the page.
  const isOne = GROUPS.some(({ number, pages }) => number === here?.number && pages.length === 1);
  const menu = useInSight(here?.number);
  const strip = useInSight(way.at);
  return (
    <>
      <nav ref={menu} className="console-menu" aria-label="অ্যাডমিন প্যানেল">
        {groups.map((group) => {
          const count = groupBadge(group, alerts);
          const isNew = hasNews && group === groupOf(groups, UPDATES);
          return (
            <button
              key={group.number}
              type="button"
              data-key={`admin-menu-${group.number}`}
              aria-current={group === here ? 'true' : undefined}
              onClick={() => onOpen(pageIn(way, group))}
            >
              <group.icon />
              <span>{group.label}</span>
              {count > 0 && <CountDot count={count} color="orange" />}
              {count === 0 && isNew && <i data-key="admin-updates-dot" />}
            </button>
          );
        })}
      </nav>
      {!isOne && (
        <nav ref={strip} className="console-pages" aria-label={here?.label}>
          {pages.map((page) => (
            <PageButton
              key={page.number}
              data-key={`admin-sub-${page.number}`}
              page={page}
              at={way.at}
              onOpen={onOpen}
            />
          ))}
        </nav>
      )}
    </>
  );
}

/** Scrolls a strip of buttons that is wider than the window to the button of the open page. */
function useInSight(open: number | undefined) {
  const strip = useRef<HTMLElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another one is open then
  useEffect(() => {
    const box = strip.current;
    if (!box) return;
    // A strip can't be scrolled before it is laid out, and its buttons grow with their counts.
    const sizes = new ResizeObserver(() => {
      const here = box.querySelector<HTMLElement>('[aria-current]');
      if (here) intoMiddle(box, here);
    });
    for (const one of [box, ...box.children]) sizes.observe(one);
    return () => sizes.disconnect();
  }, [open]);
  return strip;
}
