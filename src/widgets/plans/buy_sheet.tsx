import { CourseApi } from '../../api/course_calls';
import { PreviewMode } from '../../api/preview_mode';
import { showSnack } from '../../kit/layers/messenger';
import type { PageRoute } from '../../kit/page/navigator';
import { CourseBuyForm } from '../../pages';
import { errorMessage } from '../../util/failure';
import { noteOwner } from '../../util/own_things';
import { asFlag, type RecordMap } from '../../util/parse';
import { readForSale } from '../payment/read_for_sale';

const NOT_FOR_THEM = 'এই প্যাকেজের একটা কোর্স আপনি আগেই কিনেছেন — তাই বাকি কোর্সটি আলাদা কিনুন।';
const LOST = 'পেমেন্টের তথ্য হয়তো পৌঁছায়নি — কোর্সটি আবার খুলে দেখে নিন।';

/**
 * Sells a course as it is now. Who leaves while a request is on its way reads only that it has failed: until then
 * the course counts as paid for.
 */
export async function showCourseBuySheet(
  page: PageRoute,
  course: RecordMap,
  studentView: boolean,
  seats?: number,
): Promise<void> {
  let isOpen = true;
  const isStillTheirs = noteOwner();
  await page.sheet(
    (close) => (
      <CourseBuyForm
        course={course}
        studentView={studentView}
        initialSeats={seats}
        onClose={() => close()}
        onSent={(told) => {
          if (isOpen && page.shown) showSnack(told);
          close();
        }}
        onFailed={(failure) => {
          if (isStillTheirs()) showSnack(isOpen ? errorMessage(failure) : LOST);
        }}
      />
    ),
    { label: 'কোর্স কিনুন' },
  );
  isOpen = false;
}

/** A tap on what sells a course, or a number of its seats. */
export async function buyCourse(page: PageRoute, known: RecordMap, seats?: number): Promise<void> {
  const course = await readForSale(page, known, () => CourseApi.courseDetail(known.id));
  if (!course) return;
  if (asFlag(course.bundle_closed)) showSnack(NOT_FOR_THEM);
  else await showCourseBuySheet(page, course, PreviewMode.on, seats);
}
