import { useSyncExternalStore } from 'react';
import type { Value } from '../../util/value';

/** The value now, and a new drawing whenever it changes. */
export function useValue<T>(value: Value<T>): T {
  // A function made here would be kept by React's compiler while another value is equal.
  return useSyncExternalStore(value.watch, value.read);
}
