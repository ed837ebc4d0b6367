import type { ReactNode } from 'react';
import { Dialog } from '../../../kit/layers/dialog';
import { Button } from '../../../kit/look/button';
import { Column } from '../../../kit/look/layout';
import { type DialogWork, FailureLine } from './dialog_work';

/** Fields whose work must come to its end: meanwhile "বাতিল" is switched off, and a failure stays. */
export function WorkDialog(props: {
  title: string;
  width: number;
  work: DialogWork;
  onSubmit: () => Promise<void>;
  onCancel: () => void;
  /** The button that sends them, where there is something to send. */
  action: ReactNode;
  children: ReactNode;
}) {
  const { work } = props;
  return (
    <Dialog
      title={props.title}
      width={props.width}
      onSubmit={() => void props.onSubmit()}
      actions={
        <>
          <Button kind="text" color="muted" disabled={work.busy} onPress={props.onCancel}>
            বাতিল
          </Button>
          {props.action}
        </>
      }
    >
      <Column gap={14} padding={[4, 0, 0, 0]}>
        {props.children}
        <FailureLine of={work} />
      </Column>
    </Dialog>
  );
}
