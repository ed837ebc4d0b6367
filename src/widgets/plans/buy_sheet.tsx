import { PreviewMode } from '../../api/preview_mode';
import type { PageRoute } from '../../kit/page/navigator';
import { CourseBuyForm } from '../../pages';
import type { RecordMap } from '../../util/parse';

/**
 * Sells a course. Answers whether the course has to load again: a request was sent, or may have been.
 * `studentView` is `PreviewMode.on` at the tap; with `initialSeats` that tier is chosen already.
 */
export const showCourseBuySheet = async (
  page: PageRoute,
  course: RecordMap,
  studentView: boolean,
  initialSeats?: number,
): Promise<boolean> =>
  (await page.sheet<boolean>(
    (close) => (
      <CourseBuyForm
        course={course}
        studentView={studentView}
        initialSeats={initialSeats}
        onSent={() => close(true)}
      />
    ),
    { label: 'কোর্স কিনুন' },
  )) === true;

/** A tap on what sells a course. Runs `onBought` when the course has to load again. */
export async function buyCourse(
  page: PageRoute,
  course: RecordMap,
  onBought: () => unknown,
  initialSeats?: number,
): Promise<void> {
  if (await showCourseBuySheet(page, course, PreviewMode.on, initialSeats)) await onBought();
}
