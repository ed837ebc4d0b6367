import { House, Menu, NotebookPen, UserRound } from 'lucide-react';
import { useEffect, useState } from 'react';
import { AppTrace } from '../api/app_trace';
import { IconButton } from '../kit/look/button';
import { Page } from '../kit/page/page';
import { useBackGuard, usePage } from '../kit/page/page_context';
import { Views } from '../kit/page/views';
import { CourseBuyForm, ExamSectionsScreen, ProfileScreen } from '../pages';
import { ResumeSpot } from '../trail/resume_spot';
import { HelpButton } from '../widgets/help/help_button';
import { useTutorVisible } from '../widgets/hidden_features';
import { NotificationBell } from '../widgets/notification_bell';
import { BottomBar } from './bottom_bar';
import { Brand } from './brand';
import { DashboardOverview } from './dashboard/dashboard_overview';
import { ownDesk, startHome } from './desk';
import { HomeMenu } from './home_menu';
import { openPlace, PLACES, usePlaces } from './places';
import { useViewSwitch } from './view_switch';

const TABS = [
  {
    label: 'হোম',
    icon: House,
    view: (shown: boolean) => <DashboardOverview shown={shown} />,
  },
  {
    label: 'পরীক্ষা',
    icon: NotebookPen,
    view: () => <ExamSectionsScreen embedded />,
  },
  { label: 'প্রোফাইল', icon: UserRound, view: () => <ProfileScreen embedded /> },
];

/** The signed-in person's home on a phone. */
export function HomeScreen() {
  const page = usePage();
  const [tab, setTab] = useState(() => {
    const saved = ResumeSpot.savedTab('home') ?? 0;
    return saved in TABS ? saved : 0;
  });
  const [run, setRun] = useState(0);

  useEffect(() => {
    AppTrace.enter('HomeScreen');
    // What the next tap needs is there before it, and takes nothing from the first tab.
    const next = [ExamSectionsScreen, ProfileScreen, CourseBuyForm];
    const ahead = () => Promise.all(next.map(({ preload }) => preload()));
    startHome(page)
      .then(ahead)
      .catch(() => {});
  }, [page]);
  useEffect(() => ResumeSpot.tab('home', tab), [tab]);
  useViewSwitch(() => {
    setRun(run + 1);
    setTab(0);
    const desk = ownDesk();
    if (desk) void page.push(desk.view());
  });
  useBackGuard(() => {
    if (tab === 0) return false;
    setTab(0);
    return true;
  });

  const openMenu = () =>
    void page.sheet<void>((close) => <HomeMenu onDone={close} />, { label: 'মেনু' });
  const places = usePlaces();
  const console = places.find(({ desk }) => desk === 'is_admin');
  const tabs = TABS.map(({ label, icon }, index) => ({
    label,
    icon,
    here: index === tab,
    onPress: () => setTab(index),
  }));
  const isTutorOpen = useTutorVisible();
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
      <Views key={run} at={tab} of={TABS.map(({ view }) => view)} />
    </Page>
  );
}
