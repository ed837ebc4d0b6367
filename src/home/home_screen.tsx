/*
 * Draws the phone form of the home: a title bar, one view for each tab, and the bar at the foot.
 * The parent holds the tab number; it comes in as a property, chooses the view and the marked
 * entry, and a press on a tab hands the new number back. The bar mixes tabs, which switch in
 * place, with places that are pushed as pages over the home.
 */
import { Menu } from 'lucide-react';
import { useEffect } from 'react';
import { IconButton } from '../kit/look/button';
import { Page } from '../kit/page/page';
import { usePage } from '../kit/page/page_context';
import { Views } from '../kit/page/views';
import { CourseBuyForm, ExamSectionsScreen, ProfileScreen } from '../pages';
import { ResumeSpot, resumed } from '../resume/resume_spot';
import { HelpButton } from '../widgets/help/help_button';
import { useTutorVisible } from '../widgets/hidden_features';
import { NotificationBell } from '../widgets/notification_bell';
import { BottomBar } from './bottom_bar';
import { Brand } from './brand';
import { HomeMenu } from './home_menu';
import { openPlace, PLACES, usePlaces } from './places';
import { TABS } from './tabs';

interface Props {
  /** Not while the wide form of the home stands in its place. */
  seen: boolean;
  /**
   * Index into `TABS`. `whereLeft` puts 0 for a saved number that is not in the list.
   */
  tab: number;
  onTab: (tab: number) => void;
}

/** The signed-in person's home on a phone. */
export function HomeScreen({ seen, tab, onTab }: Props) {
  const page = usePage();
  useEffect(() => {
    // Loads the code that the next tap probably needs, but only once the first tab is there.
    // `vite.config.ts` puts it into one file.
    const next = [ExamSectionsScreen, ProfileScreen, CourseBuyForm];
    // Preloading is only a head start, so a failure is dropped.
    void resumed(page)
      .then(() => Promise.all(next.map(({ preload }) => preload())))
      .catch(() => {});
  }, [page]);
  // `whereLeft` reads the number back under the same name, 'home'.
  useEffect(() => ResumeSpot.tab('home', tab), [tab]);

  const openMenu = () =>
    void page.sheet<void>((close) => <HomeMenu onDone={close} />, { label: 'মেনু' });
  const places = usePlaces();
  // `usePlaces` leaves out the desks in the student view, so the button goes with them. The name
  // hides the global `console` in this component.
  const console = places.find(({ desk }) => desk === 'is_admin');
  const tabs = TABS.map(({ label, icon }, index) => ({
    label,
    icon,
    here: index === tab,
    onPress: () => onTab(index),
  }));
  const isTutorOpen = useTutorVisible();
  // Filters `PLACES` itself, because `usePlaces` drops the tutor while its state is still unknown.
  // Here undefined keeps the entry, marked as coming, and only false removes it: five entries in
  // the bar with the three tabs, or four without the tutor.
  const pages = PLACES.filter(({ bar, tutor }) => bar && !(tutor && isTutorOpen === false)).map(
    (place) => ({
      ...place,
      coming: place.tutor && isTutorOpen === undefined,
      onPress: () => openPlace(page, place),
    }),
  );
  return (
    <Page
      title={<Brand align="center" />}
      leading={<IconButton icon={<Menu />} label="মেনু" onPress={openMenu} />}
      actions={
        <>
          {console && (
            <IconButton
              icon={<console.icon />}
              label={console.label}
              onPress={() => openPlace(page, console)}
            />
          )}
          <NotificationBell />
        </>
      }
      float={<HelpButton />}
      foot={<BottomBar entries={[...tabs.slice(0, -1), ...pages, ...tabs.slice(-1)]} />}
    >
      <Views
        at={tab}
        of={TABS.map(
          ({ view }) =>
            (shown) =>
              view(shown && seen),
        )}
      />
    </Page>
  );
}
