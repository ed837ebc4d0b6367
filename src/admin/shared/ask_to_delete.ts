import { confirm } from '../../kit/layers/dialog';
import type { PageRoute } from '../../kit/page/navigator';
import { surelyDelete } from '../../util/surely';

interface Deletion extends Omit<Parameters<typeof confirm>[1], 'danger'> {
  /** Sends the request that deletes the record. */
  remove: () => Promise<unknown>;
}

/** Deletes a record once somebody has agreed to it. Answers whether the record is gone. */
export async function askToDelete(
  page: PageRoute,
  { remove, ...question }: Deletion,
): Promise<boolean> {
  const sure = await confirm(page, { no: 'না', ...question, danger: true });
  return sure && page.attempt(() => surelyDelete(remove));
}
