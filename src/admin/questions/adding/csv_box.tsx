/*
 * Takes CSV text with many questions and uploads it to the bank, and into an exam if one is
 * chosen. The text, the difficulty and the last reply live in useCsvUpload; this component holds
 * only the chosen exam and passes its id to that hook. The upload runs inside page.attempt because
 * its promise fails when the request does. The reply is then shown below the button.
 */
import { ClipboardPaste, Upload } from 'lucide-react';
import { useState } from 'react';
import { Select } from '../../../kit/fields/select';
import { TextField } from '../../../kit/fields/text_field';
import { Button } from '../../../kit/look/button';
import { Box, Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { useLoad } from '../../../kit/page/load';
import { usePage } from '../../../kit/page/page_context';
import { useUnsaved } from '../../../kit/page/unsaved';
import { asInt, type JsonMap } from '../../../util/parse';
import { AllExams, examChoices } from '../exam_choices';
import { NEW_DIFFICULTIES } from '../question/question_record';
import { CSV_SAMPLE, useCsvUpload } from './csv_upload';
import { ImportErrors, ImportResult, ResultLine } from './import_result';

/** Many questions at once, as CSV text. */
export function CsvBox() {
  const page = usePage();
  // Until the exams are loaded the list is empty, so the rest of the box can be used meanwhile.
  const { value: exams = [] } = useLoad(AllExams.load, []);
  // Null means that the questions go into the bank alone.
  const [examId, setExamId] = useState<number | null>(null);
  const csv = useCsvUpload(examId);
  // Text that was uploaded stays in the field but no longer counts as unsent, and neither does the
  // untouched sample. Changing either by one letter makes it unsent again.
  useUnsaved(csv.isUnsent);
  return (
    <Column gap={14}>
      <Column gap={4}>
        <Text heading={2}>CSV দিয়ে একসাথে অনেক প্রশ্ন</Text>
        <Text size={13}>{HINT}</Text>
      </Column>
      <Select
        label="কোন পরীক্ষায় যোগ হবে?"
        helper="বাছাই করলে প্রশ্নগুলো ঐ পরীক্ষার ফোল্ডারেও বসবে; না করলে শুধু প্রশ্নব্যাংকে থাকবে"
        choices={examChoices(exams)}
        value={examId}
        onChange={setExamId}
      />
      <Column gap={4}>
        <SampleButton onPress={() => csv.setText(CSV_SAMPLE)} />
        <TextField
          aria-label="CSV"
          hint="এখানে CSV পেস্ট করুন…"
          lines={[8, 16]}
          textStyle={{ fontFamily: 'var(--mono)', fontSize: 13 }}
          value={csv.text}
          onChange={csv.setText}
        />
      </Column>
      <Row gap={8}>
        <Text>ডিফল্ট কঠিনতা: </Text>
        <Box width={140}>
          <Select
            small
            aria-label="ডিফল্ট কঠিনতা"
            choices={NEW_DIFFICULTIES}
            value={csv.difficulty}
            onChange={csv.setDifficulty}
          />
        </Box>
      </Row>
      <Button icon={<Upload size={20} />} onPress={() => page.attempt(csv.upload)}>
        আপলোড
      </Button>
      {csv.result && <Uploaded of={csv.result} />}
    </Column>
  );
}

/**
 * Can stand below the component that reads it, since CsvBox runs only after the whole module has
 * been evaluated. The columns are named in the order of CSV_HEADER, so the two must change
 * together.
 */
const HINT =
  'কলাম: Question, A, B, C, D, Correct(A-D), Explanation, Subject, Topic, Difficulty(ঐচ্ছিক)।\nনতুন Subject/Topic নাম দিলে স্বয়ংক্রিয়ভাবে তৈরি হবে। প্রতি লাইনে একটি প্রশ্ন।';

/** Replaces all that stands in the field below by an example. */
export const SampleButton = ({ onPress }: { onPress: () => void }) => (
  <Row>
    <Button kind="text" fit small icon={<ClipboardPaste size={18} />} onPress={onPress}>
      নমুনা বসাও
    </Button>
  </Row>
);

/**
 * Draws the reply that the last upload brought, with the counts and then the errors.
 */
function Uploaded({ of: reply }: { of: JsonMap }) {
  // A reply without a readable count is taken as 0, which hides the line about the exam's folder.
  // With attached at 12 the line is shown and names 12.
  const attached = asInt(reply.attached) ?? 0;
  return (
    <ImportResult of={reply}>
      {attached > 0 && (
        <Text weight={700} color="teal">
          📁 পরীক্ষার ফোল্ডারে যুক্ত: {attached}টি
        </Text>
      )}
      <ResultLine of={reply} />
      <ImportErrors of={reply} />
    </ImportResult>
  );
}
