/*
 * Loads one course and shows it either as a package or as a course with exams. In a preview
 * nothing is mounted until the student view is set, because a request sent earlier would be
 * answered to the administrator. The load depends on the course id and the guest state, so
 * switching that state in the foot bar asks the backend again. The same load feeds the head, the
 * pull gesture and the body of the page.
 */
import { BookX } from 'lucide-react';
import { CourseApi } from '../../api/course_calls';
import { PreviewMode } from '../../api/preview_mode';
import { Empty } from '../../kit/look/empty';
import { Column, ResponsiveCenter } from '../../kit/look/layout';
import { useValue } from '../../kit/look/use_value';
import { Loaded, useLoad } from '../../kit/page/load';
import { Page } from '../../kit/page/page';
import { Renewing } from '../../kit/page/renewing';
import type { SavedArgs } from '../../resume/resumable';
import { asFlag } from '../../util/parse';
import { useExamStart } from '../../widgets/exams/use_exam_start';
import { readCourseDetail } from './course_detail';
import { CourseView } from './course_view';
import { PackageView } from './package_view';
import { StudentViewBar, useStudentView } from './student_view';

interface Props {
  id: number;
  /** An administrator looks at it as a student does. */
  preview?: boolean;
}

/** One course: what it costs until it is bought, and then all that one learns with. */
export function CourseDetailScreen({ id, preview = false }: Props) {
  // While this is false nothing renders, so the hooks of Course, its request among them, have not
  // run yet.
  return useStudentView(preview) && <Course id={id} preview={preview} />;
}

// A preview gives null, and an ordinary visit only its id, so a page built from saved arguments
// has preview at its default, false.
CourseDetailScreen.resumeAs = ({ id, preview }: Props) => (preview ? null : { id });
CourseDetailScreen.resumeFrom = (saved: SavedArgs): Props => ({ id: saved.int('id') });

function Course({ id, preview }: Required<Props>) {
  const asGuest = useValue(PreviewMode.asGuest);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the client itself asks as this guest
  const load = useLoad(
    async () => readCourseDetail(id, await CourseApi.courseDetail(id)),
    [id, asGuest],
  );
  // Folds "no value yet" and "no such course" into one null; the body below tells them apart by
  // the load state.
  const detail = load.value ?? null;
  useExamStart(detail?.upcoming, load.reload);
  // Stays false while there is no detail, so that the bar does not warn before the backend has
  // answered.
  const unconfirmed = detail !== null && !asFlag(detail.course.preview_as_guest);
  return (
    <Page
      title={preview ? 'শিক্ষার্থীর দৃশ্য' : 'কোর্স'}
      dark={preview}
      head={<Renewing of={load} />}
      foot={preview && <StudentViewBar unconfirmed={unconfirmed} />}
      onPull={detail ? load.pull : undefined}
      fill
    >
      <Loaded of={load} retry={false}>
        {(detail) => {
          if (!detail) return <Empty icon={<BookX size={36} />}>কোর্স পাওয়া যায়নি</Empty>;
          const view = detail.isPackage ? (
            <PackageView detail={detail} />
          ) : (
            <CourseView detail={detail} />
          );
          return (
            <ResponsiveCenter maxWidth={720} padding={16}>
              <Column gap={18}>{view}</Column>
            </ResponsiveCenter>
          );
        }}
      </Loaded>
    </Page>
  );
}
