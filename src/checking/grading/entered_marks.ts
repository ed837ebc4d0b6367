import { useEffect, useState } from 'react';
import { Api } from '../../api/api';
import { asId, asList, asMap, type JsonMap } from '../../util/parse';
import { isOwn } from '../marks/question_marks';
import { type HeldItem, scriptIdOf } from './held_item';

interface Entry {
  /** The marks that the backend had when this was entered. */
  over: string;
  entered: unknown;
}

/** What teachers have entered and not handed in, by teacher and item, for as long as the client runs. */
const entries = new Map<string, Entry>();

const keyOf = (held: HeldItem) =>
  `${Api.person} ${held.is} ${held.is === 'answer' ? asId(held.record.id) : scriptIdOf(held)}`;

/** What another teacher gives for other questions of the script changes nothing of one's own. */
const marksIn = (record: JsonMap): string =>
  JSON.stringify(
    [record, record.part, ...asList(record.answers).map(asMap).filter(isOwn)].map((of) => {
      const { awarded, comment, chips, manual_total, readonly, part, round, first_marks } =
        asMap(of);
      const key = typeof part === 'string' ? part : null;
      return [awarded, comment, chips, manual_total, readonly, key, round, first_marks];
    }),
  );

/** Whether the script, as it is now, has the marks with which it was opened. */
export const hasSameMarks = ({ record }: HeldItem, now: JsonMap): boolean =>
  marksIn(record) === marksIn(now);

/** What was entered for this item; nothing once somebody else has given marks for it. */
export function enteredMarks(held: HeldItem): unknown {
  const entry = entries.get(keyOf(held));
  return entry?.over === marksIn(held.record) ? entry.entered : undefined;
}

export const keepEnteredMarks = (held: HeldItem, entered: unknown): void =>
  void entries.set(keyOf(held), { over: marksIn(held.record), entered });

/** Forgets what was entered: it was handed in, or the script went back to its student. */
export const dropEnteredMarks = (held: HeldItem): void => void entries.delete(keyOf(held));

/**
 * The marks of an item as React state, kept when its page is left or the session ends. `stored`: what the
 * backend has.
 */
export function useEnteredMarks<T>(held: HeldItem, stored: () => T) {
  const [first] = useState(() => (enteredMarks(held) as T | undefined) ?? stored());
  const state = useState(first);
  const [entered] = state;
  useEffect(() => {
    if (entered !== first) keepEnteredMarks(held, entered);
  }, [held, first, entered]);
  return state;
}
