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

type PickRows<Sent> = (fresh: readonly RecordMap[], sent: Sent) => readonly RecordMap[];

/** Looks for what has joined one of the record's lists; `pick` finds it among all that is new there. */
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

/** Questions as a form sends them. */
export interface Typed {
  /** The same one as long as the form is open. */
  form: object;
  body: JsonMap;
}

/**
 * The same for questions. Corrected before they go out again, they are the same ones and not added a second
 * time; what a form that was opened anew sends is another thing, unless it reads alike.
 */
export const newQuestions = (
  source: Source,
  pick: PickRows<JsonMap>,
): Look<Typed, Arrival<Typed>, JsonMap> => ({
  ...newIn<Typed>(source, 'questions', (fresh, { body }) => pick(fresh, body)),
  isSame: (one, other) => one.form === other.form,
});
