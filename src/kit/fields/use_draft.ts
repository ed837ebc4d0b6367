import { useState } from 'react';

/** What a form holds before it is sent, and how each of its fields changes its own part. */
export function useDraft<D extends object>(start: () => D) {
  const [draft, setDraft] = useState(start);
  const set =
    <K extends keyof D>(key: K) =>
    (value: D[K]) =>
      setDraft((now) => ({ ...now, [key]: value }));
  return [draft, set] as const;
}
