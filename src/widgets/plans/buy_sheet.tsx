import { CourseApi } from '../../api/course_calls';
import { PreviewMode } from '../../api/preview_mode';
import { showSnack } from '../../kit/layers/messenger';
import type { PageRoute } from '../../kit/page/navigator';
import { CourseBuyForm } from '../../pages';
import { errorMessage } from '../../util/failure';
import type { RecordMap } from '../../util/parse';
import { readForSale } from '../payment/read_for_sale';

interface How {
  /** The tier that is chosen already. */
  seats?: number;
  /** A request has arrived, also after the sheet was left while it was on its way. */
  onSent?: () => void;
}

/** Sells a course. Who leaves while a request is on its way reads no more of it. */
export async function showCourseBuySheet(
  page: PageRoute,
  known: RecordMap,
  studentView: boolean,
  { seats, onSent }: How = {},
): Promise<void> {
  const course = await readForSale(page, known, () => CourseApi.courseDetail(known.id));
  if (!course) return;
  let isOpen = true;
  await page.sheet(
    (close) => (
      <CourseBuyForm
        course={course}
        studentView={studentView}
        initialSeats={seats}
        onClose={() => close()}
        onSent={(told) => {
          if (isOpen && page.shown) showSnack(told);
          onSent?.();
          close();
        }}
        onFailed={(failure) => {
          if (isOpen && page.shown) showSnack(errorMessage(failure));
        }}
      />
    ),
    { label: 'কোর্স কিনুন' },
  );
  isOpen = false;
}

/** A tap on what sells a course. */
export const buyCourse = (page: PageRoute, course: RecordMap, how?: How): Promise<void> =>
  showCourseBuySheet(page, course, PreviewMode.on, how);
