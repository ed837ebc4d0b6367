import { useState } from 'react';

/**
 * For a row with several buttons: while one of them works, the others are disabled. The returned function
 * gives a button its props; it takes a name for the button and what the button does.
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
