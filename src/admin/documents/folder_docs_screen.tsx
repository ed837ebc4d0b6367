/*
 * Shows one folder as a page of its own, with its documents, a button to upload many PDFs and one
 * to add a single document. One load supplies both the rows and the list that the bulk upload is
 * given. The folder itself comes from the caller and isn't loaded here, so the title and subtitle
 * stay as they were passed in.
 */
import { FilePlus2, Upload } from 'lucide-react';
import { DocumentsDeskApi } from '../../api/desks/documents_calls';
import { Button } from '../../kit/look/button';
import { Empty } from '../../kit/look/empty';
import { Column, ResponsiveCenter } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { Loaded, useLoad } from '../../kit/page/load';
import { LongList } from '../../kit/page/long_list';
import { Page } from '../../kit/page/page';
import { usePage } from '../../kit/page/page_context';
import { Renewing } from '../../kit/page/renewing';
import { asInt, asRecords, asText, type RecordMap } from '../../util/parse';
import { docCategoryName } from './categories';
import { useDocumentActions } from './document_actions';
import { DocumentForm } from './document_form';
import { DocumentRow } from './document_row';
import { bulkUpload } from './upload/bulk_upload';
import { usePdfLimit } from './upload/pdf_limit';

interface Props {
  folder: RecordMap;
  /** The folders of the whole library. */
  folders: readonly RecordMap[];
}

/** The documents of one folder, and the way to add many of them at once. */
export function FolderDocsScreen({ folder, folders }: Props) {
  const page = usePage();
  const category = asText(folder.category);
  const limit = usePdfLimit();
  const documents = useLoad(async () => {
    // The backend is asked for the whole category, and the folder is picked out here: for folder 4
    // of 'misc', a document from folder 7 arrives too and is dropped.
    const all = asRecords(await DocumentsDeskApi.adminDocuments(category));
    return all.filter(({ folder_id }) => asInt(folder_id) === folder.id);
  }, [folder.id, category]);
  const actions = useDocumentActions();

  // The new document starts in this folder and its category. The form's documents are left out, as
  // they stand for the whole library and this page has loaded only a part of it.
  const addOne = () =>
    page.dialog(() => <DocumentForm category={category} folderId={folder.id} folders={folders} />);
  // No place is needed: the stored document brings its own category and folder.
  const edit = (document: RecordMap) =>
    page.dialog(() => <DocumentForm document={document} folders={folders} />);
  // The rows and the size limit are those of the latest render when the button is pressed.
  const pickMany = () => bulkUpload(page, { folder, documents: documents.value, limit });

  // An empty track name falls out, so a folder that stands on no shelf shows its category alone,
  // without a dangling dot.
  const place = [docCategoryName(category), asText(folder.track_name)].filter(Boolean);
  return (
    <Page
      title={asText(folder.name)}
      subtitle={place.join(' · ')}
      head={<Renewing of={documents} />}
      onPull={documents.pull}
      fill
    >
      <Loaded of={documents}>
        {(rows) => (
          <ResponsiveCenter maxWidth={760} padding={16}>
            <Column gap={12}>
              <Button icon={<Upload size={20} />} onPress={() => void pickMany()}>
                PDF আপলোড করুন (একসাথে অনেকগুলো)
              </Button>
              <Button kind="outlined" icon={<FilePlus2 size={20} />} onPress={() => addOne()}>
                একটি ডকুমেন্ট (নাম/বিবরণসহ)
              </Button>
              <Text note>{HELP}</Text>
              <Text heading={2}>{`ফাইল (${rows.length})`}</Text>
              {rows.length > 0 ? (
                <LongList>
                  {rows.map((document) => (
                    <DocumentRow
                      key={document.id}
                      document={document}
                      about={({ size, read, taken, hidden }) => [size, read, taken, hidden]}
                      actions={actions}
                      hasDownload
                      onOpen={() => edit(document)}
                    />
                  ))}
                </LongList>
              ) : (
                <Empty>এই ফোল্ডারে এখনো কোনো ফাইল নেই</Empty>
              )}
            </Column>
          </ResponsiveCenter>
        )}
      </Loaded>
    </Page>
  );
}

/**
 * The advice rests on the rows above: a tap opens the form through onOpen, and the download icon
 * is there because hasDownload is set. It has to change together with them.
 */
const HELP = `একসাথে আপলোডে শিরোনাম হয় ফাইলের নাম — পরে যেকোনো ফাইলে ট্যাপ করে বদলানো যায়। এক ফাইল সর্বোচ্চ ১৫MB।
আপলোডের সময়ই ঠিক করবেন ডাউনলোড করতে দেবেন কি না; পরে ⬇ আইকনে ট্যাপ করে যেকোনো ফাইলে বদলানো যায়।`;
