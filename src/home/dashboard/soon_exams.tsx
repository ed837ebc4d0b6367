import { Api } from '../../api/api';
import { Column } from '../../kit/look/layout';
import { useValue } from '../../kit/look/use_value';
import { usePage } from '../../kit/page/page_context';
import { ExamListScreen } from '../../pages';
import { ExamCard } from '../../widgets/exams/exam_card';
import { ExamRow } from '../../widgets/exams/exam_row';
import { FailedCard } from '../../widgets/failed_card';
import { KeptRoom } from './kept_room';
import type { Parts } from './parts';
import { Section } from './section';
import { soonOf } from './soon';

interface Props {
  parts: Parts;
  /** Asks for the exams again. */
  onReload: () => Promise<void>;
}

/** Whether what stands above the lower exams is known, or has had its time. */
const isSettled = ({ courses, rest }: Parts) => courses !== undefined || Boolean(rest);

/** The exam that can be taken now, above the courses. */
export function OpenExam({ parts: { exams, failure }, onReload }: Props) {
  const user = useValue(Api.user);
  if (exams === undefined) return <KeptRoom height={312} />;
  if (exams === null) return <FailedCard failure={failure} onRetry={onReload} />;
  const { first, isOpen } = soonOf(exams, user);
  return first && isOpen && <ExamCard exam={first} buttonFirst />;
}

/** Below the courses: the next exam, where none can be taken now, and what else there is today. */
export function LaterExams({ parts }: Pick<Props, 'parts'>) {
  const page = usePage();
  const user = useValue(Api.user);
  if (!parts.exams) return null;
  const { first, isOpen, today } = soonOf(parts.exams, user);
  if (!isSettled(parts)) return first && !isOpen && <KeptRoom height={312} />;
  return (
    <>
      {first && !isOpen && <ExamCard exam={first} buttonFirst />}
      {today.length > 0 && (
        <Section title="আজকের আরও পরীক্ষা" onAll={() => void page.push(<ExamListScreen />)}>
          <Column gap={10}>
            {today.map((exam) => (
              <ExamRow key={exam.id} exam={exam} />
            ))}
          </Column>
        </Section>
      )}
    </>
  );
}
