/*
 * Shows what a written exam is worth. With ordinary questions that is a sum to read; with a single
 * question for the whole paper it is a small form, whose number is saved as that question's marks.
 * The form checks the number, sends it with the newest prompt, and then either remarks on the new
 * total or shows the error below the field.
 */
import './total_marks_row.css';
import { useState } from 'react';
import { TextField } from '../../../kit/fields/text_field';
import { useLoadedForm } from '../../../kit/fields/use_record_form';
import { Button } from '../../../kit/look/button';
import { Box, Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import type { Load } from '../../../kit/page/load';
import { useUnsaved } from '../../../kit/page/unsaved';
import { bn } from '../../../util/digits';
import { sumOfMarks } from '../../../util/exam_marks';
import { errorMessage, Refusal } from '../../../util/failure';
import { asNum, asText, type JsonMap, type RecordMap } from '../../../util/parse';
import { readDecimal } from '../../../util/typed_number';
import { isWholePaper, questionsIn } from '../setup_record';
import type { WrittenSetup } from '../written_setup';

interface Props {
  setup: WrittenSetup;
  load: Load<JsonMap>;
  questions: readonly RecordMap[];
}

/**
 * The total marks of a written exam: the sum of its questions or, where one question stands for the whole
 * paper, a number that can be set.
 */
export function TotalMarksRow({ setup, load, questions }: Props) {
  const [only] = questions;
  // A whole-paper question next to any other one is summed like the rest.
  if (only && questions.length === 1 && isWholePaper(only)) {
    // The key ties the form to the question: another id starts a new form with no leftover draft
    // or error.
    return <WholePaperMarks key={only.id} setup={setup} load={load} id={only.id} />;
  }
  // A sum of 0 means that no question has marks, and then the line names 100 as the total.
  const sum = sumOfMarks(questions.map(({ marks }) => asNum(marks)));
  return (
    <Text note data-key="written-total-sum">
      {sum > 0
        ? `মোট নম্বর (পূর্ণমান): ${bn(sum)} — প্রশ্নগুলোর নম্বর যোগ করে। কোনো প্রশ্নের নম্বর বদলালে মোটও বদলায়।`
        : 'মোট নম্বর (পূর্ণমান): ১০০ — প্রশ্নে নম্বর দেওয়া নেই, শিক্ষক পুরো খাতায় একটা মোট দেবেন।'}
    </Text>
  );
}

/**
 * Blank reads as null and is refused like 0, for a total has to be a number; 200 itself still
 * passes.
 */
function totalIn(typed: string): number {
  const total = readDecimal(typed, null);
  if (total !== null && total > 0 && total <= 200) return total;
  throw new Refusal('মোট নম্বর ১ থেকে ২০০-এর মধ্যে সংখ্যায় লিখুন।');
}

function WholePaperMarks(props: { setup: WrittenSetup; load: Load<JsonMap>; id: number }) {
  const { setup, load, id } = props;
  // Looks the question up by id in whichever record it is given. Without a record, or once the
  // question is gone, it finds none, and the callers read on with ?.
  const questionIn = (record: JsonMap = {}) => questionsIn(record).find((one) => one.id === id);
  const form = useLoadedForm(load, {
    read: setup.read,
    draftOf: (record) => ({ marks: asText(questionIn(record)?.marks) }),
    check: ({ marks }) => totalIn(marks),
  });
  const [error, setError] = useState('');
  useUnsaved(form.isChanged);

  const save = async () => {
    // Enter in the field calls save as well, and only the button is disabled meanwhile, so a
    // second save has to be stopped here.
    if (form.isSaving) return;
    // An old error must not stay beside a new attempt.
    setError('');
    try {
      setup.remark(`মোট নম্বর এখন ${await form.save(send)}।`);
    } catch (failure) {
      setError(errorMessage(failure));
    }
  };
  // Runs within form.save and returns the total it sent, which save puts into its remark.
  const send = async ({ marks }: typeof form.draft, newest?: JsonMap) => {
    const total = totalIn(marks);
    // The request needs the question's text too, and a colleague may have changed that.
    const prompt = questionIn(newest)?.prompt;
    // The last function judges by the record whether the change stands: for 80, the question's
    // marks must be 80.
    await setup.surely(
      `total ${total}`,
      () => setup.calls.adminWrittenUpdateQuestion(id, { prompt, marks: total }),
      (now) => asNum(questionIn(now)?.marks) === total,
    );
    return total;
  };

  return (
    <div className="written-total" data-key="written-total">
      <Column gap={10}>
        <Text weight={700}>মোট নম্বর (পূর্ণমান)</Text>
        <Row gap={10}>
          <Box grow>
            <TextField
              small
              value={form.draft.marks}
              onChange={form.set('marks')}
              inputMode="decimal"
              enterKeyHint="done"
              onSubmit={save}
              trailing="নম্বর"
              aria-label="মোট নম্বর (পূর্ণমান)"
              data-key="written-total-field"
            />
          </Box>
          <Button
            fit
            small
            busy={false}
            disabled={form.isSaving}
            onPress={save}
            data-key="written-total-save"
          >
            {form.isSaving ? 'হচ্ছে…' : 'সংরক্ষণ'}
          </Button>
        </Row>
        {error ? (
          <Text size={13} color="error">
            {error}
          </Text>
        ) : (
          <Text note>শিক্ষার্থী এই পূর্ণমানেই নম্বর পাবে; শিক্ষক পুরো খাতায় একটা মোট দেবেন।</Text>
        )}
      </Column>
    </div>
  );
}
