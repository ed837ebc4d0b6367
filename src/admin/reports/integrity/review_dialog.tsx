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

interface Props {
  event: RecordMap;
  verdict: Verdict;
  /** Sends the verdict if the event is still as its card shows it, and answers whether it was sent. */
  decide: (send: () => Promise<unknown>) => Promise<boolean>;
}

/** Asks for a note about a verdict, and gives it. Closes with whether that was done. */
export function ReviewDialog({ event, verdict, decide }: Props) {
  const { entry, enter, sending } = useKept(`violation-${event.id}-${verdict}`, {
    note: '',
    unblocks: false,
  });
  const { title, text } = WORDS[verdict];
  const send = () =>
    sending(({ note, unblocks }) =>
      decide(() =>
        ReportsDeskApi.adminReviewViolation(event.id, verdict, note.trim() || null, unblocks),
      ),
    );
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
