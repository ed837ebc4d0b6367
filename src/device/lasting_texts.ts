/**
 * Texts that outlive a dead battery. A browser writes its ordinary settings to the disk up to a
 * minute late; this store writes at once, but can only be read with patience. Changes take effect
 * in the order in which they were made. Nothing fails: what can't be kept isn't there later.
 */
export const lastingTexts = {
  read: (key: string): Promise<string | null> =>
    within('readonly', (texts) => texts.get(key)).then((text) => text ?? null),
  /** All keys that begin so. */
  keys: (start: string): Promise<string[]> =>
    within('readonly', (texts) => texts.getAllKeys()).then((keys = []) =>
      keys.map(String).filter((key) => key.startsWith(start)),
    ),
  write: (key: string, text: string): void =>
    void within('readwrite', (texts) => texts.put(text, key)),
  remove: (key: string): void => void within('readwrite', (texts) => texts.delete(key)),
};

const TEXTS = 'texts';
let opening: Promise<IDBDatabase | null> | undefined;

function open(): Promise<IDBDatabase | null> {
  opening ??= new Promise<IDBDatabase>((resolve, reject) => {
    const request = indexedDB.open('lasting', 1);
    request.onupgradeneeded = () => request.result.createObjectStore(TEXTS);
    request.onsuccess = () => resolve(request.result);
    request.onerror = reject;
  }).catch(() => null);
  return opening;
}

async function within<T>(
  mode: IDBTransactionMode,
  ask: (texts: IDBObjectStore) => IDBRequest<T>,
): Promise<T | undefined> {
  const store = await open();
  return new Promise((resolve) => {
    try {
      const change = store?.transaction(TEXTS, mode, { durability: 'strict' });
      if (!change) return resolve(undefined);
      const request = ask(change.objectStore(TEXTS));
      change.oncomplete = () => resolve(request.result);
      change.onabort = () => resolve(undefined);
      // It would wait for an answer that a page which is being closed no longer hears. What is only
      // read gets lost with it in old browsers.
      if (mode === 'readwrite') change.commit();
    } catch {
      resolve(undefined);
    }
  });
}
