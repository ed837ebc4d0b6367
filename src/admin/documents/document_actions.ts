/*
 * Builds the actions of a document's row: its two switches and its deletion. Both switches go
 * through save, which sends just the one changed field with the document's id, under page.attempt.
 */
import { DocumentsDeskApi } from '../../api/desks/documents_calls';
import { showSnack } from '../../kit/layers/messenger';
import { usePage } from '../../kit/page/page_context';
import { asFlag, asText, type JsonMap, type RecordMap } from '../../util/parse';
import { askToDelete } from '../shared/ask_to_delete';

/** What can be done with a document from its row, without opening its form. */
export function useDocumentActions() {
  const page = usePage();

  const save = (document: RecordMap, change: JsonMap) =>
    page.attempt(() => DocumentsDeskApi.adminSaveDocument(change, document.id));

  return {
    toggleVisible: (document: RecordMap) =>
      save(document, { is_visible: !asFlag(document.is_visible) }),

    toggleDownloadable: async (document: RecordMap) => {
      // Only a stored false counts as closed. A document without the field is open, so the tap
      // sends false and closes it.
      const opens = document.is_downloadable === false;
      // The words need a save that succeeded and a page that is still shown when the answer comes.
      if (!(await save(document, { is_downloadable: opens })) || !page.shown) return;
      showSnack(opens ? 'ডাউনলোড খুলে দেওয়া হলো' : 'এখন শুধু পড়া যাবে');
    },

    remove: (document: RecordMap) =>
      askToDelete(page, {
        title: 'মুছবেন?',
        text: `"${asText(document.title)}"`,
        yes: 'মুছুন',
        remove: () => DocumentsDeskApi.adminDeleteDocument(document.id),
      }),
  };
}

export type DocumentActions = ReturnType<typeof useDocumentActions>;
