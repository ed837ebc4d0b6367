import { ReportsDeskApi } from '../../../api/desks/reports_calls';
import { Checkbox } from '../../../kit/fields/switch';
import { TextField } from '../../../kit/fields/text_field';
import { Text } from '../../../kit/look/text';
import type { RecordMap } from '../../../util/parse';
import { FormDialog } from '../../shared/dialogs/form_dialog';
import { useKept } from '../../shared/dialogs/kept_text';

export type Verdict = 'WAIVED' | 'UPHELD';

const WORDS = {
  WAIVED: {
    title: 'মাফ করবেন?',
    text: 'খাতাটি ফেরত আসবে এবং এই ঘটনাটি ব্লকের গণনা থেকে বাদ যাবে।',
  },
  UPHELD: {
    title: 'বহাল রাখবেন?',
    text: 'শাস্তি বহাল থাকবে; ঘটনাটি ব্লকের গণনায় থাকবে।',
  },
};

/** Asks for a note about a verdict, and gives it. Closes with true once that has worked. */
export function ReviewDialog({ event, verdict }: { event: RecordMap; verdict: Verdict }) {
  const { entry, enter, sending } = useKept(`violation-${event.id}-${verdict}`, {
    note: '',
    unblocks: false,
  });
  const { title, text } = WORDS[verdict];
  const send = async () => {
    await sending(({ note, unblocks }) =>
      ReportsDeskApi.adminReviewViolation(event.id, verdict, note.trim() || null, unblocks),
    );
    return true;
  };
  return (
    <FormDialog title={title} save="নিশ্চিত" onSave={send}>
      <Text>{text}</Text>
      <TextField
        label="নোট (শিক্ষার্থীকে কী বলা হলো)"
        lines={2}
        value={entry.note}
        onChange={(note) => enter({ ...entry, note })}
      />
      {verdict === 'WAIVED' && event.user_id != null && (
        <Checkbox
          label="আইডির ব্লকও তুলে দিন"
          on={entry.unblocks}
          onChange={(unblocks) => enter({ ...entry, unblocks })}
        />
      )}
    </FormDialog>
  );
}
