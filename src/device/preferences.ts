/**
 * Small settings that survive a restart. Reading and writing is one synchronous step and never
 * fails: what cannot be read is absent, what cannot be written is dropped.
 */
export interface Preferences {
  text(key: string): string | null;
  setText(key: string, value: string): void;
  remove(key: string): void;
  keys(): string[];
}

const guarded = <T>(action: () => T, otherwise: T): T => {
  try {
    return action();
  } catch {
    return otherwise;
  }
};

/** In a browser each setting is a localStorage entry under exactly its own key. */
export const preferences: Preferences = {
  text: (key) => guarded(() => localStorage.getItem(key), null),
  setText: (key, value) => guarded(() => localStorage.setItem(key, value), undefined),
  remove: (key) => guarded(() => localStorage.removeItem(key), undefined),
  keys: () => guarded(() => Object.keys(localStorage), []),
};
