import { CoursesDeskApi } from '../../../api/desks/courses_calls';
import { ExamsDeskApi } from '../../../api/desks/exams_calls';
import { QuestionsDeskApi } from '../../../api/desks/questions_calls';
import { PracticeApi } from '../../../api/practice_calls';
import { Column } from '../../../kit/look/layout';
import { useLoad } from '../../../kit/page/load';
import { asRecords } from '../../../util/parse';
import { DeskPage } from '../../shared/desk_page';
import { ExamShelf } from '../shelf/exam_shelf';
import { ExamForm } from './exam_form';

/** Makes exams out of the question bank, below those that there are. */
export function ExamCreatorTab() {
  const choices = useLoad(loadChoices, []);
  const exams = useLoad(async () => asRecords(await ExamsDeskApi.adminExams()), []);
  return (
    // The padding at the foot leaves room for the message that follows the last button.
    <DeskPage
      of={choices}
      retry
      onPull={() => Promise.all([choices.pull(), exams.reload()])}
      padding={[16, 16, 96, 16]}
    >
      {(loaded) => (
        <Column gap={18}>
          <ExamShelf exams={exams} />
          <ExamForm choices={loaded} exams={exams.value} />
        </Column>
      )}
    </DeskPage>
  );
}

export type ExamChoices = Awaited<ReturnType<typeof loadChoices>>;

/** What a new exam can belong to. It needs a track and questions; a course it can do without. */
async function loadChoices() {
  const [tracks, subjects, courses] = await Promise.all([
    QuestionsDeskApi.adminTracks(),
    PracticeApi.subjects(),
    CoursesDeskApi.adminCourses().catch(() => []),
  ]);
  return {
    tracks: asRecords(tracks),
    subjects: asRecords(subjects),
    courses: asRecords(courses),
  };
}
