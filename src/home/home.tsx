import { useEffect, useState } from 'react';
import { AppTrace } from '../api/app_trace';
import { Column } from '../kit/look/layout';
import { useValue } from '../kit/look/use_value';
import { layered, rootNavigator } from '../kit/page/navigator';
import { useInnerNavigator } from '../kit/page/navigator_view';
import { useBackGuard, usePage } from '../kit/page/page_context';
import { Views } from '../kit/page/views';
import { ResumeSpot } from '../resume/resume_spot';
import { DashboardShell } from './dashboard_shell';
import { ownDesk, startHome, startShell } from './desk';
import { HOME } from './first_place';
import { HomeScreen } from './home_screen';
import { usePlaces } from './places';
import { isAt, PlaceView } from './shell_places';
import { useViewSwitch } from './view_switch';
import { whereLeft } from './where_left';

/**
 * The signed-in person's home, in two forms: with tabs on a phone, with a sidebar in a wide window.
 * When a window is turned or halved, what is open in the one form stays in sight until it is closed.
 * A form that has been used stays too, unseen, with all that was left in it.
 */
export function Home({ isWide }: { isWide: boolean }) {
  const page = usePage();
  const places = usePlaces();
  const [start] = useState(() => whereLeft(isWide, places));
  const [isShell, setIsShell] = useState(start.isShell);
  const [tab, setTab] = useState(start.tab);
  const [run, setRun] = useState(0);
  const inner = useInnerNavigator(<PlaceView place={start.place} />, isShell);

  const place = useValue(inner.pages).at(-1);
  const isFirst = isShell ? isAt(place, HOME) : tab === 0;
  const isCovered = useValue(rootNavigator.pages).at(-1) !== page;
  const isUnderLayer = useValue(layered);
  if (isShell !== isWide && isFirst && !isCovered && !isUnderLayer) setIsShell(isWide);
  useEffect(() => ResumeSpot.tab('wide', Number(isShell)), [isShell]);

  useEffect(() => {
    AppTrace.enter('HomeScreen');
    const first = inner.top;
    if (!start.isShell) void startHome(page, start.left);
    else {
      void startShell(page, start.left, (desk) => {
        if (inner.top === first) void inner.replaceAll(<PlaceView place={desk} />);
      });
    }
  }, [page, inner, start]);
  useViewSwitch(() => {
    const desk = ownDesk();
    setRun(run + 1);
    setTab(0);
    void inner.replaceAll(<PlaceView place={(isShell && desk) || HOME} />);
    if (!isShell && desk) void page.push(desk.view());
  });
  useBackGuard(() => {
    if (isFirst) return false;
    if (isShell) void inner.replaceAll(<PlaceView place={HOME} />);
    else setTab(0);
    return true;
  });

  return (
    <Column height="100%">
      <Views
        at={Number(isShell)}
        of={[
          (seen) => <HomeScreen key={run} seen={seen} tab={tab} onTab={setTab} />,
          (seen) => <DashboardShell inner={inner} folded={!(seen && isWide)} />,
        ]}
      />
    </Column>
  );
}
