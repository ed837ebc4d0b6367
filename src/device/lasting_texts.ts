import { diskStore } from './disk_store';

const texts = diskStore('lasting', 'texts');
const dropped = () => {};

/**
 * Texts that outlive a dead battery. A browser writes its ordinary settings to the disk up to a
 * minute late; this store writes at once, but can only be read with patience. Changes take effect
 * in the order in which they were made. Nothing fails: what can't be kept isn't there later.
 */
export const lastingTexts = {
  read: (key: string): Promise<string | null> =>
    texts<string | undefined>('readonly', (kept) => kept.get(key)).then(
      (text) => text ?? null,
      () => null,
    ),
  /** All keys that begin with `start`. */
  keys: (start: string): Promise<string[]> =>
    texts('readonly', (kept) => kept.getAllKeys()).then(
      (keys) => keys.map(String).filter((key) => key.startsWith(start)),
      () => [],
    ),
  write: (key: string, text: string): void =>
    void texts('readwrite', (kept) => kept.put(text, key)).catch(dropped),
  remove: (key: string): void => void texts('readwrite', (kept) => kept.delete(key)).catch(dropped),
};
