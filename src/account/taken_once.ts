import { useState } from 'react';
import { isRefused } from '../util/sure_request';

/**
 * Sends what the backend takes only once, like a new password. After a lost reply `look` finds out whether
 * it has worked, and fails if not. A next try that is refused is looked into as well: perhaps the first
 * one had worked.
 */
export function useTakenOnce() {
  const [isUnsure, setUnsure] = useState(false);
  return async (send: () => Promise<unknown>, look: () => Promise<unknown>): Promise<void> => {
    try {
      await send();
    } catch (failure) {
      if (isRefused(failure) && !isUnsure) throw failure;
      setUnsure(true);
      await look().catch(() => {
        throw failure;
      });
    }
    setUnsure(false);
  };
}
