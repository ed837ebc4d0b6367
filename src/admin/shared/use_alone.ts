import { useState } from 'react';

type Work = () => Promise<unknown>;

/**
 * For a row with several buttons: `alone(work)` is what one of them does, and while it does so the row is
 * busy and the others rest. Where the work ends with the new list, nobody acts on the old one.
 */
export function useAlone(): [isBusy: boolean, alone: (work: Work) => () => Promise<void>] {
  const [isBusy, setBusy] = useState(false);
  const alone = (work: Work) => async () => {
    setBusy(true);
    await work().finally(() => setBusy(false));
  };
  return [isBusy, alone];
}
