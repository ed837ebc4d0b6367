import { showSnack } from '../../../kit/layers/messenger';
import type { Load } from '../../../kit/page/load';
import type { PageRoute } from '../../../kit/page/navigator';

/**
 * Changes something of the course and shows what there is then, also after a failure: it may have
 * worked all the same. `work` answers what to say when all went well.
 */
export async function step(
  page: PageRoute,
  list: Pick<Load<unknown>, 'renew'>,
  work: () => Promise<string>,
): Promise<void> {
  let said = '';
  const isDone = await page.attempt(async () => {
    said = await work();
  });
  await list.renew();
  if (isDone && page.shown) showSnack(said);
}

/** Turns a row's switch at once, and back where that could not be stored. */
export async function turn(
  page: PageRoute,
  visible: boolean,
  show: (visible: boolean) => void,
  send: () => Promise<unknown>,
): Promise<void> {
  show(visible);
  const isDone = await page.attempt(send);
  // Also where it went well: a list that came meanwhile may be from before.
  show(isDone ? visible : !visible);
}
