import { preferences } from './preferences';

/** The phone's own store writes to the disk at once, so these texts need no other. */
export const lastingTexts = {
  read: async (key: string): Promise<string | null> => preferences.text(key),
  write: preferences.setText,
  remove: preferences.remove,
};
