/*
 * Shows the running exams above the upcoming ones, each group in a titled section that is left out
 * when it is empty. One exam in all gets the full card, and the rest get rows.
 */
import { Card } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { LongList } from '../kit/page/long_list';
import type { RecordMap } from '../util/parse';
import { ExamCard } from '../widgets/exams/exam_card';
import { ExamRow } from '../widgets/exams/exam_row';
import { Section } from './catalogue_page';

interface Props {
  running: RecordMap[];
  upcoming: RecordMap[];
}

/** What can be taken now and what comes next; the first of them with all that is known of it. */
export function LiveExams({ running, upcoming }: Props) {
  // With nothing running, the first upcoming exam takes the card. With both lists empty this is
  // undefined, which leads to the notice below.
  const first = running[0] ?? upcoming[0];
  const list = (exams: RecordMap[]) => (
    <LongList>
      {exams.map((exam) => {
        // The same object, not an equal id, decides.
        const View = exam === first ? ExamCard : ExamRow;
        return <View key={exam.id} exam={exam} />;
      })}
    </LongList>
  );
  if (!first) return <NothingSoon />;
  return (
    <>
      {running.length > 0 && <Section title="চলমান পরীক্ষা">{list(running)}</Section>}
      {upcoming.length > 0 && <Section title="আসন্ন পরীক্ষা">{list(upcoming)}</Section>}
    </>
  );
}

export const NothingSoon = () => (
  <Card>
    <Text color="muted">এখন কোনো পরীক্ষা চলছে না, সামনেও নির্ধারিত নেই।</Text>
  </Card>
);
