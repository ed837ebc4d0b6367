import { type ComponentProps, type ReactNode, useContext } from 'react';
import { CancelButton } from '../../../kit/layers/cancel_button';
import { Dialog } from '../../../kit/layers/dialog';
import { Column } from '../../../kit/look/layout';
import { LayerContext } from '../../../kit/page/page_context';
import { RecordFailure } from '../record_failure';
import { SaveButton } from '../save_button';
import { dialogWidth } from './dialog_width';

/**
 * Fields in a dialog of the console, with "বাতিল" and the button that saves them. While they are being
 * saved nothing closes it; saved, it closes with what `onSave` answers. A `Refusal` keeps it open with
 * all that was typed, as any failure does.
 */
export function FormDialog(props: {
  title: string;
  /** The record form of the dialog: why its record could not be read is shown above the fields. */
  of?: ComponentProps<typeof RecordFailure>['of'];
  onSave: () => Promise<unknown>;
  save?: string;
  /** Disables the button that saves, while the record that is changed has not been read. */
  disabled?: boolean;
  /** The button's words while it is being sent. */
  meanwhile?: string;
  /** The words of the other button, if not "বাতিল". */
  cancel?: string;
  width?: number;
  /**
   * A tap beside it closes it also while it is being saved, as where a large file is on its way.
   * `onSave` then runs to its end, and whoever opened the dialog tells how it went.
   */
  leavable?: boolean;
  children: ReactNode;
}) {
  const layer = useContext(LayerContext)!;
  const { save = 'সেভ' } = props;
  const send = async () => {
    try {
      layer.close(await props.onSave());
    } catch (failure) {
      if (layer.shown) throw failure;
    }
  };
  return (
    <Dialog
      title={props.title}
      width={dialogWidth(props.width)}
      onSubmit={send}
      leavable={props.leavable}
      actions={
        <>
          <CancelButton label={props.cancel} onPress={() => layer.close()} />
          <SaveButton fit disabled={props.disabled} meanwhile={props.meanwhile ?? save}>
            {save}
          </SaveButton>
        </>
      }
    >
      <Column gap={14}>
        {props.of && <RecordFailure of={props.of} />}
        {props.children}
      </Column>
    </Dialog>
  );
}
