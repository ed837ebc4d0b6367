import { useSyncExternalStore } from 'react';
import type { Value } from '../util/value';

/** The value now, and a new drawing whenever it changes. */
export function useValue<T>(value: Value<T>): T {
  return useSyncExternalStore(value.watch, () => value.now);
}
