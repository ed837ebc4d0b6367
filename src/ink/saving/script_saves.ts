import { CheckerApi } from '../../api/checker_calls';
import { asRecords, type RecordMap } from '../../util/parse';
import type { InkSaves } from './page_sends';

/** Several pages of a script that waited are read together, but none with what was asked for before. */
const reading = new Map<number, Promise<RecordMap[]>>();

function readPages(scriptId: number): Promise<RecordMap[]> {
  const known = reading.get(scriptId);
  if (known) return known;
  const read = CheckerApi.checkerSubmission(scriptId).then(({ pages }) => asRecords(pages));
  reading.set(scriptId, read);
  setTimeout(() => reading.delete(scriptId));
  return read;
}

/** How the ink on a script's pages is saved, also when no screen shows them any more. */
export const savesOf = (scriptId: number): InkSaves => ({
  scriptId,
  onSaveInk: (pageId, strokes, texts, isLast) =>
    CheckerApi.checkerAnnotate(pageId, strokes, texts, { isLast }),
  onRead: async (pageId) => (await readPages(scriptId)).find(({ id }) => id === pageId) ?? null,
});
