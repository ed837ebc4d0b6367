/*
 * Draws the lower blocks of the dashboard: track chips over the study tiles, the document
 * categories, and the tiles for buying. Of these only the chips wait for a request. While
 * `categories` is undefined, a placeholder 36 pixels high keeps their room, so the tiles below
 * don't jump. Document and place tiles open from the page they stand on, while a track passes a
 * lock check and opens on the root navigator.
 */
import { Lock, Target } from 'lucide-react';
import { Api } from '../../api/api';
import { Chip, ChipRow } from '../../kit/fields/chips';
import { Icon } from '../../kit/look/icon';
import { useValue } from '../../kit/look/use_value';
import { rootNavigator } from '../../kit/page/navigator';
import { usePage } from '../../kit/page/page_context';
import { DocumentsScreen, ExamTrackHubScreen } from '../../pages';
import { asId, asList, asMap, asRecords, asText } from '../../util/parse';
import { DOCUMENT_CATEGORIES } from '../../widgets/document_categories';
import { HiddenFeatures, openUnlessLocked, useTrackLocks } from '../../widgets/hidden_features';
import { Tile, Tiles } from '../../widgets/tiles/tiles';
import { openPlace, type Place, usePlaces } from '../places';
import { KeptRoom } from './kept_room';
import type { Parts } from './parts';
import { Section } from './section';

/** The exam that the student prepares for, and the pages that are not in sight otherwise. */
export function MorePlaces({ categories }: Pick<Parts, 'categories'>) {
  const page = usePage();
  // Called without a category by the heading's link, and with the key of one category by its tile.
  const read = (category?: string) => void page.push(<DocumentsScreen category={category} />);
  return (
    <>
      <Section title="আরও যা আছে">
        {categories === undefined ? <KeptRoom height={36} /> : <Tracks categories={categories} />}
        <PlaceTiles group="study" />
      </Section>
      <Section title="ডকুমেন্টস" onAll={() => read()}>
        <Tiles>
          {DOCUMENT_CATEGORIES.map(({ key, label, icon }) => (
            <Tile key={key} icon={icon} label={label} onPress={() => read(key)} />
          ))}
        </Tiles>
      </Section>
      <Section title="কেনাকাটা">
        <PlaceTiles group="buy" />
      </Section>
    </>
  );
}

/**
 * Draws the places whose `tile` equals the group, in the order in which `usePlaces` gives them. A
 * place with another `tile` value gets no tile from that call.
 */
function PlaceTiles({ group }: { group: Place['tile'] }) {
  const page = usePage();
  const places = usePlaces().filter(({ tile }) => tile === group);
  return (
    <Tiles>
      {places.map((place) => (
        <Tile
          key={place.label}
          icon={place.icon}
          label={place.label}
          onPress={() => openPlace(page, place)}
        />
      ))}
    </Tiles>
  );
}

/** How many tracks somebody finds to choose from who prepares for none yet. */
const FIRST = 6;

function Tracks({ categories }: { categories: unknown[] | null }) {
  // Null when the user has no usable track id. Nothing matches then, and the choice below falls
  // back to the first tracks.
  const target = asId(useValue(Api.user).target_track_id);
  // Only picks the icon. The lock goes before the target mark, so a student's own track shows the
  // lock while it is locked.
  const locked = useTrackLocks();
  // Joins the tracks of all categories into one row, as the student's own may stand in any of
  // them.
  const tracks = asList(categories).flatMap((category) => asRecords(asMap(category).tracks));
  const own = tracks.filter(({ id }) => id === target);
  // With nine tracks and a target among them, one chip is drawn. With no target, or one that is
  // not in the list, the first six are.
  const shown = own.length > 0 ? own : tracks.slice(0, FIRST);
  // Without this an empty strip would take up room.
  if (shown.length === 0) return null;
  return (
    <div className="dashboard-strip">
      <ChipRow label="ট্র্যাক" scroll>
        {shown.map((track) => (
          <Chip
            key={track.id}
            icon={
              locked.includes(track.id) ? (
                <Icon of={Lock} size={16} color="muted" />
              ) : (
                own.length > 0 && <Icon of={Target} size={16} color="primary" />
              )
            }
            onPress={() => openTrack(track.id, asText(track.name))}
          >
            {asText(track.name)}
          </Chip>
        ))}
      </ChipRow>
    </div>
  );
}

/**
 * The lock is handed over as a function, so it is read when `openUnlessLocked` calls it and not
 * taken from the list that drew the chip.
 */
const openTrack = (trackId: number, title: string): void =>
  openUnlessLocked(
    title,
    () => HiddenFeatures.trackLocked(trackId),
    () => void rootNavigator.push(<ExamTrackHubScreen trackId={trackId} title={title} />),
  );
