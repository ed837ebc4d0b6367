import { useEffect } from 'react';
import { Row } from '../kit/look/layout';
import { useValue } from '../kit/look/use_value';
import type { Navigator } from '../kit/page/navigator';
import { InnerNavigator } from '../kit/page/navigator_view';
import { Page } from '../kit/page/page';
import { ResumeSpot } from '../resume/resume_spot';
import { HelpButton } from '../widgets/help/help_button';
import { HOME } from './first_place';
import { usePlaces } from './places';
import { placeIn, showPlace } from './shell_places';
import { Sidebar } from './sidebar';

interface Props {
  inner: Navigator;
  /** The window has become too narrow for the sidebar: what is open fills it. */
  folded: boolean;
}

/** The home in a wide window: a sidebar, and beside it the page that was chosen. */
export function DashboardShell({ inner, folded }: Props) {
  const places = usePlaces();
  const here = placeIn(useValue(inner.pages));
  useEffect(() => {
    if (here?.shell !== undefined) ResumeSpot.tab('shell', here.shell);
  }, [here]);
  return (
    <Page embedded float={<HelpButton />}>
      <Row grow align="stretch">
        {!folded && (
          <Sidebar
            places={[HOME, ...places]}
            here={here}
            onOpen={(place) => showPlace(inner, place)}
          />
        )}
        <InnerNavigator navigator={inner} alone={folded} />
      </Row>
    </Page>
  );
}
