import './dialog_work.css';
import { useState } from 'react';
import { currentSnack } from '../../../kit/layers/messenger';
import { Text } from '../../../kit/look/text';
import { errorMessage } from '../../../util/failure';

export interface DialogWork {
  busy: boolean;
  /** Why the last of it failed. */
  failure: string;
  /** Does it, unless something else is being done. */
  run(work: () => Promise<unknown>): Promise<void>;
}

/**
 * What a dialog does, one thing at a time, for one that says itself why it failed. Where it may be
 * closed meanwhile, what was sent runs to its end, and nobody hears of it any more.
 */
export function useDialogWork(): DialogWork {
  const [busy, setBusy] = useState(false);
  const [failure, setFailure] = useState('');
  const run = async (work: () => Promise<unknown>) => {
    if (busy) return;
    setBusy(true);
    // What was said of the try before is over.
    setFailure('');
    currentSnack.now = null;
    try {
      await work();
    } catch (reason) {
      setFailure(errorMessage(reason));
    }
    setBusy(false);
  };
  return { busy, failure, run };
}

/** At the foot of the dialog, however much of it is out of sight, until the next try. */
export const FailureLine = ({ of }: { of: DialogWork }) =>
  of.failure && (
    <div role="alert" className="dialog-failure">
      <Text size={13} color="error">
        {of.failure}
      </Text>
    </div>
  );
