import './tabs.css';
import {
  type ReactNode,
  type UIEvent,
  useContext,
  useId,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { footing } from '../layers/messenger';
import { intoMiddle } from './into_middle';
import { moveFocus } from './move_focus';
import { SeenContext } from './page_context';

export interface Tab {
  label: ReactNode;
  /** Created when the tab is first seen, and kept from then on. */
  view: ReactNode;
  'data-key'?: string;
}

/**
 * Views side by side under a bar of their names; a tap or a sideways swipe changes between them.
 * Fills the height that is left in a `Page` with `fill`, and each view scrolls by itself: it may be
 * a `Page` with `embedded`, to be pulled for a reload.
 */
export function Tabs({ tabs, start = 0 }: { tabs: readonly Tab[]; start?: number }) {
  const id = useId();
  const isSeen = useContext(SeenContext);
  const bar = useRef<HTMLDivElement>(null);
  const track = useRef<HTMLDivElement>(null);
  const [at, setAt] = useState(start);
  const [seen, setSeen] = useState<readonly number[]>([start]);

  const see = (first: number, last = first) => {
    if (!seen.includes(first) || !seen.includes(last))
      setSeen([...new Set([...seen, first, last])]);
  };
  const open = (next: number) => {
    see(next);
    setAt(next);
  };
  const swipe = (event: UIEvent<HTMLDivElement>) => {
    const { scrollLeft, clientWidth } = event.currentTarget;
    if (clientWidth === 0) return;
    const place = scrollLeft / clientWidth;
    // A view counts as seen once a swipe shows it; a hundredth of it is only rounding.
    see(Math.floor(place + 0.01), Math.ceil(place - 0.01));
    setAt(Math.round(place));
  };

  useLayoutEffect(() => {
    const views = track.current;
    const tab = bar.current?.children[at] as HTMLElement | undefined;
    if (!views || !bar.current || !tab) return;
    footing.now += 1;
    // After a swipe the views stand there already, and the finger may still move them.
    if (Math.round(views.scrollLeft / views.clientWidth) !== at) {
      views.scrollLeft = at * views.clientWidth;
    }
    intoMiddle(bar.current, tab);
  }, [at]);

  return (
    <div className="k-tabs">
      {/* The keys open nothing that they pass: each view would start its load. */}
      <div ref={bar} role="tablist" className="k-tab-bar" onKeyDown={moveFocus}>
        {tabs.map((tab, index) => (
          <button
            // biome-ignore lint/suspicious/noArrayIndexKey: a tab is known by its place
            key={index}
            type="button"
            role="tab"
            id={`${id}-tab-${index}`}
            aria-controls={`${id}-view-${index}`}
            aria-selected={index === at}
            tabIndex={index === at ? 0 : -1}
            className="k-tab"
            data-key={tab['data-key']}
            onClick={() => open(index)}
          >
            {tab.label}
          </button>
        ))}
      </div>
      <div className="k-tab-room">
        <div ref={track} className="k-tab-views" onScroll={swipe}>
          {tabs.map((tab, index) => (
            <div
              // biome-ignore lint/suspicious/noArrayIndexKey: a tab is known by its place
              key={index}
              role="tabpanel"
              id={`${id}-view-${index}`}
              aria-labelledby={`${id}-tab-${index}`}
              className="k-tab-view"
              inert={index !== at}
            >
              {seen.includes(index) && (
                <SeenContext value={isSeen && index === at}>{tab.view}</SeenContext>
              )}
            </div>
          ))}
        </div>
      </div>
    </div>
  );
}
