/*
 * Brings together the view's layout, the page, its ink and the contrast setting in one picture.
 * Until the view has a layout, nothing is drawn.
 */
import { useValue } from '../../kit/look/use_value';
import type { Marker } from '../hand/marker';
import { InkPrefs } from '../ink_settings';
import { AnnotatedPageImage } from '../picture/annotated_page_image';

/** The page with its ink, as it is laid out in its room. */
export function ShownPage({ marker }: { marker: Marker }) {
  const sheet = useValue(marker.view.laid);
  const zoom = useValue(marker.view.drawnScale);
  const page = useValue(marker.page);
  const { ink } = useValue(marker.steps);
  const { enhance } = useValue(InkPrefs.value);
  if (!sheet) return null;
  // A picture 600 wide in a room of 800 gets a left of 100; one of 1000 gets -100 and overhangs
  // both sides equally. The sides are those before turning.
  const { room, picture, turns } = sheet;
  return (
    <div
      className="marker-picture"
      style={{
        left: (room.width - picture.width) / 2,
        top: (room.height - picture.height) / 2,
        width: picture.width,
        height: picture.height,
        rotate: `${turns * 90}deg`,
      }}
    >
      <AnnotatedPageImage
        page={page}
        strokes={ink.strokes}
        texts={ink.texts}
        live={marker.live}
        zoom={zoom}
        enhance={enhance}
      />
    </div>
  );
}
