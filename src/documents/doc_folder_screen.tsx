/*
 * Loads the documents of one folder and lists them as rows, with a menu for their order and, in
 * longer folders, a search field. What was typed and the order chosen are state of the page and
 * are applied on each render to what was loaded, so neither of them asks the backend again. A row
 * can have the folder loaded anew through its `onDone`.
 */
import { ArrowDownWideNarrow, Folder } from 'lucide-react';
import { useState } from 'react';
import { DocumentApi } from '../api/document_calls';
import { SearchField } from '../kit/fields/search_box';
import { chooseFrom } from '../kit/layers/menu';
import { IconButton } from '../kit/look/button';
import { Empty } from '../kit/look/empty';
import { Text } from '../kit/look/text';
import { ListPage } from '../kit/page/list_page';
import { useLoad } from '../kit/page/load';
import { LongList } from '../kit/page/long_list';
import { usePage } from '../kit/page/page_context';
import type { SavedArgs } from '../resume/resumable';
import { bn } from '../util/digits';
import { asRecords } from '../util/parse';
import { fetchPdfCode } from '../widgets/pdf/pdf_code';
import { type DocumentOrder, ordered } from './folder_order';
import { PdfRow } from './pdf_row';

interface Props {
  id: number;
  name: string;
}

/**
 * The values are the cases of the switch in `ordered`: a new order needs a case there as well as a
 * label here.
 */
const ORDERS: readonly { value: DocumentOrder; label: string }[] = [
  { value: 'newest', label: 'নতুন আগে' },
  { value: 'mostRead', label: 'বেশি পঠিত' },
  { value: 'name', label: 'নাম অনুসারে' },
];

/** How many documents are seen at a glance: longer lists have a search. */
const FEW = 6;

/** The documents of one folder. */
export function DocFolderScreen({ id, name }: Props) {
  const page = usePage();
  const [order, setOrder] = useState<DocumentOrder>('newest');
  const [query, setQuery] = useState('');
  const folder = useLoad(async () => {
    const documents = asRecords((await DocumentApi.docFolder(id)).items);
    // Asked for ahead of a tap, and only where the folder holds a PDF. The list doesn't wait for
    // it.
    if (documents.some(({ kind }) => kind === 'pdf')) fetchPdfCode();
    return documents;
  }, [id]);
  const chooseOrder = async (anchor: Element) => {
    const wanted = await chooseFrom(page, anchor, ORDERS, { chosen: order, label: 'ক্রম' });
    // Where nothing was chosen, the order stays as it was.
    if (wanted) setOrder(wanted);
  };
  return (
    <ListPage
      title={name}
      actions={
        <IconButton icon={<ArrowDownWideNarrow size={22} />} label="ক্রম" onPress={chooseOrder} />
      }
      of={folder}
      retry={false}
      gap={12}
    >
      {(documents) => {
        // Worked out from the whole list each time. `ordered` sorts the new array that its filter
        // made, so `documents` keeps the order of the backend and 'newest' can be had again after
        // 'name'.
        const shown = ordered(documents, query, order);
        // Search field and total go by the whole folder, not by what was found: of 7 documents
        // with 1 found, the field stays and the total still says 7. Going by the found ones would
        // take the field away while somebody types.
        return (
          <>
            {documents.length > FEW && (
              <SearchField hint="এই ফোল্ডারে খুঁজুন…" value={query} onChange={setQuery} />
            )}
            <Text weight={700}>{`মোট পিডিএফ: ${bn(documents.length)}`}</Text>
            {shown.length > 0 ? (
              <LongList>
                {shown.map((document) => (
                  <PdfRow key={document.id} document={document} onDone={folder.reload} />
                ))}
              </LongList>
            ) : (
              <Empty icon={<Folder size={40} />}>এই ফোল্ডারে এখনো কিছু নেই</Empty>
            )}
          </>
        );
      }}
    </ListPage>
  );
}

DocFolderScreen.resumeAs = ({ id, name }: Props) => ({ id, name });
// Reads the keys that `resumeAs` writes, so the two must change together. Order and query aren't
// among them and start afresh.
DocFolderScreen.resumeFrom = (saved: SavedArgs): Props => ({
  id: saved.int('id'),
  name: saved.text('name', ''),
});
