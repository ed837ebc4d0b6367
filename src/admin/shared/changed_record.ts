import type { RecordMap } from '../../util/parse';

/** The list with one record changed: a switch turns at once, before the list is loaded anew. */
export const withChanged = (
  list: readonly RecordMap[],
  id: number,
  part: Partial<RecordMap>,
): RecordMap[] => list.map((one) => (one.id === id ? { ...one, ...part } : one));
