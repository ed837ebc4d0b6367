import { SecureStorage } from '@aparajita/capacitor-secure-storage';
import type { SecureStore } from './secure_store';

let last: Promise<unknown> = Promise.resolve();

function inTurn<T>(operation: () => Promise<T>): Promise<T> {
  const done = last.then(operation);
  last = done.catch(() => {});
  return done;
}

/** The phone's key store. What it can't give back counts as never kept: the person signs in again. */
export const secureStore: SecureStore = {
  read: (key) => inTurn(() => SecureStorage.getItem(key).catch(() => null)),
  write: (key, value) =>
    inTurn(() =>
      SecureStorage.setItem(key, value).catch(async () => {
        // A key that the phone has spoiled stays so until it is removed.
        await SecureStorage.removeItem(key);
        await SecureStorage.setItem(key, value);
      }),
    ),
  delete: (key) => inTurn(() => SecureStorage.removeItem(key)),
};
