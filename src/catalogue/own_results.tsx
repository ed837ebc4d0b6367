/*
 * Lists finished exams as cards, in the order in which they are passed in. A card has two forms,
 * chosen by whether the exam's record has a score: with one it shows the score over the exam's
 * marks, without one a note. Both forms keep the button that opens the result.
 */
import { Button } from '../kit/look/button';
import { Card, Row } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { LongList } from '../kit/page/long_list';
import { usePage } from '../kit/page/page_context';
import { bn } from '../util/digits';
import { examMarksLabel } from '../util/exam_marks';
import { asText, type RecordMap } from '../util/parse';
import { ResultNote } from '../widgets/exams/archive_exam_row';
import { openResult } from '../widgets/exams/open_exam';

/** What the student reached in exams that are over. Questions and practice are a step further. */
export const OwnResults = ({ exams }: { exams: RecordMap[] }) => (
  <LongList>
    {exams.map((exam) => (
      <OwnResult key={exam.id} exam={exam} />
    ))}
  </LongList>
);

function OwnResult({ exam }: { exam: RecordMap }) {
  const page = usePage();
  // The loose comparison catches undefined as well as null, while a score of 0 counts as out and
  // is shown. A plain truth test would put the note in its place.
  const isOut = exam.my_score != null;
  return (
    <Card padding={[12, 14]} gap={8}>
      <Row gap={12} align="start">
        <Text heading={3} level={2} grow>
          {asText(exam.title)}
        </Text>
        {isOut && (
          <Text size={24} weight={700} color="teal" height={1.2}>
            {bn(exam.my_score)}
            <Text inline size={15} weight={400} color="ink">
              {` / ${examMarksLabel(exam, bn)}`}
            </Text>
          </Text>
        )}
      </Row>
      {!isOut && <ResultNote exam={exam} />}
      <Row gap={12}>
        <Text note grow>
          {asText(exam.starts_label)}
        </Text>
        <Button
          kind={isOut ? 'brand' : 'outlined'}
          small
          fit
          onPress={() => openResult(page, exam)}
        >
          ফলাফল দেখুন
        </Button>
      </Row>
    </Card>
  );
}
