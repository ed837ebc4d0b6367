import type { RecordMap } from '../../../util/parse';

export type Answer = 'APPROVED' | 'REJECTED';

/** One payment of a list, waiting or decided. */
export interface Place {
  readonly row: RecordMap;
  /** Whether it is on the newest list of payments that wait. */
  readonly waits: boolean;
  /** The decision that was made on this page. */
  readonly answer?: Answer;
  /** Whether a decision is being sent. */
  readonly sends?: boolean;
}

/**
 * The payments of the new list, each in the place that it had before. Decided ones keep their places: if the
 * list moved up, the next press would approve the wrong payment. New ones come last. Once no payment waits,
 * the list is empty.
 */
export function inTheirPlaces(known: readonly Place[], waiting: readonly RecordMap[]): Place[] {
  if (waiting.length === 0) return known.filter(({ sends }) => sends);
  const rows = new Map(waiting.map((row) => [row.id, row]));
  const kept = known.map((place): Place => {
    const row = rows.get(place.row.id);
    rows.delete(place.row.id);
    if (!row) return { ...place, waits: false };
    // A payment that was decided and waits again, as after a mistake, counts as new.
    return place.waits ? { ...place, row } : { row, waits: true, sends: place.sends };
  });
  return [...kept, ...[...rows.values()].map((row): Place => ({ row, waits: true }))];
}

export const isOpen = ({ waits, answer, sends }: Place): boolean =>
  sends === true || (waits && answer === undefined);
