import { asRecords, type JsonMap, type RecordMap } from '../../util/parse';
import type { Look } from '../../util/sure_request';

/** An exam's set-up record: as it stood before, and how it is read anew. */
export interface Source {
  record: JsonMap | null;
  read: () => Promise<JsonMap>;
}

/** What was added though no answer came. */
export interface Arrival<Sent> {
  record: JsonMap;
  rows: readonly RecordMap[];
  /** As it went out: it may have been corrected since. */
  sent: Sent;
}

/**
 * Looks for what has joined one of the record's lists; `pick` finds it among all that is new there. What
 * was corrected before it goes out again is the same thing: it is not added a second time.
 */
export const newIn = <Sent>(
  { record, read }: Source,
  list: 'questions' | 'paper' | 'answer_key',
  pick: (fresh: readonly RecordMap[], sent: Sent) => readonly RecordMap[],
): Look<Sent, Arrival<Sent>, JsonMap> => ({
  read,
  loaded: record ?? undefined,
  isSame: () => true,
  find: (sent, now, before) => {
    const known = new Set(asRecords(before?.[list]).map(({ id }) => id));
    const fresh = asRecords(now[list]).filter(({ id }) => !known.has(id));
    const rows = pick(fresh, sent);
    if (rows.length === 0) return null;
    return before ? { record: now, rows, sent } : 'maybe';
  },
});
