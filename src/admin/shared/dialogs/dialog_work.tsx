import './dialog_work.css';
import { useEffect, useRef, useState } from 'react';
import { leadToRefused } from '../../../kit/fields/refused_field';
import { currentSnack } from '../../../kit/layers/messenger';
import { Text } from '../../../kit/look/text';
import { errorMessage } from '../../../util/failure';
import { PartFailure } from '../part_failure';

export interface DialogWork {
  busy: boolean;
  /** Why the last work failed, in words. */
  failure: string;
  /** The failure itself, which may name a field. */
  reason?: unknown;
  /** Runs the work, unless other work is still running. */
  run(work: () => Promise<unknown>): Promise<void>;
}

/**
 * The work of a dialog, one thing at a time. The dialog shows itself why it failed. If it can be closed
 * meanwhile, the work runs to its end, and a failure is shown nowhere.
 */
export function useDialogWork(): DialogWork {
  const [busy, setBusy] = useState(false);
  const [reason, setReason] = useState<unknown>(null);
  const run = async (work: () => Promise<unknown>) => {
    if (busy) return;
    setBusy(true);
    // Removes the failure of the last try.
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
  /** The record form of the dialog: why its record could not be read is shown here too, with another try. */
  form?: { failure: unknown; reload: () => Promise<void>; form: { unread: unknown } };
}

/** Shows a failure at the foot of the dialog until the next try, however far the dialog is scrolled. */
export function FailureLine({ of: { failure, reason }, form }: FailureProps) {
  const line = useRef<HTMLDivElement>(null);
  useEffect(() => leadToRefused(reason, line.current?.closest('form')), [reason]);
  const isOfRecord = !failure || (form !== undefined && reason === form.form.unread);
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
