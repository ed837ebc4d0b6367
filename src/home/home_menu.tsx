import { Box, Column, Divider } from '../kit/look/layout';
import { usePage } from '../kit/page/page_context';
import { DarkMode } from '../widgets/dark_mode';
import { PlaceRow } from './place_row';
import { openPlace, usePlaces } from './places';

/** Everything that can be reached from the phone's home, in the sheet that its menu button opens. */
export function HomeMenu({ onDone }: { onDone: () => void }) {
  const page = usePage();
  const places = usePlaces();
  return (
    <Column padding={[0, 8, 8, 8]}>
      {places
        .filter(({ tab }) => !tab)
        .map((place) => (
          <PlaceRow
            key={place.label}
            place={place}
            onPress={() => {
              onDone();
              openPlace(page, place);
            }}
          />
        ))}
      <Box padding={[6, 12, 0, 12]}>
        <Divider margin={[0, 0, 6, 0]} />
        <DarkMode />
      </Box>
    </Column>
  );
}
