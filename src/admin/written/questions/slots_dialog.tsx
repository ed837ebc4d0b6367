/*
 * Asks for a number of questions and the marks of each, and adds them all in one request. The
 * typed text goes through slotsBody to the function from useManyQuestions, whose answer, the count
 * as text, is what the dialog closes with. Cancelling closes it without a value.
 */
import { useContext } from 'react';
import { TextField } from '../../../kit/fields/text_field';
import { useDraft } from '../../../kit/fields/use_draft';
import { Button } from '../../../kit/look/button';
import { Text } from '../../../kit/look/text';
import { LayerContext } from '../../../kit/page/page_context';
import { useDialogWork } from '../../shared/dialogs/dialog_work';
import { WorkDialog } from '../../shared/dialogs/work_dialog';
import type { WrittenSetup } from '../written_setup';
import { slotsBody } from './many_questions';
import { useManyQuestions } from './use_many_questions';

/** How many questions the paper has, and what each is worth. */
export function SlotsDialog({ setup }: { setup: WrittenSetup }) {
  const add = useManyQuestions(setup);
  const layer = useContext(LayerContext)!;
  const work = useDialogWork();
  // Both are kept as text until submitted. The count starts blank and has to be typed, while the
  // marks start at 10.
  const [typed, set] = useDraft(() => ({ count: '', marks: '10' }));
  // slotsBody runs inside the work, so an error it throws ends up there like a failed request, and
  // close is not reached.
  return (
    <WorkDialog
      title="প্রশ্নপত্রে কয়টি প্রশ্ন?"
      width={420}
      work={work}
      cancel="পরে করব"
      onSubmit={() => work.run(async () => layer.close(await add(slotsBody(typed))))}
      onCancel={() => layer.close()}
      action={
        <Button submit fit disabled={work.busy}>
          {work.busy ? 'হচ্ছে…' : 'ঠিক আছে'}
        </Button>
      }
    >
      <Text>প্রশ্নপত্র উঠে গেছে। শিক্ষক প্রতিটি প্রশ্নে আলাদা করে নম্বর দেবেন — তাই শুধু এই দুটো বলে দিন:</Text>
      <TextField
        label="কয়টি প্রশ্ন"
        value={typed.count}
        onChange={set('count')}
        inputMode="numeric"
        autoFocus
        data-key="count"
      />
      <TextField
        label="প্রতি প্রশ্নে নম্বর"
        value={typed.marks}
        onChange={set('marks')}
        inputMode="decimal"
        data-key="marks"
      />
      <Text note>প্রশ্নভেদে নম্বর আলাদা হলে পরে প্রতিটা প্রশ্নের পাশের পেনসিল চেপে বদলে নিন।</Text>
    </WorkDialog>
  );
}
