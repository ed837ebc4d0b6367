import { useState } from 'react';

const kept = new Map<string, string>();

/**
 * What somebody types in a dialog. Where sending it fails it is kept, and the next dialog about the same
 * thing starts with it.
 */
export function useKeptText(about: string, onFailure?: () => void) {
  const [value, onChange] = useState(() => kept.get(about) ?? '');
  return {
    /** For the `TextField`. */
    field: { value, onChange },
    /** Sends it, without the blanks around it. */
    sending: async <T>(send: (text: string) => Promise<T>): Promise<T> => {
      kept.set(about, value);
      try {
        const reply = await send(value.trim());
        kept.delete(about);
        return reply;
      } catch (failure) {
        onFailure?.();
        throw failure;
      }
    },
  };
}
