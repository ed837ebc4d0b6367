import { useState } from 'react';

/**
 * For a row with several buttons: while one of them works, the others rest. Each gets its props from the
 * function that this gives, called with a name of its own and what it does. Where that ends with the new
 * list, nobody acts on the old one.
 */
export function useAlone() {
  const [running, setRunning] = useState<string | null>(null);
  return (name: string, work: () => Promise<unknown>) => ({
    disabled: running !== null && running !== name,
    onPress: async () => {
      setRunning(name);
      await work().finally(() => setRunning(null));
    },
  });
}
