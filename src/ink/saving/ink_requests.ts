import { CheckerApi } from '../../api/checker_calls';
import { HttpFailure } from '../../util/failure';
import { asRecords, type JsonMap, type RecordMap } from '../../util/parse';
import type { InkRequests } from './page_outbox';

/**
 * Scripts that are being read. Pages that ask at the same moment share one request, and a later one makes
 * its own.
 */
const reading = new Map<number, Promise<RecordMap[]>>();

function readPages(scriptId: number, claim: boolean): Promise<RecordMap[]> {
  const known = reading.get(scriptId);
  if (known) return known;
  const read = readScript(scriptId, claim).then(({ pages }) => asRecords(pages));
  reading.set(scriptId, read);
  setTimeout(() => reading.delete(scriptId));
  return read;
}

async function readScript(scriptId: number, claim: boolean): Promise<JsonMap> {
  try {
    return await CheckerApi.checkerSubmission(scriptId, { claim });
  } catch (failure) {
    // Whether ink is taken there all the same, or its photo has gone, shows when it is sent.
    const isOthers = failure instanceof HttpFailure && failure.status === 409;
    if (claim && isOthers) return CheckerApi.checkerSubmission(scriptId);
    throw failure;
  }
}

/**
 * How the ink on a script's pages is saved, also when no screen shows them any more. While `isOpen` nobody
 * else gets the script: the same teacher may have given it back on another device.
 */
export const inkRequestsOf = (scriptId: number, isOpen = () => false): InkRequests => ({
  scriptId,
  onSaveInk: (pageId, strokes, texts, isLast) =>
    CheckerApi.checkerAnnotate(pageId, strokes, texts, { isLast }),
  onRead: async (pageId) =>
    (await readPages(scriptId, isOpen())).find(({ id }) => id === pageId) ?? null,
});
