import { localIso, readIso } from '../../../util/dates';
import {
  asId,
  asInt,
  asList,
  asMap,
  asText,
  type JsonMap,
  type RecordMap,
} from '../../../util/parse';
import { readSigned, readWhole } from '../../../util/typed_number';
import { bundleOf, planPartOf, priceOf } from '../record/course_record';

/** One line of the group prices: how many seats, and what they cost together. Both as typed. */
export interface Tier {
  /** The React key of the row: rows can be taken out from the middle. */
  key: number;
  seats: string;
  price: string;
}

/** What the editor holds of a course. */
export type CourseDraft = ReturnType<typeof courseDraft>;

const tiersOf = (rows: readonly [seats: number, price: number][]): Tier[] =>
  rows.map(([seats, price], key) => ({ key, seats: asText(seats), price: asText(price) }));

/** The group prices with an empty line at the end. */
export const withNewTier = (tiers: readonly Tier[]): Tier[] => [
  ...tiers,
  { key: (tiers.at(-1)?.key ?? -1) + 1, seats: '', price: '' },
];

/**
 * The draft of a stored course. A track that has been deleted is left out; where the list of tracks could not
 * be had, the stored one stays.
 */
export const courseDraft = (course: JsonMap, tracks: readonly RecordMap[]) => {
  const trackId = asId(course.exam_track_id);
  const isThere = tracks.length === 0 || tracks.some(({ id }) => id === trackId);
  return {
    title: asText(course.title),
    description: asText(course.description),
    trackId: isThere ? trackId : null,
    price: asText(priceOf(course)),
    comparePrice: asText(asInt(course.compare_price)),
    badge: asText(course.badge),
    sortOrder: asText(asInt(course.sort_order) ?? 0),
    isActive: course.is_active === true || course.is_active === 1,
    bundle: bundleOf(course),
    planPart: planPartOf(course),
    tiers: tiersOf(
      asList(course.group_tiers)
        .map(asMap)
        .map(({ seats, price }) => [asInt(seats) ?? 1, asInt(price) ?? 0]),
    ),
    offerEnds: readIso(course.group_offer_ends_at),
  };
};

export const courseBody = (draft: CourseDraft): JsonMap => ({
  title: draft.title.trim(),
  description: draft.description.trim(),
  exam_track_id: draft.trackId,
  price: readWhole(draft.price, 0),
  compare_price: readWhole(draft.comparePrice, null),
  badge: draft.badge.trim() || null,
  is_active: draft.isActive,
  sort_order: readSigned(draft.sortOrder, 0),
  group_tiers: draft.tiers
    .map(({ seats, price }) => ({ seats: readWhole(seats, 0), price: readWhole(price, null) }))
    .filter(({ seats, price }) => seats !== null && seats >= 1 && price !== null),
  group_offer_ends_at: draft.offerEnds && localIso(draft.offerEnds),
  bundle_of: draft.bundle,
  plan_part: draft.bundle.length > 0 ? null : draft.planPart,
});

/**
 * Sample group prices for a course of this price: two seats at 1.6 times the price, three at twice. Null
 * without a price.
 */
export function sampleTiers(typedPrice: string): Tier[] | null {
  const price = readWhole(typedPrice, 0);
  if (!price) return null;
  return tiersOf([
    [1, price],
    [2, Math.round(price * 1.6)],
    [3, 2 * price],
  ]);
}

/** The courses that can be put into a package: all but the package itself and other packages. */
export const possibleMembers = (courses: readonly RecordMap[], id: number): RecordMap[] =>
  courses.filter((course) => course.id !== id && bundleOf(course).length === 0);
