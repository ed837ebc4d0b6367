/*
 * Asks for an optional note and sends it together with the mark that the error is solved.
 */
import { ErrorLogsDeskApi } from '../../api/desks/error_logs_calls';
import { TextField } from '../../kit/fields/text_field';
import { FormDialog } from '../shared/dialogs/form_dialog';
import { useKeptText } from '../shared/dialogs/kept_text';

/** Marks an error as solved, with a note that tells the other administrators how. */
export function ResolveDialog({ id }: { id: number }) {
  // The id is part of the name, so that notes begun for two errors don't go by the same one.
  const note = useKeptText(`error-note-${id}`);
  // An empty note is sent as null.
  const send = () =>
    note.sending((text) => ErrorLogsDeskApi.adminResolveError(id, true, text || null));
  return (
    <FormDialog title="সমাধান হয়েছে" save="সমাধান-চিহ্ন দিন" onSave={send}>
      <TextField
        aria-label="কী করা হলো? (ঐচ্ছিক)"
        hint="কী করা হলো? (ঐচ্ছিক) — যেমন: exam_clock.ts ঠিক হয়েছে, ৪২ নম্বর বিল্ডে গেছে"
        lines={3}
        limit={500}
        autoFocus
        {...note.field}
      />
    </FormDialog>
  );
}
