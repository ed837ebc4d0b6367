import { Api } from '../../api/api';
import { Button } from '../../kit/look/button';
import { Card, Column } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { usePage } from '../../kit/page/page_context';
import { ExamListScreen } from '../../pages';
import { asFlag, asRecords } from '../../util/parse';
import { ExamCard } from '../../widgets/exam_card';
import { ExamRow } from '../../widgets/exam_row';
import { KeptRoom } from './kept_room';
import type { Parts } from './parts';
import { Section } from './section';

interface Props {
  parts: Parts;
  /** Asks for the exams again. */
  onReload: () => Promise<void>;
}

/** The exam that can be taken now, or else the next one, and what else there is today. */
export function SoonExams({ parts: { exams, failure }, onReload }: Props) {
  const page = usePage();
  if (exams === undefined) return <KeptRoom height={312} />;
  if (exams === null) return <Failed failure={failure} onRetry={onReload} />;
  const [first, ...others] = [...asRecords(exams.running), ...asRecords(exams.upcoming)];
  if (!first) return null;
  const today = others.filter(({ is_today }) => asFlag(is_today)).slice(0, 5);
  return (
    <>
      <ExamCard exam={first} onReturn={onReload} buttonFirst />
      {today.length > 0 && (
        <Section title="আজকের আরও পরীক্ষা" onAll={() => void page.push(<ExamListScreen />)}>
          <Column gap={10}>
            {today.map((exam) => (
              <ExamRow key={exam.id} exam={exam} onReturn={onReload} />
            ))}
          </Column>
        </Section>
      )}
    </>
  );
}

const Failed = ({ failure, onRetry }: { failure: unknown; onRetry: () => Promise<void> }) => (
  <Card gap={14} align="center" padding={24}>
    <Text align="center" color="muted">
      {Api.errorMessage(failure)}
    </Text>
    <Button kind="outlined" fit onPress={onRetry}>
      আবার চেষ্টা
    </Button>
  </Card>
);
