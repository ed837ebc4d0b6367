type Ask<T> = (records: IDBObjectStore) => IDBRequest<T>;

/**
 * Records that are on the disk as soon as a change resolves. A browser's ordinary settings follow up to
 * a minute late. Changes take effect in the order in which they were made. Each call fails where the
 * device has no room, or lets nobody keep anything.
 */
export function diskStore(database: string, name: string, options?: IDBObjectStoreParameters) {
  let opening: Promise<IDBDatabase> | undefined;
  const open = () =>
    new Promise<IDBDatabase>((resolve, reject) => {
      const request = indexedDB.open(database, 1);
      request.onupgradeneeded = () => request.result.createObjectStore(name, options);
      request.onsuccess = () => resolve(request.result);
      request.onerror = () => reject(request.error);
    });

  return async <T>(mode: IDBTransactionMode, ask: Ask<T>): Promise<T> => {
    opening ??= open();
    const store = await opening;
    return new Promise((resolve, reject) => {
      const change = store.transaction(name, mode, { durability: 'strict' });
      const request = ask(change.objectStore(name));
      change.oncomplete = () => resolve(request.result);
      change.onabort = () => reject(change.error);
      // It would wait for an answer that a page which is being closed no longer hears. What is only
      // read gets lost with it in old browsers.
      if (mode === 'readwrite') change.commit();
    });
  };
}
