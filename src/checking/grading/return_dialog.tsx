import { useState } from 'react';
import { TextField } from '../../kit/fields/text_field';
import { CancelButton } from '../../kit/layers/cancel_button';
import { Dialog } from '../../kit/layers/dialog';
import { Button } from '../../kit/look/button';
import { Column } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';

interface Props {
  /** The dialog stays, with the reason in it, until this has gone well. */
  send: (reason: string) => Promise<void>;
  onDone: () => void;
}

/** Asks why a script goes back to its student, who reads the answer. */
export function ReturnDialog({ send, onDone }: Props) {
  const [reason, setReason] = useState('ছবি ঝাপসা — পড়া যাচ্ছে না।');
  const submit = async () => {
    if (reason.trim()) await send(reason.trim());
    onDone();
  };
  return (
    <Dialog
      title="খাতা ফেরত পাঠাবেন?"
      onSubmit={submit}
      actions={
        <>
          <CancelButton onPress={onDone} />
          <Button fit submit>
            ফেরত পাঠান
          </Button>
        </>
      }
    >
      <Column gap={12}>
        <Text size={13}>
          শিক্ষার্থী আবার ছবি দিতে পারবেন (ছবি তোলার সময় শেষ না হলে)। কারণটা তিনি দেখতে পাবেন।
        </Text>
        <TextField value={reason} onChange={setReason} lines={[1, 3]} aria-label="কারণ" />
      </Column>
    </Dialog>
  );
}
