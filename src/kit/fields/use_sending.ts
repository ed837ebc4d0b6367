import { useState } from 'react';
import { errorMessage } from '../../util/failure';
import { showSnack } from '../layers/messenger';

/**
 * For what a form sends: whether it is under way, and how to send it. Answers whether it went well;
 * if not, the person reads why.
 */
export function useSending(): [
  busy: boolean,
  send: (request: () => Promise<unknown>) => Promise<boolean>,
] {
  const [busy, setBusy] = useState(false);
  const send = async (request: () => Promise<unknown>) => {
    setBusy(true);
    const failure = await request().then(
      () => null,
      (reason) => ({ reason }),
    );
    setBusy(false);
    if (failure) showSnack(errorMessage(failure.reason));
    return !failure;
  };
  return [busy, send];
}
