import './dialog_work.css';
import { useEffect, useRef, useState } from 'react';
import { leadToRefused } from '../../../kit/fields/refused_field';
import { currentSnack } from '../../../kit/layers/messenger';
import { Text } from '../../../kit/look/text';
import { errorMessage } from '../../../util/failure';
import { PartFailure } from '../part_failure';

export interface DialogWork {
  busy: boolean;
  /** Why the last of it failed. */
  failure: string;
  /** What it failed with, which may name a field. */
  reason?: unknown;
  /** Does it, unless something else is being done. */
  run(work: () => Promise<unknown>): Promise<void>;
}

/**
 * What a dialog does, one thing at a time, for one that says itself why it failed. Where it may be
 * closed meanwhile, what was sent runs to its end, and nobody hears of it any more.
 */
export function useDialogWork(): DialogWork {
  const [busy, setBusy] = useState(false);
  const [reason, setReason] = useState<unknown>(null);
  const run = async (work: () => Promise<unknown>) => {
    if (busy) return;
    setBusy(true);
    // What was said of the try before is over.
    setReason(null);
    currentSnack.now = null;
    try {
      await work();
    } catch (failure) {
      setReason(failure);
    }
    setBusy(false);
  };
  return { busy, failure: reason ? errorMessage(reason) : '', reason, run };
}

interface FailureProps {
  of: DialogWork;
  /** Whose record the fields show: where it can't be read that is told here, with another try. */
  form?: { failure: unknown; reload: () => Promise<void>; form: { unread: unknown } };
}

/** At the foot of the dialog, however much of it is out of sight, until the next try. */
export function FailureLine({ of: { failure, reason }, form }: FailureProps) {
  const line = useRef<HTMLDivElement>(null);
  useEffect(() => leadToRefused(reason, line.current?.closest('form')), [reason]);
  const isOfRecord = !reason || reason === form?.form.unread;
  if (form?.failure && isOfRecord) {
    const { failure, reload } = form;
    return (
      <div role="alert" className="dialog-failure">
        <PartFailure of={{ state: { is: 'failed', failure }, reload }} />
      </div>
    );
  }
  return (
    !isOfRecord && (
      <div ref={line} role="alert" className="dialog-failure">
        <Text size={13} color="error">
          {failure}
        </Text>
      </div>
    )
  );
}
