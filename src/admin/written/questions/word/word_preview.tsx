/*
 * Shows the drafts of a Word file in a dialog where they can be merged, removed and given marks
 * before they are sent. All changing state lives in the WordRun: the dialog reads it through
 * useValue, and buttons and fields call the run's methods, which change what is shown next. The
 * warnings come from the file as it was read and don't follow later changes. Saving closes the
 * dialog only when the run reports success.
 */
import './word_preview.css';
import { Merge, X } from 'lucide-react';
import { useContext } from 'react';
import { TextField } from '../../../../kit/fields/text_field';
import { Button, IconButton } from '../../../../kit/look/button';
import { Box, Column, Divider, Row } from '../../../../kit/look/layout';
import { ProgressBar } from '../../../../kit/look/progress_bar';
import { Text } from '../../../../kit/look/text';
import { useValue } from '../../../../kit/look/use_value';
import { LayerContext } from '../../../../kit/page/page_context';
import { useLeave, useUnsaved } from '../../../../kit/page/unsaved';
import { WorkDialog } from '../../../shared/dialogs/work_dialog';
import { NoteBox } from '../../../shared/note_box';
import { notesOn, type WordQuestions } from './read_word';
import type { WordRow } from './word_rows';
import type { WordRun } from './word_run';

const LEAVE = {
  title: 'বাকি প্রশ্নগুলো যোগ না করেই বন্ধ করবেন?',
  text: 'এখানে যা জুড়েছেন, বাদ দিয়েছেন বা নম্বর বসিয়েছেন তা হারিয়ে যাবে।',
  yes: 'বন্ধ করুন',
  no: 'প্রশ্নে ফিরুন',
};

/** The questions that were found in a Word file, to be corrected before they are added. */
export function WordPreview(props: { run: WordRun; name: string; found: WordQuestions }) {
  const { run, name, found } = props;
  // The dialog must be drawn inside a layer: without one, closing it would throw.
  const layer = useContext(LayerContext)!;
  const { rows, usual, isMended, sending, added, error } = useValue(run.state);
  // With no rows left there is nothing to lose, so the question is not asked then, even after
  // changes.
  useUnsaved(isMended && rows.length > 0, LEAVE);
  const leave = useLeave();
  // While questions are being sent, the fields and the buttons for rows are locked, so that the
  // rows don't change under the run.
  const isBusy = sending !== null;
  const notes = notesOn(found);
  // When the run reports false, the dialog stays open with the error and the rows that are still
  // to go. Submitting again then goes on with those: after two of four were added, the other two
  // remain.
  const save = async () => {
    if (await run.save()) layer.close();
  };
  // The title and the submit button count the rows that are left, not the drafts that were found.
  // After some questions were added, the cancel button is named for closing, since leaving doesn't
  // take those back. Rows are keyed by their own key, so a field stays with its question when one
  // above it is removed.
  return (
    <WorkDialog
      title={`Word ফাইল থেকে ${rows.length} টি প্রশ্ন`}
      width={560}
      work={{ busy: isBusy, failure: error, run: save }}
      cancel={added > 0 ? 'বন্ধ করুন' : undefined}
      onSubmit={save}
      onCancel={() => leave(() => layer.close())}
      action={
        <Button submit fit disabled={isBusy || rows.length === 0}>
          {isBusy ? 'যোগ হচ্ছে…' : `${rows.length} টি প্রশ্ন যোগ করুন`}
        </Button>
      }
    >
      <Text note lines={1}>
        {name}
      </Text>
      {notes.length > 0 && <NoteBox>{notes.join('\n')}</NoteBox>}
      <Text note>
        যোগ করার আগে মিলিয়ে নিন। ভুল জায়গায় ভাগ হলে <Merge size={15} className="word-sign" /> চেপে আগের
        প্রশ্নের সাথে জুড়ে দিন; বাড়তি লাইন <X size={15} className="word-sign" /> চেপে বাদ দিন।
      </Text>
      <TextField
        label="যে প্রশ্নে নম্বর লেখা নেই, তার নম্বর"
        value={usual}
        onChange={run.setUsual}
        inputMode="decimal"
        disabled={isBusy}
      />
      <Column>
        {rows.map((row, index) => (
          <Column key={row.key}>
            {index > 0 && <Divider />}
            <Question run={run} row={row} index={index} disabled={isBusy} />
          </Column>
        ))}
      </Column>
      {sending && (
        <div className="word-progress">
          <ProgressBar value={sending.done / sending.total} label="প্রশ্ন যোগ হচ্ছে" />
          <Text note>{`${sending.done} / ${sending.total} যোগ হচ্ছে…`}</Text>
        </div>
      )}
    </WorkDialog>
  );
}

/**
 * One row with its marks and its buttons. The number shown is the place in the list and shifts
 * after a merge or a removal, while changes go to the run by key, which stays the same. The first
 * row has no merge button, as nothing stands above it. An empty marks field is allowed: the usual
 * marks count for it.
 */
function Question(props: { run: WordRun; row: WordRow; index: number; disabled: boolean }) {
  const { run, row, index, disabled } = props;
  const { key, text, marks } = row;
  return (
    <Column gap={12} padding={[12, 0]}>
      <Text size={14.5} lines={6}>{`${index + 1}. ${text}`}</Text>
      <Row gap={4}>
        <Box width={96}>
          <TextField
            small
            label="নম্বর"
            value={marks}
            onChange={(typed) => run.setMarks(key, typed)}
            inputMode="decimal"
            textStyle={{ textAlign: 'center' }}
            disabled={disabled}
          />
        </Box>
        <Box grow />
        {index > 0 && (
          <IconButton
            icon={<Merge size={20} />}
            label="আগের প্রশ্নের সাথে জুড়ুন"
            onPress={() => run.mergeUp(key)}
            disabled={disabled}
          />
        )}
        <IconButton
          icon={<X size={20} />}
          label="বাদ দিন"
          onPress={() => run.remove(key)}
          disabled={disabled}
        />
      </Row>
    </Column>
  );
}
