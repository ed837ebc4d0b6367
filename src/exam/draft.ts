import { asId, asList, asMap } from '../util/parse';

/** Answers as question id to option id, and the ids of the questions marked for later. */
export interface Draft {
  readonly chosen: ReadonlyMap<number, number>;
  readonly marked: ReadonlySet<number>;
}

/** A draft as the device and the backend keep it, without what is unreadable. */
export function readDraft(chosen: unknown, marked: unknown): Draft {
  const answers = Object.entries(asMap(chosen)).map(([question, option]) => [
    asId(question),
    asId(option),
  ]);
  const ids = asList(marked).map(asId);
  return {
    chosen: new Map(answers.filter((pair): pair is [number, number] => !pair.includes(null))),
    marked: new Set(ids.filter((id): id is number => id !== null && id > 0)),
  };
}

/** The device's answers win; the backend adds answers, and marks where there is no answer. */
export function joinDrafts(own: Draft, backend: Draft): Draft {
  const chosen = new Map([...own.chosen, ...backend.chosen, ...own.chosen]);
  const open = [...backend.marked].filter((question) => !chosen.has(question));
  return { chosen, marked: new Set([...own.marked, ...open]) };
}
