/*
 * Holds the text of a single field and hands it to `close` on submit.
 */
import { useState } from 'react';
import { TextField } from '../../../kit/fields/text_field';
import { CancelButton } from '../../../kit/layers/cancel_button';
import { Dialog } from '../../../kit/layers/dialog';
import { Button } from '../../../kit/look/button';
import { dialogWidth } from '../../shared/dialogs/dialog_width';

/** Asks for the name of something new. Closes with nothing when it is cancelled. */
export function NameDialog({ title, close }: { title: string; close: (name?: string) => void }) {
  // Goes out as typed, neither trimmed nor checked. Submitting the untouched field gives
  // close(''), while a cancel gives undefined, so the caller has to tell the two apart.
  const [name, setName] = useState('');
  return (
    <Dialog
      title={title}
      width={dialogWidth()}
      onSubmit={() => close(name)}
      byEnter
      actions={
        <>
          <CancelButton onPress={() => close()} />
          <Button submit fit>
            যোগ করুন
          </Button>
        </>
      }
    >
      <TextField label="নাম" autoFocus value={name} onChange={setName} />
    </Dialog>
  );
}
