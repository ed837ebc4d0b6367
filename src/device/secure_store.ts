/**
 * Where secrets are kept. Operations take effect in the order in which they were issued, awaited or
 * not; a failure reaches the caller.
 */
export interface SecureStore {
  read(key: string): Promise<string | null>;
  write(key: string, value: string): Promise<void>;
  /** Deletes the caller's own value: one that another tab has kept there since stays. */
  delete(key: string, own: string): Promise<void>;
}

/** A browser has no key store of its own: localStorage is the best there is. */
export const secureStore: SecureStore = {
  read: async (key) => localStorage.getItem(`secure:${key}`),
  write: async (key, value) => localStorage.setItem(`secure:${key}`, value),
  delete: async (key, own) => {
    if (localStorage.getItem(`secure:${key}`) === own) localStorage.removeItem(`secure:${key}`);
  },
};
