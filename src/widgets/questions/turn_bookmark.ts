import { PracticeApi } from '../../api/practice_calls';
import { isRefused } from '../../util/sure_request';

/** Questions whose bookmark may have been turned over without anybody hearing of it. */
const unsure = new Set<number>();

/**
 * Keeps a question or lets it go, and tells which it is now. The backend only turns it over: pressed
 * again after a lost answer, a question that was just kept would be gone. So the list is asked first.
 */
export async function turnBookmark(id: number, wanted: boolean): Promise<boolean> {
  const isDone = async () => (await PracticeApi.bookmarkIds()).includes(id) === wanted;
  let now = wanted;
  if (!unsure.has(id) || !(await isDone())) {
    try {
      now = await PracticeApi.toggleBookmark(id);
    } catch (failure) {
      if (isRefused(failure)) throw failure;
      unsure.add(id);
      if (!(await isDone().catch(() => false))) throw failure;
    }
  }
  unsure.delete(id);
  return now;
}
