import './total_marks_row.css';
import { useState } from 'react';
import { TextField } from '../../../kit/fields/text_field';
import { Button } from '../../../kit/look/button';
import { Box, Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { useUnsaved } from '../../../kit/page/unsaved';
import { bn } from '../../../util/digits';
import { sumOfMarks } from '../../../util/exam_marks';
import { errorMessage } from '../../../util/failure';
import { asNum, asText, type RecordMap } from '../../../util/parse';
import { readDecimal } from '../../../util/typed_number';
import { isWholePaper, questionsIn, WHOLE_PAPER } from '../setup_record';
import type { WrittenSetup } from '../written_setup';

interface Props {
  setup: WrittenSetup;
  questions: readonly RecordMap[];
}

/** What a written exam is worth: the marks of its questions, or those of its whole paper, which can be set. */
export function TotalMarksRow({ setup, questions }: Props) {
  const [only] = questions;
  if (only && questions.length === 1 && isWholePaper(only)) {
    return <WholePaperMarks key={only.id} setup={setup} id={only.id} marks={asText(only.marks)} />;
  }
  const sum = sumOfMarks(questions.map(({ marks }) => asNum(marks)));
  return (
    <Text note data-key="written-total-sum">
      {sum > 0
        ? `মোট নম্বর (পূর্ণমান): ${bn(sum)} — প্রশ্নগুলোর নম্বর যোগ করে। কোনো প্রশ্নের নম্বর বদলালে মোটও বদলায়।`
        : 'মোট নম্বর (পূর্ণমান): ১০০ — প্রশ্নে নম্বর দেওয়া নেই, শিক্ষক পুরো খাতায় একটা মোট দেবেন।'}
    </Text>
  );
}

function WholePaperMarks({ setup, id, marks }: { setup: WrittenSetup; id: number; marks: string }) {
  const [typed, setTyped] = useState(marks);
  /** What is stored: as the record says, and once it was saved here. */
  const [stored, setStored] = useState({ told: marks, now: marks });
  const [error, setError] = useState('');
  const [isSaving, setSaving] = useState(false);
  if (marks !== stored.told) {
    setStored({ told: marks, now: marks });
    // Only another total takes the place of what somebody is typing, not the one that was saved here.
    if (marks !== stored.now) {
      setTyped(marks);
      setError('');
    }
  }
  useUnsaved(typed.trim() !== stored.now);

  const save = async () => {
    if (isSaving) return;
    const total = readDecimal(typed, null);
    if (total === null || total <= 0 || total > 200) {
      setError('মোট নম্বর ১ থেকে ২০০-এর মধ্যে সংখ্যায় লিখুন।');
      return;
    }
    setSaving(true);
    setError('');
    try {
      // Its words go along, and a colleague may have changed them.
      const stored = questionsIn(await setup.read()).find((one) => one.id === id);
      const prompt = stored?.prompt ?? WHOLE_PAPER;
      const send = () => setup.calls.adminWrittenUpdateQuestion(id, { prompt, marks: total });
      await setup.surely(`total ${total}`, send, (now) =>
        questionsIn(now).some((one) => one.id === id && asNum(one.marks) === total),
      );
      setTyped((now) => (now === typed ? String(total) : now));
      setStored(({ told }) => ({ told, now: String(total) }));
      setup.remark(`মোট নম্বর এখন ${total}।`);
    } catch (failure) {
      setError(errorMessage(failure));
    }
    setSaving(false);
  };

  return (
    <div className="written-total" data-key="written-total">
      <Column gap={10}>
        <Text weight={700}>মোট নম্বর (পূর্ণমান)</Text>
        <Row gap={10}>
          <Box grow>
            <TextField
              small
              value={typed}
              onChange={setTyped}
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
            disabled={isSaving}
            onPress={save}
            data-key="written-total-save"
          >
            {isSaving ? 'হচ্ছে…' : 'সংরক্ষণ'}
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
