import './admin_screen.css';
import { useEffect, useState } from 'react';
import { CrashBoundary } from '../kit/page/crash_card';
import { Page } from '../kit/page/page';
import { useLeave } from '../kit/page/unsaved';
import { ResumeSpot } from '../resume/resume_spot';
import { ConsoleBar } from './console_bar';
import { ConsoleContext } from './console_context';
import { ConsoleMenu } from './console_menu';
import { back, enter, go, groupOf } from './console_way';
import { loadOverview } from './load_overview';
import { type ConsoleGroup, OPEN_GROUPS } from './pages';

/**
 * The administrators' console: a menu of its pages, and the one that is open. A page that is left is
 * gone with all that was on it, once that may go; the next visit loads it anew.
 */
export function AdminScreen({
  embedded = false,
  groups = OPEN_GROUPS,
}: {
  /** It stands beside the home's sidebar, which leads away from here. */
  embedded?: boolean;
  groups?: readonly ConsoleGroup[];
}) {
  const [way, setWay] = useState(() => enter(groups, ResumeSpot.savedTab('admin')));
  useEffect(() => ResumeSpot.tab('admin', way.at), [way.at]);

  // The menu's badges come with the first page's reply, and are needed on the others too.
  const [start] = useState(way.at);
  useEffect(() => {
    if (start !== 0) loadOverview().catch(() => {});
  }, [start]);

  const leave = useLeave();
  const open = (page: number) => {
    if (go(way, groups, page) !== way) leave(() => setWay((now) => go(now, groups, page)));
  };
  const before = back(way, groups);
  const pages = groups.flatMap(({ pages }) => pages);
  const Desk = pages.find(({ number }) => number === way.at)?.view;
  return (
    <Page embedded>
      <div className="console-head">
        <ConsoleBar
          embedded={embedded}
          groups={groups}
          at={way.at}
          onBack={before && (() => setWay(before))}
          onOpen={open}
        />
        <ConsoleMenu groups={groups} way={way} onOpen={open} />
      </div>
      <div className="console-desk">
        <ConsoleContext value={{ has: (page) => groupOf(groups, page) !== undefined, go: open }}>
          <CrashBoundary key={way.at}>{Desk && <Desk />}</CrashBoundary>
        </ConsoleContext>
      </div>
    </Page>
  );
}
