import { showSnack } from '../../../kit/layers/messenger';
import { usePage } from '../../../kit/page/page_context';
import type { CampaignWatch } from './campaign_watch';

/** Does something to a campaign and says what has come of it. */
export function useCommand(watch: CampaignWatch) {
  const page = usePage();
  return async (command: () => Promise<unknown>, done: string): Promise<void> => {
    const hasWorked = await page.attempt(() => watch.act(command));
    if (hasWorked && page.shown) showSnack(done);
  };
}
