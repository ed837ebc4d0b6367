import { preferences } from '../device/preferences';
import { decodeJson } from '../util/failure';
import { asMap, asText, isMap, type JsonMap } from '../util/parse';
import type { Spot } from './resumable';

interface SavedTrail {
  uid: number | null;
  trail: readonly Spot[];
  tabs: Record<string, number>;
}

const KEY = 'resume_trail_v2';
/** Where older versions kept the one page that was open. */
const OLDER = 'resume_spot_v1';

/** Nobody looks for pages that they left longer ago. */
const FRESH = 4 * 60 * 60 * 1000;
const MOST = 8;

const isWhole = (value: unknown): value is number => Number.isInteger(value);
const isFresh = ({ at }: JsonMap) => isWhole(at) && Date.now() - at <= FRESH;

export function readTrail(): SavedTrail {
  const older = takeOlder();
  const saved = asMap(decodeJson(preferences.text(KEY)));
  const uid = isWhole(saved.uid) ? saved.uid : null;
  if (!isFresh(saved)) return { uid, trail: older, tabs: {} };
  const tabs = Object.entries(asMap(saved.tabs)).filter((tab): tab is [string, number] =>
    isWhole(tab[1]),
  );
  return {
    uid,
    trail: [...older, ...spots(saved.trail)],
    tabs: Object.fromEntries(tabs),
  };
}

/** The pages as they were written; of a list that is damaged, none. */
function spots(trail: unknown): Spot[] {
  if (!Array.isArray(trail)) return [];
  const named = trail.filter((spot) => isMap(spot) && typeof spot.k === 'string');
  const read = named.map(({ k, a }) => ({ k, a: a ?? {} }));
  return read.every(({ a }) => isMap(a)) ? read : [];
}

function takeOlder(): Spot[] {
  const text = preferences.text(OLDER);
  if (text === null) return [];
  preferences.remove(OLDER);
  const spot = asMap(decodeJson(text));
  if (!isFresh(spot) || !isWhole(spot.id)) return [];
  const sub = isWhole(spot.extra) ? { sub: spot.extra } : {};
  return [{ k: asText(spot.kind), a: { id: spot.id, title: spot.title, ...sub } }];
}

export function writeTrail({ uid, trail, tabs }: SavedTrail): void {
  const record = {
    at: Date.now(),
    ...(uid === null ? {} : { uid }),
    trail: trail.slice(-MOST),
    tabs,
  };
  // Every key of a page's record is there, as other versions write it.
  preferences.setText(
    KEY,
    JSON.stringify(record, (_, value) => value ?? null),
  );
}
