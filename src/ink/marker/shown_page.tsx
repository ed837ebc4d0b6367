import { useValue } from '../../kit/look/use_value';
import { asText } from '../../util/parse';
import type { Marker } from './marker';

/** The page with its ink, as it is laid out in its room. */
export function ShownPage({ marker }: { marker: Marker }) {
  const sheet = useValue(marker.view.laid);
  const page = useValue(marker.page);
  if (!sheet) return null;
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
      <img src={asText(page.url)} alt="" width="100%" height="100%" />
    </div>
  );
}
