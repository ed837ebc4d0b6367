import type { RecordMap } from '../../../util/parse';

export type Answer = 'APPROVED' | 'REJECTED';

/** One payment of a list, waiting or decided. */
export interface Place {
  readonly row: RecordMap;
  /** It stands in the newest list of those that wait. */
  readonly waits: boolean;
  /** What was said to it from this page. */
  readonly answer?: Answer;
  /** An answer is on its way. */
  readonly sends?: boolean;
}

/**
 * Those that wait, each where it stood before. What was decided keeps its place: a list that moves up
 * gets the wrong one approved. New ones come last, and once nobody waits there are none.
 */
export function inTheirPlaces(known: readonly Place[], waiting: readonly RecordMap[]): Place[] {
  if (waiting.length === 0) return known.filter(({ sends }) => sends);
  const rows = new Map(waiting.map((row) => [row.id, row]));
  const kept = known.map((place): Place => {
    const row = rows.get(place.row.id);
    rows.delete(place.row.id);
    if (!row) return { ...place, waits: false };
    // One that was decided and waits again, as after a mistake, is a new one.
    return place.waits ? { ...place, row } : { row, waits: true, sends: place.sends };
  });
  return [...kept, ...[...rows.values()].map((row): Place => ({ row, waits: true }))];
}

export const isOpen = ({ waits, answer, sends }: Place): boolean =>
  sends === true || (waits && answer === undefined);
