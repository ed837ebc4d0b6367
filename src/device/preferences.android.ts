import { Preferences as PhoneStore } from '@capacitor/preferences';
import type { Preferences } from './preferences';

/** What the phone's store holds, or will hold soon. */
const texts = new Map<string, string>();

async function load(): Promise<void> {
  const { keys } = await PhoneStore.keys();
  const read = async (key: string) => {
    const { value } = await PhoneStore.get({ key });
    if (value !== null) texts.set(key, value);
  };
  await Promise.all(keys.map(read));
}

// Whoever imports this file waits until it is done.
await load().catch(() => {});

/** The phone's store follows in the order of the changes. */
export const preferences: Preferences = {
  text: (key) => texts.get(key) ?? null,
  setText: (key, value) => {
    if (texts.get(key) === value) return;
    texts.set(key, value);
    PhoneStore.set({ key, value }).catch(() => {});
  },
  remove: (key) => {
    if (texts.delete(key)) PhoneStore.remove({ key }).catch(() => {});
  },
  keys: () => [...texts.keys()],
};
