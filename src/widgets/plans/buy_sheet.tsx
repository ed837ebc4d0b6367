import { PreviewMode } from '../../api/preview_mode';
import { showSnack } from '../../kit/layers/messenger';
import type { PageRoute } from '../../kit/page/navigator';
import { CourseBuyForm } from '../../pages';
import { errorMessage } from '../../util/failure';
import type { RecordMap } from '../../util/parse';

/** The course has to load again: a request has arrived, or may have. */
type OnChange = (isSent: boolean) => unknown;

/**
 * Sells a course. Answers whether a request has arrived. Who leaves while one is on its way reads no
 * more of it; `onLeft` runs then, and again when its end is known. With `initialSeats` that tier is
 * chosen already.
 */
export async function showCourseBuySheet(
  page: PageRoute,
  course: RecordMap,
  studentView: boolean,
  { initialSeats, onLeft }: { initialSeats?: number; onLeft?: OnChange } = {},
): Promise<boolean> {
  let isOpen = true;
  const end = await page.sheet<'sent' | 'unsure'>(
    (close) => (
      <CourseBuyForm
        course={course}
        studentView={studentView}
        initialSeats={initialSeats}
        onSent={(told) => {
          if (isOpen && page.shown) showSnack(told);
          if (isOpen) close('sent');
          else onLeft?.(true);
        }}
        onFailed={(failure) => {
          if (!isOpen) onLeft?.(false);
          else if (page.shown) showSnack(errorMessage(failure));
        }}
      />
    ),
    { label: 'কোর্স কিনুন' },
  );
  isOpen = false;
  if (end === 'unsure') onLeft?.(false);
  return end === 'sent';
}

/** A tap on what sells a course. */
export async function buyCourse(
  page: PageRoute,
  course: RecordMap,
  onChanged: OnChange,
  initialSeats?: number,
): Promise<void> {
  const how = { initialSeats, onLeft: onChanged };
  if (await showCourseBuySheet(page, course, PreviewMode.on, how)) await onChanged(true);
}
