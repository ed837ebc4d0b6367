/*
 * Loads the tracks, the courses and the waiting payments once for the whole tab and shares them
 * among its sections. The form for a new course and the list below it work on the same two loads,
 * so a renewed list of courses reaches both.
 */
import { Bell } from 'lucide-react';
import { CoursesDeskApi } from '../../../api/desks/courses_calls';
import { QuestionsDeskApi } from '../../../api/desks/questions_calls';
import { Column, ResponsiveCenter } from '../../../kit/look/layout';
import { useLoad } from '../../../kit/page/load';
import { Page } from '../../../kit/page/page';
import { Renewing } from '../../../kit/page/renewing';
import { asRecords } from '../../../util/parse';
import { PurchaseRequests } from '../purchases/purchase_requests';
import { waitingPurchases } from '../purchases/waiting_purchases';
import { CourseList } from './course_list';
import { NewCourseForm } from './new_course_form';

/** Payments for courses that wait for a decision, a form for a new course, and all that there are. */
export function CoursesTab() {
  // Needed in two places: as choices in the form, and for the edit dialog that the list opens.
  const tracks = useLoad(async () => asRecords(await QuestionsDeskApi.adminTracks()), []);
  const courses = useLoad(async () => asRecords(await CoursesDeskApi.adminCourses()), []);
  const requests = useLoad(waitingPurchases, []);
  // A pull renews all three loads together, and its promise is fulfilled when the last of them is.
  // The sign in the head follows the courses alone.
  return (
    <Page
      embedded
      fill
      head={<Renewing of={courses} />}
      onPull={() => Promise.all([courses.pull(), requests.reload(), tracks.reload()])}
    >
      <ResponsiveCenter maxWidth={900} padding={[16, 16, 96, 16]}>
        <Column gap={24}>
          <PurchaseRequests
            requests={requests}
            icon={Bell}
            title="কেনার অনুরোধ"
            note="বিকাশ/নগদে টাকা পেয়েছেন কিনা যাচাই করে অনুমোদন দিন।"
          />
          <NewCourseForm tracks={tracks} courses={courses} />
          <CourseList courses={courses} tracks={tracks} />
        </Column>
      </ResponsiveCenter>
    </Page>
  );
}
