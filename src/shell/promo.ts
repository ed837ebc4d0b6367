/*
 * Picks the pop-up to show from a raw list, and remembers on the device which version was shown
 * and when. `duePromo` only reads the marker, so its caller has to pass the result to `markSeen`,
 * or the same pop-up stays due.
 */
import { needMap, needNumber, needWhole } from '../api/shape';
import { preferences } from '../device/preferences';
import { asInt, asText } from '../util/parse';

const HOUR = 3_600_000;

export interface Promo {
  id: number;
  version: string;
  hasImage: boolean;
  title: string;
  body: string;
  link: string;
  linkLabel: string;
}

const markerKey = (id: number) => `promo_seen_${id}`;

/** The first pop-up whose turn it is. */
export function duePromo(popups: readonly unknown[], now: number): Promo | null {
  for (const popup of popups) {
    const record = needMap(popup, 'popups');
    // Without an id there is no key for a marker, so such an entry is passed over.
    if (record.id == null) continue;
    const id = needWhole(record.id, 'id');
    const version = asText(record.version);
    // A missing interval counts as 24 hours. Fractions are cut, so 0.5 becomes 0, which makes the
    // pop-up due every time.
    const repeatHours = Math.trunc(needNumber(record.repeat_hours ?? 24, 'repeat_hours'));
    if (!isDue(preferences.text(markerKey(id)), version, repeatHours, now)) continue;
    return {
      id,
      version,
      hasImage: record.has_image === true,
      title: asText(record.title).trim(),
      body: asText(record.body).trim(),
      link: asText(record.link_url).trim(),
      linkLabel: asText(record.link_label).trim(),
    };
  }
  return null;
}

/** A new version is due at once; one without hours, at every start. */
function isDue(marker: string | null, version: string, repeatHours: number, now: number): boolean {
  if (marker === null || repeatHours < 1) return true;
  const [seen, at] = marker.split('|');
  // A time that can't be read counts as 0, so the pop-up is due again instead of being held back
  // for good.
  return seen !== version || now - (asInt(at) ?? 0) >= repeatHours * HOUR;
}

export function markSeen({ id, version }: Promo, now: number): void {
  preferences.setText(markerKey(id), `${version}|${now}`);
}
