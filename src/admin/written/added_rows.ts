import { asRecords, type JsonMap, type RecordMap } from '../../util/parse';
import type { Look } from '../../util/sure_request';

/** An exam's set-up record as it was before something was added, and how it is read anew. */
export interface Source {
  record: JsonMap | null;
  read: () => Promise<JsonMap>;
}

/** Rows that were added although the answer was lost, and the record that has them. */
export interface Arrival<Sent> {
  record: JsonMap;
  rows: readonly RecordMap[];
  /** What was sent. The form may have been changed since. */
  sent: Sent;
}

type PickRows<Sent> = (fresh: readonly RecordMap[], sent: Sent) => readonly RecordMap[];

/**
 * Finds what was added after a lost answer: `pick` chooses among the rows that are new in one of the record's
 * lists.
 */
export const newIn = <Sent>(
  { record, read }: Source,
  list: 'questions' | 'paper' | 'answer_key',
  pick: PickRows<Sent>,
): Look<Sent, Arrival<Sent>, JsonMap> => ({
  read,
  loaded: record ?? undefined,
  find: (sent, now, before) => {
    const known = new Set(asRecords(before?.[list]).map(({ id }) => id));
    const fresh = asRecords(now[list]).filter(({ id }) => !known.has(id));
    const rows = pick(fresh, sent);
    if (rows.length === 0) return null;
    return before ? { record: now, rows, sent } : 'maybe';
  },
});

/** Questions and the form that sends them. */
export interface Typed {
  /** Any object that stays the same as long as the form is open. */
  form: object;
  body: JsonMap;
}

/**
 * `newIn` for questions. Questions that are corrected before a second try still count as the same, and aren't
 * added twice; those of a form that was opened anew do so only if they read alike.
 */
export const newQuestions = (
  source: Source,
  pick: PickRows<JsonMap>,
): Look<Typed, Arrival<Typed>, JsonMap> => ({
  ...newIn<Typed>(source, 'questions', (fresh, { body }) => pick(fresh, body)),
  isSame: (one, other) => one.form === other.form,
});
