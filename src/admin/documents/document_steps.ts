/*
 * Carries out quick changes to a document and then renews the lists that the hook was given. The
 * switches and the deletion all end in step, which runs the call under page.attempt, shows the
 * words if there are any and reloads.
 */
import { DocumentsDeskApi } from '../../api/desks/documents_calls';
import { confirm } from '../../kit/layers/dialog';
import { showSnack } from '../../kit/layers/messenger';
import type { Load } from '../../kit/page/load';
import { usePage } from '../../kit/page/page_context';
import { asFlag, asText, type JsonMap, type RecordMap } from '../../util/parse';

/** What is done to a document at once, without its form. The lists then load anew. */
export function useDocumentSteps(...lists: Pick<Load<unknown>, 'renew'>[]) {
  const page = usePage();

  const step = async (work: () => Promise<unknown>, done?: string): Promise<void> => {
    // A failed attempt ends here: no words, and the lists stay as they are.
    if (!(await page.attempt(work))) return;
    if (done && page.shown) showSnack(done);
    // The lists are renewed even when the page is no longer shown; only the message depends on
    // that. The step is over once all of them have finished.
    await Promise.all(lists.map((list) => list.renew()));
  };
  const save = (document: RecordMap, change: JsonMap, done?: string) =>
    step(() => DocumentsDeskApi.adminSaveDocument(change, document.id), done);

  return {
    toggleVisible: (document: RecordMap) =>
      save(document, { is_visible: !asFlag(document.is_visible) }),

    toggleDownloadable: (document: RecordMap) => {
      // Worked out before the call, so the value sent and the words shown agree.
      const opens = document.is_downloadable === false;
      const done = opens ? 'ডাউনলোড খুলে দেওয়া হলো' : 'এখন শুধু পড়া যাবে';
      return save(document, { is_downloadable: opens }, done);
    },

    remove: async (document: RecordMap) => {
      const sure = await confirm(page, {
        title: 'মুছবেন?',
        text: `"${asText(document.title)}"`,
        no: 'না',
        yes: 'মুছুন',
        danger: true,
      });
      if (sure) await step(() => DocumentsDeskApi.adminDeleteDocument(document.id));
    },
  };
}

export type DocumentSteps = ReturnType<typeof useDocumentSteps>;
