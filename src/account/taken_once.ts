import { useState } from 'react';
import { isRefused } from '../util/sure_request';

/**
 * Sends what the backend takes only once, as a new password. Where the answer is lost, `look` fails unless
 * it has worked; the backend's no to the next try may also mean that.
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
