/*
 * Asks for confirmation and an optional reason before a block, and sends nothing itself. The two
 * ways out differ in what `close` receives: cancelling passes nothing, while submitting passes the
 * trimmed text, so a blank field gives an empty string. The caller has to tell `undefined` from ''
 * to know whether the block was confirmed.
 */
import { useState } from 'react';
import { TextField } from '../../kit/fields/text_field';
import { Dialog } from '../../kit/layers/dialog';
import { Button } from '../../kit/look/button';
import { Column } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';

/** Asks before a teacher is blocked, and closes with the reason, which may be empty. */
export function BlockTeacherDialog(props: { name: string; close: (reason?: string) => void }) {
  // Kept exactly as typed and trimmed only on submit; trimming at each change would swallow the
  // space between two words.
  const [reason, setReason] = useState('');
  return (
    <Dialog
      title={`${props.name} — খাতা দেখা বন্ধ করবেন?`}
      onSubmit={() => props.close(reason.trim())}
      actions={
        <>
          <Button kind="text" color="muted" onPress={() => props.close()}>
            বাতিল
          </Button>
          <Button kind="danger" submit fit>
            ব্লক করুন
          </Button>
        </>
      }
    >
      <Column gap={14}>
        <Text>
          ব্লক করলে তিনি আর খাতা দেখার পাতা খুলতে পারবেন না, নতুন খাতাও পাবেন না — বাকি শিক্ষকেরা আগের মতোই সব খাতা
          দেখতে পারবেন। অ্যাকাউন্ট আর কোর্সের তালিকা থাকবে; ব্লক তুললে আগের মতো সব ফিরে আসবে।
        </Text>
        <TextField label="কারণ (ঐচ্ছিক)" value={reason} onChange={setReason} />
      </Column>
    </Dialog>
  );
}
