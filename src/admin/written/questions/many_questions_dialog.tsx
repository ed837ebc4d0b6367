/*
 * Asks for many questions in one dialog, either as lines of text or as a bare count, with marks
 * and pages that hold for all of them. All fields are kept as typed text in one draft. Submitting
 * turns the draft into a request with `manyBody`, adds the questions and closes the dialog with
 * the result; cancelling closes it without one.
 */
import { useContext } from 'react';
import { TextField } from '../../../kit/fields/text_field';
import { useDraft } from '../../../kit/fields/use_draft';
import { Button } from '../../../kit/look/button';
import { Text } from '../../../kit/look/text';
import { LayerContext } from '../../../kit/page/page_context';
import { useUnsaved } from '../../../kit/page/unsaved';
import { useDialogWork } from '../../shared/dialogs/dialog_work';
import { WorkDialog } from '../../shared/dialogs/work_dialog';
import type { WrittenSetup } from '../written_setup';
import { manyBody, NO_QUESTIONS } from './many_questions';
import { NumberCell, NumberCells } from './number_cell';
import { useManyQuestions } from './use_many_questions';

/**
 * Adds many questions at once, one a line. For an uploaded paper their number is enough, and is asked for
 * first.
 */
export function ManyQuestionsDialog(props: { setup: WrittenSetup; hasPaper: boolean }) {
  const add = useManyQuestions(props.setup);
  // The dialog closes itself through its layer, so it must be drawn inside one.
  const layer = useContext(LayerContext)!;
  const work = useDialogWork();
  const [typed, set] = useDraft(() => NO_QUESTIONS);
  // Only the lines are guarded. A count, marks or pages typed alone are dropped without a
  // question.
  useUnsaved(typed.lines.trim() !== '', {
    title: 'প্রশ্নগুলো যোগ না করেই বন্ধ করবেন?',
    text: 'যা লিখেছেন তা হারিয়ে যাবে।',
    yes: 'বন্ধ করুন',
    no: 'লেখায় ফিরুন',
  });
  // Both fields can be filled in. `manyBody` then sends the lines and leaves the count out. The
  // keys are needed because the two are built as a list.
  const ways = [
    <TextField
      key="lines"
      label="প্রশ্নগুলো — এক লাইনে একটা"
      helper="শেষে [১০] লিখলে সেটাই ঐ প্রশ্নের নম্বর। শুরুর ১। ২। নিজে থেকেই বাদ যাবে।"
      value={typed.lines}
      onChange={set('lines')}
      lines={[3, 7]}
    />,
    <TextField
      key="count"
      label="কয়টি প্রশ্ন"
      helper="প্রশ্নপত্র ছবি/PDF-এ দেওয়া থাকলে শুধু এটুকুই যথেষ্ট — প্রতিটি প্রশ্নের জন্য একটা করে নম্বরের ঘর তৈরি হবে"
      value={typed.count}
      onChange={set('count')}
      inputMode="numeric"
    />,
  ];
  // `toReversed` gives a new list, so with a paper the count comes first and the lines second.
  const [first, second] = props.hasPaper ? ways.toReversed() : ways;
  // On submit, `manyBody` is called inside `work.run`, so its refusal of an empty form is handled
  // like a failed request. `layer.close` is then not reached, and the dialog stays open with what
  // was typed.
  return (
    <WorkDialog
      title="একসাথে প্রশ্ন যোগ"
      width={520}
      work={work}
      onSubmit={() => work.run(async () => layer.close(await add(manyBody(typed))))}
      onCancel={() => layer.close()}
      action={
        <Button submit fit disabled={work.busy}>
          {work.busy ? 'হচ্ছে…' : 'যোগ করুন'}
        </Button>
      }
    >
      {first}
      <Text note align="center">
        — অথবা —
      </Text>
      {second}
      <NumberCells>
        <NumberCell
          decimal
          minWidth={200}
          label="প্রতি প্রশ্নে নম্বর (ঐচ্ছিক)"
          value={typed.marks}
          onChange={set('marks')}
        />
        <NumberCell label="সর্বোচ্চ পাতা" value={typed.maxPages} onChange={set('maxPages')} />
      </NumberCells>
    </WorkDialog>
  );
}
