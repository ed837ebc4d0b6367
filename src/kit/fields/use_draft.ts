import { useState } from 'react';
import { isSameThing } from '../../util/same';

/**
 * What a form holds before it is sent, and how each of its fields changes its own part. The third is
 * for a form that stays open: it puts the start back, and given what was sent only where that still
 * stands, so that nothing goes that was typed meanwhile.
 */
export function useDraft<D extends object>(start: () => D) {
  const [draft, setDraft] = useState(start);
  const set =
    <K extends keyof D>(key: K) =>
    (value: D[K]) =>
      setDraft((now) => ({ ...now, [key]: value }));
  const reset = (sent?: Partial<D>) =>
    setDraft((now) => (sent ? emptied(now, start(), sent) : start()));
  return [draft, set, reset] as const;
}

/** The draft with its first value wherever it still holds what was sent. */
export function emptied<D extends object>(now: D, first: D, sent: Partial<D>): D {
  const done = (Object.keys(sent) as (keyof D)[]).filter((key) => isSameThing(now[key], sent[key]));
  return { ...now, ...Object.fromEntries(done.map((key) => [key, first[key]])) };
}
