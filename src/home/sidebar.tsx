/*
 * Draws the column beside the wide home: brand, bell, the list of places and the switches below
 * it. The open place comes in from the parent, and a press goes through `visit`, which handles
 * locks, before `onOpen` tells the parent.
 */
import './sidebar.css';
import { Eye } from 'lucide-react';
import { useEffect, useRef } from 'react';
import { Api } from '../api/api';
import { PreviewMode } from '../api/preview_mode';
import { Switch } from '../kit/fields/switch';
import { Icon } from '../kit/look/icon';
import { Row } from '../kit/look/layout';
import { useValue } from '../kit/look/use_value';
import { rootNavigator } from '../kit/page/navigator';
import { leavePages } from '../kit/page/unsaved';
import { asFlag } from '../util/parse';
import { DarkMode } from '../widgets/dark_mode';
import { NotificationBell } from '../widgets/notification_bell';
import { Brand } from './brand';
import { PlaceRow } from './place_row';
import { type Place, visit } from './places';

interface SidebarProps {
  places: readonly Place[];
  here: Place | undefined;
  onOpen: (place: Place) => void;
}

/** The wide window's way to every page. */
export function Sidebar({ places, here, onOpen }: SidebarProps) {
  // Read from the account and not from `places`: the student view takes the desks out of the list,
  // but the switch that leads back must stay.
  const isAdmin = asFlag(useValue(Api.user).is_admin);
  const list = useRef<HTMLElement>(null);
  // The rows are the direct children of the `nav`, so an index in `places` is also one there. With
  // -1 no child is found and nothing scrolls.
  const at = here ? places.indexOf(here) : -1;
  useEffect(() => {
    // There are more of them than a low window shows.
    list.current?.children[at]?.scrollIntoView({ block: 'nearest' });
  }, [at]);
  // Labels are the keys, as some places have no `shell` number; two places must not share one.
  return (
    <div className="sidebar">
      <Row padding={[10, 8, 10, 20]} justify="between">
        <Brand align="start" />
        <NotificationBell />
      </Row>
      <nav ref={list}>
        {places.map((place) => (
          <PlaceRow
            key={place.label}
            place={place}
            here={place === here}
            onPress={() => visit(place, () => onOpen(place))}
          />
        ))}
      </nav>
      <div className="sidebar-switches">
        {isAdmin && <StudentView />}
        <DarkMode />
      </div>
    </div>
  );
}

/** What an administrator sees is then what a student sees who has bought nothing. */
function StudentView() {
  return (
    <Switch
      leading={<Icon of={Eye} size={22} color="muted" />}
      label="শিক্ষার্থীর দৃশ্য"
      on={useValue(PreviewMode.asGuest)}
      // Every page begins anew then.
      onChange={(on) =>
        leavePages(rootNavigator.pages.now, () => {
          // Runs only when `leavePages` calls back; until then the switch keeps showing the old
          // value. The change alters what `usePlaces` gives and wakes `useViewSwitch`.
          PreviewMode.asGuest.now = on;
        })
      }
    />
  );
}
