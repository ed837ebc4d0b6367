/*
 * Draws a card with a chip row for each teacher in the record: one chip for all questions, then
 * one per question. Nothing is kept in the components. Which chips are chosen is worked out from
 * the record at each render, and a press goes to toggleQuestion with the page and the set-up. The
 * note at the top depends on whether the record's assignments list has entries.
 */
import { Chip, ChipRow } from '../../../kit/fields/chips';
import { Card, Column, Divider } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { usePage } from '../../../kit/page/page_context';
import {
  asFlag,
  asList,
  asRecords,
  asText,
  type JsonMap,
  type RecordMap,
} from '../../../util/parse';
import { questionsIn } from '../setup_record';
import type { WrittenSetup } from '../written_setup';
import { hasQuestion, toggleQuestion } from './checker_actions';
import { TeacherHead } from './teacher_head';

/** Chooses the teachers by question, which is the older way to share the work out. */
export function QuestionCheckersCard({ setup, record }: { setup: WrittenSetup; record: JsonMap }) {
  // An empty list shows a hint in place of the rows.
  const teachers = asRecords(record.checkers);
  return (
    <Card gap={10}>
      <TeacherHead title="কোন শিক্ষক কোন প্রশ্ন দেখবেন" />
      <Text note>
        {asList(record.assignments).length > 0
          ? 'ভাগ চালু আছে: যাঁকে যে প্রশ্ন দেওয়া তিনি শুধু সেটাই পাবেন। যাঁকে কিছুই দেওয়া হয়নি তিনি এই পরীক্ষার কোনো খাতা পাবেন না। অ্যাডমিন সবসময় সব খাতা পান।'
          : 'এখন কাউকে ভাগ দেওয়া নেই — তাই সব শিক্ষক সব প্রশ্নের খাতা পাচ্ছেন। ভাগ করতে চাইলে শিক্ষকের নামের নিচে প্রশ্নের নম্বরে চাপুন।'}
      </Text>
      {teachers.length === 0 && (
        <Text>এখনো কোনো শিক্ষক যোগ করা হয়নি — "শিক্ষক তালিকা"য় গিয়ে যোগ করুন।</Text>
      )}
      {teachers.map((teacher) => (
        <TeacherQuestions key={teacher.id} setup={setup} record={record} teacher={teacher} />
      ))}
    </Card>
  );
}

/**
 * One teacher's row. The name is also the label of the chip row, so each row of equal-looking
 * chips can be told from the others.
 */
function TeacherQuestions(props: { setup: WrittenSetup; record: JsonMap; teacher: RecordMap }) {
  const { setup, record, teacher } = props;
  const page = usePage();
  // A null question id stands for all questions, here and in the toggle below. While this is true,
  // each single question shows as chosen and its chip is disabled, so one question can be toggled
  // only once the chip for all is off.
  const hasAll = hasQuestion(record, teacher.id, null);
  const admin = asFlag(teacher.is_admin) ? '  · অ্যাডমিন (সব পান)' : '';
  const name = asText(teacher.name);
  return (
    <Column gap={8}>
      <Divider />
      <Text weight={600}>{`${name}  ${asText(teacher.mobile)}${admin}`}</Text>
      <ChipRow label={name}>
        <Chip chosen={hasAll} onPress={() => toggleQuestion(page, setup, teacher.id, null)}>
          সব প্রশ্ন
        </Chip>
        {questionsIn(record).map(({ id, order, prompt }) => (
          <Chip
            key={id}
            chosen={hasAll || hasQuestion(record, teacher.id, id)}
            disabled={hasAll}
            onPress={() => toggleQuestion(page, setup, teacher.id, id)}
            title={asText(prompt)}
          >
            {asText(order)}
          </Chip>
        ))}
      </ChipRow>
    </Column>
  );
}
