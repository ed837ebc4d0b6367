import { useSyncExternalStore } from 'react';
import type { Value } from '../../util/value';

/** The value now, and a new drawing whenever it changes. */
export function useValue<T>(value: Value<T>): T {
  // Not `() => value.now`: React's compiler would keep that one when it is another `value`'s turn.
  return useSyncExternalStore(value.watch, value.read);
}
