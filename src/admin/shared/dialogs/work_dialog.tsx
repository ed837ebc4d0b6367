import type { ComponentProps, ReactNode } from 'react';
import { CancelButton } from '../../../kit/layers/cancel_button';
import { Dialog } from '../../../kit/layers/dialog';
import { Column } from '../../../kit/look/layout';
import { useDismissal } from '../../../kit/page/page_context';
import { type DialogWork, FailureLine } from './dialog_work';

/**
 * Fields with more than one thing to do, as looking somebody up and then adding them. While one of them
 * runs nothing closes the dialog, and why it failed stands there until the next try.
 */
export function WorkDialog(props: {
  title: string;
  width: number;
  work: DialogWork;
  /** The record form of the dialog, whose failure is shown with the others. */
  form?: ComponentProps<typeof FailureLine>['form'];
  onSubmit: () => Promise<void>;
  /** Enter in the last field sends them. */
  byEnter?: boolean;
  onCancel: () => void;
  /** The words of the button that closes it, if not "বাতিল". */
  cancel?: string;
  /** The button that sends the fields, if there is something to send. */
  action: ReactNode;
  children: ReactNode;
}) {
  const { work } = props;
  useDismissal({ allowed: !work.busy });
  return (
    <Dialog
      title={props.title}
      width={props.width}
      onSubmit={() => void props.onSubmit()}
      byEnter={props.byEnter}
      actions={
        <>
          <CancelButton busy={work.busy} label={props.cancel} onPress={props.onCancel} />
          {props.action}
        </>
      }
    >
      <Column gap={14} padding={[4, 0, 0, 0]}>
        {props.children}
        <FailureLine of={work} form={props.form} />
      </Column>
    </Dialog>
  );
}
