import { useState } from 'react';
import { QuestionsDeskApi } from '../../../api/desks/questions_calls';
import { Select } from '../../../kit/fields/select';
import { Switch } from '../../../kit/fields/switch';
import { Button } from '../../../kit/look/button';
import { Column } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { Loaded, useLoad } from '../../../kit/page/load';
import { bn } from '../../../util/digits';
import { asInt, asRecords, asText, type RecordMap } from '../../../util/parse';

/** Where selected questions go, and what becomes of them where they are. */
export interface TransferChoice {
  toExamId: number;
  /** Whether the questions are taken out of the exam that they come from. */
  isMove: boolean;
  /** The exam that they come from. Named for a copy too, which takes nothing away. */
  fromExamId: number | null;
}

interface Props {
  /** How many questions are copied or moved. */
  count: number;
  /** The exams that the questions may be moved out of. */
  exams: readonly RecordMap[];
  /** The exam whose questions are shown. */
  examId: number | null;
  close: (choice: TransferChoice) => void;
}

/** Asks which exam the selected questions are copied or moved to. Whoever opened it does that. */
export function TransferSheet(props: Props) {
  const targets = useLoad(async () => {
    return asRecords(await QuestionsDeskApi.adminTransferTargets());
  }, []);
  return (
    <Loaded of={targets} retry={false}>
      {(courses) => <TransferForm courses={courses} {...props} />}
    </Loaded>
  );
}

function TransferForm({ courses, count, exams, examId, close }: Props & { courses: RecordMap[] }) {
  const [courseId, setCourseId] = useState<number | null>(null);
  const [toExamId, setToExamId] = useState<number | null>(null);
  const [isMove, setMove] = useState(false);
  const [fromExamId, setFromExamId] = useState(examId);
  const course = courses.find(({ id }) => id === courseId);
  const targets = asRecords(course?.exams);
  const canGo = toExamId !== null && (!isMove || (fromExamId !== null && fromExamId !== toExamId));
  return (
    <Column gap={14} padding={[4, 16, 16, 16]}>
      <Column gap={4}>
        <Text heading={2}>{bn(count)} টি প্রশ্ন সরান বা কপি করুন</Text>
        <Text note>{NOTE}</Text>
      </Column>
      <Select
        label="লক্ষ্য কোর্স"
        choices={courses.map(({ id, title }) => ({ value: id, label: asText(title) }))}
        value={courseId}
        onChange={(id) => {
          // Choosing the same course again keeps the exam.
          if (id !== courseId) setToExamId(null);
          setCourseId(id);
        }}
      />
      <Select
        label="লক্ষ্য পরীক্ষা"
        helper={!course ? 'আগে কোর্স বাছুন' : targets.length === 0 && 'এই কোর্সে কোনো পরীক্ষা নেই'}
        choices={targets.map(({ id, title, questions_count }) => ({
          value: id,
          label: `${asText(title)} (${asInt(questions_count) ?? 0})`,
        }))}
        value={toExamId}
        disabled={targets.length === 0}
        onChange={setToExamId}
      />
      <Switch
        label="কপি না করে সরিয়ে দিন"
        note="চালু করলে উৎস পরীক্ষা থেকে প্রশ্নগুলো বাদ পড়বে"
        on={isMove}
        onChange={setMove}
      />
      {isMove && (
        <Select
          label="কোন পরীক্ষা থেকে সরাবেন"
          choices={exams.map(({ id, title }) => ({ value: id, label: asText(title) }))}
          value={fromExamId}
          onChange={setFromExamId}
        />
      )}
      <Button
        disabled={!canGo}
        onPress={() => {
          if (toExamId !== null) close({ toExamId, isMove, fromExamId });
        }}
      >
        {isMove ? 'সরিয়ে দিন' : 'কপি করুন'}
      </Button>
    </Column>
  );
}

const NOTE =
  'প্রশ্ন প্রশ্নব্যাংকে একটাই থাকে — কোর্সে "থাকা" মানে ঐ কোর্সের কোনো পরীক্ষার সাথে যুক্ত থাকা। তাই লক্ষ্য পরীক্ষাটি বেছে নিন।';
