/*
 * Shows finished exams as rows of a long list and decides what the actions of a row do. Paper,
 * practice and result go through shared helpers that get the page, while the ranking is pushed
 * from here.
 */
import { LongList } from '../kit/page/long_list';
import { usePage } from '../kit/page/page_context';
import { LeaderboardScreen } from '../pages';
import { asText, type RecordMap } from '../util/parse';
import { ArchiveExamRow } from '../widgets/exams/archive_exam_row';
import { openPaper, openResult, practiseExam } from '../widgets/exams/open_exam';

/** Exams that are over, to read, to practise and to look back at. */
export function ArchivedExams({ exams }: { exams: RecordMap[] }) {
  const page = usePage();
  // An exam is locked only when its unlocked field is exactly false; a missing or null field
  // leaves it open.
  return (
    <LongList>
      {exams.map((exam) => (
        <ArchiveExamRow
          key={exam.id}
          exam={exam}
          unlocked={exam.unlocked !== false}
          onQuestions={() => openPaper(page, exam)}
          onTake={() => practiseExam(page, exam)}
          onResult={() => openResult(page, exam)}
          onRanking={() =>
            void page.push(<LeaderboardScreen examEventId={exam.id} title={asText(exam.title)} />)
          }
        />
      ))}
    </LongList>
  );
}
