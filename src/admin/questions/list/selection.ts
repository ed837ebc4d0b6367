import type { RecordMap } from '../../../util/parse';

/** The ids of selected questions, in the order in which they were. Not all of them need be loaded. */
export type Selection = ReadonlySet<number>;

export function toggled(selected: Selection, id: number): Selection {
  const next = new Set(selected);
  if (!next.delete(id)) next.add(id);
  return next;
}

export const withAll = (selected: Selection, questions: readonly RecordMap[]): Selection =>
  new Set([...selected, ...questions.map(({ id }) => id)]);
