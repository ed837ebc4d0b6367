import { refuse } from './refusal';

/** Puts a record into its list under the next free id. */
export function add<R extends { id: number }>(list: R[], record: Omit<R, 'id'>): R {
  const id = list.reduce((highest, { id }) => Math.max(highest, id), 0) + 1;
  const added = { id, ...record } as R;
  list.push(added);
  return added;
}

/** Takes out of a list, in place, whatever matches. */
export function drop<R>(list: R[], matches: (record: R) => boolean): void {
  list.splice(0, list.length, ...list.filter((record) => !matches(record)));
}

/** The record with this id, as a path or a body names it; where there is none the request ends. */
export const recordById = <R extends { id: number }>(list: R[], id: unknown, missing: string): R =>
  list.find((record) => String(record.id) === String(id)) ?? refuse(404, missing);
