import { preferences } from './preferences';

/** The phone's own store writes to the disk at once, so these texts need no other. */
export const lastingTexts = {
  read: async (key: string): Promise<string | null> => preferences.text(key),
  keys: async (start: string): Promise<string[]> =>
    preferences.keys().filter((key) => key.startsWith(start)),
  write: preferences.setText,
  remove: preferences.remove,
};
