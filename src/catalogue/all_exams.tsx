/*
 * Sorts exams by state and shows the running and upcoming ones through LiveExams, with the rest
 * below as an archive section. LiveExams is rendered even when both its lists are empty, as long
 * as there is at least one exam.
 */
import { ClipboardList } from 'lucide-react';
import { Empty } from '../kit/look/empty';
import type { RecordMap } from '../util/parse';
import { ArchivedExams } from './archived_exams';
import { Section } from './catalogue_page';
import { LiveExams } from './live_exams';

/** Exams by where they stand: running, to come, over. */
export function AllExams({ exams }: { exams: RecordMap[] }) {
  const running = exams.filter(({ state }) => state === 'RUNNING');
  const upcoming = exams.filter(({ state }) => state === 'UPCOMING');
  // Whatever is in neither list counts as over, so an exam with an unknown or missing state still
  // shows up. Comparing by reference works because filter keeps the same objects.
  const over = exams.filter((exam) => !running.includes(exam) && !upcoming.includes(exam));
  if (exams.length === 0) {
    return <Empty icon={<ClipboardList size={36} />}>এখানে এখনো কোনো পরীক্ষা নেই</Empty>;
  }
  return (
    <>
      <LiveExams running={running} upcoming={upcoming} />
      {over.length > 0 && (
        <Section title="সম্পন্ন পরীক্ষা">
          <ArchivedExams exams={over} />
        </Section>
      )}
    </>
  );
}
