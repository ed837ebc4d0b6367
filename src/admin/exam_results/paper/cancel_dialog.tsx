import { ExamResultsDeskApi } from '../../../api/desks/exam_results_calls';
import { TextField } from '../../../kit/fields/text_field';
import { FormDialog } from '../../shared/dialogs/form_dialog';
import { useKeptText } from '../../shared/dialogs/kept_text';

interface Props {
  examId: number;
  attemptId: number;
}

/** Cancels a paper, also without a reason. Closes with true once that has worked. */
export function CancelDialog({ examId, attemptId }: Props) {
  const reason = useKeptText(`cancelled-paper-${attemptId}`);
  const send = async () => {
    await reason.sending((text) =>
      ExamResultsDeskApi.adminCancelAttempt(examId, attemptId, true, text),
    );
    return true;
  };
  return (
    <FormDialog title="খাতা বাতিলের কারণ" save="বাতিল করুন" onSave={send}>
      <TextField
        autoFocus
        aria-label="খাতা বাতিলের কারণ"
        hint="যেমন: পরীক্ষা চলাকালীন স্ক্রিনশট"
        {...reason.field}
      />
    </FormDialog>
  );
}
