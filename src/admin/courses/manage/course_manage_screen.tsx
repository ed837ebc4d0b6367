/*
 * Brings together what belongs to one course: summary, package banner, checkers, exams, syllabus
 * parts, corrections and files. The course is looked up by id in the list of all courses, which
 * the banner and the file section also need whole. Files, parts and corrections have loads of
 * their own, and a pull renews them along with the courses and tracks. The page body waits for the
 * first answer about the courses and stays in place from then on.
 */
import { Eye, Pencil, ScrollText } from 'lucide-react';
import { useState } from 'react';
import { CoursesDeskApi } from '../../../api/desks/courses_calls';
import { QuestionsDeskApi } from '../../../api/desks/questions_calls';
import { IconButton } from '../../../kit/look/button';
import { Empty } from '../../../kit/look/empty';
import { Column, ResponsiveCenter } from '../../../kit/look/layout';
import { Loaded, useLoad } from '../../../kit/page/load';
import { Page } from '../../../kit/page/page';
import { usePage } from '../../../kit/page/page_context';
import { Renewing } from '../../../kit/page/renewing';
import { CourseDetailScreen } from '../../../pages';
import type { SavedArgs } from '../../../resume/resumable';
import { asRecords, asText, type RecordMap } from '../../../util/parse';
import { CourseCheckersCard } from '../../written/checkers/course_checkers_card';
import { editCourse } from '../editor/course_edit_dialog';
import { CorrectionsCard, useCorrections } from '../papers/corrections/corrections_card';
import { DocumentsButton } from '../papers/documents/documents_button';
import { SyllabusPartsCard, useSyllabusParts } from '../papers/parts/syllabus_parts_card';
import { useExamActions } from './exams/exam_actions';
import { ExamSection } from './exams/exam_section';
import { FileSection } from './files/file_section';
import { useCourseFiles } from './files/use_course_files';
import { PlanBanner } from './plan_banner';
import { SummaryCard } from './summary_card';

interface Props {
  id: number;
}

/** One course with all that it holds, and the ways to change each of it. */
export function CourseManageScreen({ id }: Props) {
  const page = usePage();
  // All courses are loaded, as packages and their parts refer to each other.
  const courses = useLoad(async () => asRecords(await CoursesDeskApi.adminCourses()), []);
  const tracks = useLoad(async () => asRecords(await QuestionsDeskApi.adminTracks()), []);
  // This load and the two below need just the id, so they do not wait for the list of courses.
  const files = useCourseFiles(id);
  const parts = useSyllabusParts(id);
  const corrections = useCorrections(id);
  // Empty while no courses are there, which keeps the lookup below simple.
  const all = courses.value ?? [];
  // Undefined both before the courses arrive and when none has this id. The page tells the two
  // apart by courses.value, and says that the course is gone just in the second case.
  const found = all.find((one) => one.id === id);
  // A record with nothing but the id lets the hook below run on every render, as React demands,
  // and gives the sections an id to work with. The title then falls back to the general word for a
  // course.
  const course: RecordMap = found ?? { id };
  // Shared by the button in the head that shows all questions and by the exam section.
  const examActions = useExamActions(course, courses);
  // Only the first loading of the courses holds back the whole page.
  const [isOpen, setOpen] = useState(false);
  // Set during rendering, which React allows for a component's own state and answers by rendering
  // again at once. The check of isOpen stops this from looping. Nothing sets it back, so a later
  // reload cannot take the sections off the page. A failed first load opens the page too, as it is
  // no longer pending.
  if (!isOpen && courses.state.is !== 'pending') setOpen(true);

  return (
    <Page
      dark
      fill
      start
      title={asText(course.title) || 'কোর্স'}
      subtitle="কোর্স ব্যবস্থাপনা"
      actions={
        found && (
          <>
            <IconButton
              icon={<Eye size={22} />}
              label="শিক্ষার্থীর চোখে দেখুন"
              onPress={() => void page.push(<CourseDetailScreen id={id} preview />)}
            />
            <IconButton
              icon={<ScrollText size={22} />}
              label="সব প্রশ্ন এক পাতায়"
              onPress={() => examActions.allQuestions()}
            />
            <DocumentsButton course={course} size={22} />
            <IconButton
              icon={<Pencil size={22} />}
              label="কোর্স সম্পাদনা"
              onPress={() => editCourse(page, course, tracks.value)}
            />
          </>
        )
      }
      head={<Renewing of={courses} />}
      onPull={() =>
        Promise.all([
          courses.pull(),
          files.pull(),
          parts.pull(),
          corrections.pull(),
          tracks.reload(),
        ])
      }
    >
      {isOpen ? (
        <ResponsiveCenter maxWidth={900} padding={[16, 16, 40, 16]}>
          {courses.value && !found ? (
            <Empty>কোর্সটি আর নেই।</Empty>
          ) : (
            <Column gap={24}>
              {found && <SummaryCard course={found} />}
              {found && <PlanBanner course={found} all={all} />}
              <CourseCheckersCard courseId={id} />
              <ExamSection
                course={course}
                courses={courses}
                actions={examActions}
                tracks={tracks}
              />
              <SyllabusPartsCard courseId={id} parts={parts} />
              <CorrectionsCard
                courseId={id}
                corrections={corrections}
                exams={asRecords(course.exams)}
              />
              <FileSection course={course} courses={all} files={files} />
            </Column>
          )}
        </ResponsiveCenter>
      ) : (
        <Loaded of={courses}>{() => null}</Loaded>
      )}
    </Page>
  );
}

// The id is enough to restore the screen, since the rest is loaded from it. The name 'id' must
// stay the same here and in resumeFrom.
CourseManageScreen.resumeAs = ({ id }: Props) => ({ id });
// Reads the id back as an integer, because the lookup compares with === and a text would match no
// course.
CourseManageScreen.resumeFrom = (saved: SavedArgs): Props => ({ id: saved.int('id') });
