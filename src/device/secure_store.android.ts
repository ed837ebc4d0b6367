import { registerPlugin } from '@capacitor/core';
import type { SecureStore } from './secure_store';

/**
 * The native side of @aparajita/capacitor-secure-storage. Its own JavaScript comes in a part that is
 * loaded on first use: that part waits for the client to start, and the client for its token.
 */
interface KeyStore {
  internalGetItem(item: { prefixedKey: string }): Promise<{ data: string | null }>;
  internalSetItem(item: { prefixedKey: string; data: string }): Promise<void>;
  internalRemoveItem(item: { prefixedKey: string }): Promise<unknown>;
}

const keyStore = registerPlugin<KeyStore>('SecureStorage');

let last: Promise<unknown> = Promise.resolve();

function inTurn<T>(operation: () => Promise<T>): Promise<T> {
  const done = last.then(operation);
  last = done.catch(() => {});
  return done;
}

async function read(prefixedKey: string): Promise<string | null> {
  try {
    return (await keyStore.internalGetItem({ prefixedKey })).data;
  } catch {
    // What the phone can't give back counts as never kept: the person signs in again.
    return null;
  }
}

async function write(prefixedKey: string, data: string): Promise<void> {
  try {
    await keyStore.internalSetItem({ prefixedKey, data });
  } catch {
    // A key that the phone has spoiled stays so until it is removed.
    await keyStore.internalRemoveItem({ prefixedKey });
    await keyStore.internalSetItem({ prefixedKey, data });
  }
}

export const secureStore: SecureStore = {
  read: (key) => inTurn(() => read(key)),
  write: (key, value) => inTurn(() => write(key, value)),
  // A phone has one client, so whatever is there is its own.
  delete: (key) =>
    inTurn(async () => void (await keyStore.internalRemoveItem({ prefixedKey: key }))),
};
