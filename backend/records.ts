import { asInt, asMap } from '../src/util/parse';
import { refuse } from './refusal';

/** The highest id that each list had when something was taken out of it. */
const highest = new WeakMap<object, number>();

/** Puts a record into its list under the next id. That of a deleted one doesn't come again. */
export function add<R extends { id: number }>(list: R[], record: Omit<R, 'id'>): R {
  const last = list.reduce((most, { id }) => Math.max(most, id), highest.get(list) ?? 0);
  const added = { id: last + 1, ...record } as R;
  list.push(added);
  return added;
}

/** Takes out of a list, in place, whatever matches. */
export function drop<R>(list: R[], matches: (record: R) => boolean): void {
  const ids = list.map((record) => asInt(asMap(record).id) ?? 0);
  highest.set(
    list,
    ids.reduce((most, id) => Math.max(most, id), highest.get(list) ?? 0),
  );
  list.splice(0, list.length, ...list.filter((record) => !matches(record)));
}

/** The record with this id, as a path or a body names it; where there is none the request ends. */
export const recordById = <R extends { id: number }>(list: R[], id: unknown, missing: string): R =>
  list.find((record) => String(record.id) === String(id)) ?? refuse(404, missing);
