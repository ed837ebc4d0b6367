import { showSnack } from '../../../kit/layers/messenger';
import { usePage } from '../../../kit/page/page_context';

/** Does something to a campaign and says what has come of it. */
export function useCommand() {
  const page = usePage();
  return async (command: () => Promise<unknown>, done: string): Promise<void> => {
    if ((await page.attempt(command)) && page.shown) showSnack(done);
  };
}
