import { PreviewMode } from '../../api/preview_mode';
import { showSnack } from '../../kit/layers/messenger';
import { usePage } from '../../kit/page/page_context';
import { CourseDetailScreen } from '../../pages';
import { buyCourse } from '../../widgets/plans/buy_sheet';
import { showRedeemSheet } from '../seats/redeem_dialog';
import type { CourseDetail } from './course_detail';

/** What one does on a course's page besides its exams. */
export function useCourseActions({ course }: CourseDetail) {
  const page = usePage();
  return {
    /** With the seats of a tier that was picked already. */
    buy: (seats?: number) => buyCourse(page, course, seats),

    redeem: async () => {
      if (PreviewMode.on) showSnack('প্রিভিউ — এখানে কী রিডিম করা যাবে না।');
      else await showRedeemSheet(page);
    },

    /** Opens another course: the package that holds this one, or a course of this package. */
    openCourse: (id: number) => void page.push(<CourseDetailScreen id={id} />),
  };
}
