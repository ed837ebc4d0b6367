import { House } from 'lucide-react';
import { useEffect, useState } from 'react';
import { AppTrace } from '../api/app_trace';
import { Row } from '../kit/look/layout';
import { useValue } from '../kit/look/use_value';
import { InnerNavigator, useInnerNavigator } from '../kit/page/navigator_view';
import { Page } from '../kit/page/page';
import { useBackGuard, usePage } from '../kit/page/page_context';
import { ResumeSpot } from '../trail/resume_spot';
import { HelpButton } from '../widgets/help/help_button';
import { DashboardOverview } from './dashboard/dashboard_overview';
import { ownDesk, startShell } from './desk';
import { type Place, usePlaces } from './places';
import { PlaceView, placeIn, showPlace } from './shell_places';
import { Sidebar } from './sidebar';
import { useViewSwitch } from './view_switch';

const HOME: Place = {
  shell: 0,
  label: 'হোম',
  icon: House,
  view: () => <DashboardOverview shown />,
};

/** The signed-in person's home in a wide window: a sidebar, and beside it the page that was chosen. */
export function DashboardShell() {
  const page = usePage();
  const places = usePlaces();
  const [saved] = useState(() => ResumeSpot.savedTab('shell'));
  const inner = useInnerNavigator(
    <PlaceView place={places.find(({ shell }) => shell === saved) ?? HOME} />,
  );
  const here = placeIn(useValue(inner.pages));

  useEffect(() => {
    AppTrace.enter('HomeScreen');
    void startShell(page, inner, saved);
  }, [page, inner, saved]);
  useEffect(() => {
    if (here?.shell !== undefined) ResumeSpot.tab('shell', here.shell);
  }, [here]);
  useViewSwitch(() => void inner.replaceAll(<PlaceView place={ownDesk() ?? HOME} />));
  useBackGuard(() => {
    if (here === HOME) return false;
    void inner.replaceAll(<PlaceView place={HOME} />);
    return true;
  });

  return (
    <Page embedded float={<HelpButton />}>
      <Row grow align="stretch">
        <Sidebar
          places={[HOME, ...places]}
          here={here}
          onOpen={(place) => showPlace(inner, place)}
        />
        <InnerNavigator navigator={inner} />
      </Row>
    </Page>
  );
}
