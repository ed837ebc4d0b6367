import { useIsHere } from '../../kit/page/is_here';
import type { PageRoute } from '../../kit/page/navigator';
import { usePage } from '../../kit/page/page_context';

/** One queue of the reports page, for work that outlives the card that began it. */
export interface QueueHost {
  page: PageRoute;
  /** Whether the person is still at this desk, also where a page covers it. */
  isShown: () => boolean;
}

export const useQueueHost = (): QueueHost => ({ page: usePage(), isShown: useIsHere() });
