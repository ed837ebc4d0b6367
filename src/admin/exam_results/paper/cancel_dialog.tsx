import { TextField } from '../../../kit/fields/text_field';
import { FormDialog } from '../../shared/dialogs/form_dialog';
import { useKeptText } from '../../shared/dialogs/kept_text';

interface Props {
  attemptId: number;
  /** Cancels the paper. Answers false where nothing was sent, as the paper has changed since it was shown. */
  onCancel: (reason: string) => Promise<boolean>;
}

/** Cancels a paper, also without a reason. Closes with whether that was done. */
export function CancelDialog({ attemptId, onCancel }: Props) {
  const reason = useKeptText(`cancelled-paper-${attemptId}`);
  return (
    <FormDialog title="খাতা বাতিলের কারণ" save="বাতিল করুন" onSave={() => reason.sending(onCancel)}>
      <TextField
        autoFocus
        aria-label="খাতা বাতিলের কারণ"
        hint="যেমন: পরীক্ষা চলাকালীন স্ক্রিনশট"
        {...reason.field}
      />
    </FormDialog>
  );
}
