import { useIsHere } from '../../kit/page/is_here';
import type { PageRoute } from '../../kit/page/navigator';
import { usePage } from '../../kit/page/page_context';

/**
 * The queue from which something was begun: work that goes on after its card has gone, as its row was
 * settled, opens its dialogs from here.
 */
export interface QueueHost {
  page: PageRoute;
  /** Whether the person is still at this desk, also where a page covers it. */
  isShown: () => boolean;
}

export const useQueueHost = (): QueueHost => ({ page: usePage(), isShown: useIsHere() });
