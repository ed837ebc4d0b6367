/*
 * Shows the library with chips for the categories, the folders of the chosen category and the
 * documents that fit the choice. The page's body is drawn from the documents; the folders and
 * tracks load beside them and may still be missing, so each part that needs them tests for them.
 * The chosen category and shelf are held here and decide, through documentsAt and CategoryFolders,
 * what is seen. Adding, editing and filling a folder all open the same form.
 */
import { Pencil, Plus } from 'lucide-react';
import { useState } from 'react';
import { DocumentsDeskApi } from '../../api/desks/documents_calls';
import { QuestionsDeskApi } from '../../api/desks/questions_calls';
import { Chips } from '../../kit/fields/chips';
import { Button, IconButton } from '../../kit/look/button';
import { Empty } from '../../kit/look/empty';
import { Column } from '../../kit/look/layout';
import { useLoad } from '../../kit/page/load';
import { LongList } from '../../kit/page/long_list';
import { usePage } from '../../kit/page/page_context';
import { asInt, asRecords, asText, type RecordMap } from '../../util/parse';
import { DOCUMENT_CATEGORIES } from '../../widgets/document_categories';
import { DeskPage } from '../shared/desk_page';
import { docCategoryName, docHasFolders, isOnShelves } from './categories';
import { CategoryFolders } from './category_folders';
import { useDocumentActions } from './document_actions';
import { isPicked } from './document_draft';
import { DocumentForm } from './document_form';
import { DocumentRow } from './document_row';
import { documentsAt } from './library';
import { MissingLists } from './missing_lists';

/** The whole library that students read: its documents, and the folders in which they lie. */
export function DocumentsTab() {
  const page = usePage();
  const documents = useLoad(async () => asRecords(await DocumentsDeskApi.adminDocuments()), []);
  const folders = useLoad(async () => asRecords(await DocumentsDeskApi.adminDocFolders()), []);
  const tracks = useLoad(async () => asRecords(await QuestionsDeskApi.adminTracks()), []);
  const actions = useDocumentActions();
  // Null is the choice of all categories, the first of the chips.
  const [category, setCategory] = useState<string | null>(null);
  // Null until a shelf is picked. It is kept when the category changes, so 'previous' and
  // 'job_solution' open at the same shelf.
  const [chosen, setChosen] = useState<number | null>(null);

  const [known, shelves] = [folders.value, tracks.value];
  // With tracks 5 and 8 loaded and nothing picked, the shelf is 5; after a pick of 8 it is 8. It
  // stays null while nothing is picked and the tracks are missing or empty.
  const shelf = chosen ?? shelves?.[0]?.id ?? null;

  // The page's category goes along for a stored document too, but draftOf prefers the stored one.
  // For a new document under "all" it is null, and the form starts at 'previous'. Folders that
  // haven't loaded become an empty list.
  const edit = (document?: RecordMap, folderId?: number) =>
    page.dialog(() => (
      <DocumentForm
        document={document}
        category={category}
        folderId={folderId}
        folders={known ?? []}
        documents={documents.value}
      />
    ));

  return (
    <DeskPage
      of={documents}
      retry
      onPull={() => void Promise.all([documents.pull(), folders.reload()])}
      float={
        <Button fit icon={<Plus size={20} />} onPress={() => edit()}>
          নতুন ডকুমেন্ট
        </Button>
      }
    >
      {(all) => {
        // The folders may still be undefined here, since only the documents are sure to have
        // loaded.
        const shown = documentsAt({ category, shelf }, all, known);
        // The counts on the chips come from the whole list, not from what is shown. The folders
        // appear only once their list is there, and in a divided category also the tracks, as
        // there would be no shelf to choose from without them. For 'misc' they appear without
        // waiting for the tracks.
        return (
          <Column gap={18}>
            <Chips
              label="ক্যাটাগরি"
              choices={[
                { value: null, label: `সব (${all.length})` },
                ...DOCUMENT_CATEGORIES.map(({ key, label }) => ({
                  value: key,
                  label: `${label} (${all.filter((document) => document.category === key).length})`,
                })),
              ]}
              value={category}
              onChange={setCategory}
            />
            <MissingLists of={[folders, tracks]} />
            {category &&
              docHasFolders(category) &&
              known &&
              (shelves || !isOnShelves(category)) && (
                <CategoryFolders
                  place={{ category, shelf }}
                  onShelf={setChosen}
                  tracks={shelves ?? []}
                  folders={known}
                  onFill={(folder) => edit(undefined, folder.id)}
                />
              )}
            {shown.length > 0 ? (
              <LongList>
                {shown.map((document) => (
                  <DocumentRow
                    key={document.id}
                    document={document}
                    about={({ size, hidden, read, taken }) => [
                      docCategoryName(asText(document.category)),
                      document.folder_id != null && `📁 ${folderName(known, document)}`,
                      asText(document.kind),
                      size,
                      hidden,
                      read,
                      taken,
                    ]}
                    actions={actions}
                    hasDownload={isPicked(asText(document.kind))}
                  >
                    <IconButton
                      icon={<Pencil size={20} />}
                      label="সম্পাদনা"
                      onPress={() => edit(document)}
                    />
                  </DocumentRow>
                ))}
              </LongList>
            ) : (
              <Empty>কোনো ডকুমেন্ট নেই</Empty>
            )}
          </Column>
        );
      }}
    </DeskPage>
  );
}

/**
 * The document's folder_id is read as a number first, because the comparison with the folder's id
 * is strict. A dash is given when the folders haven't loaded, when none matches and when the name
 * is empty.
 */
const folderName = (folders: readonly RecordMap[] | undefined, { folder_id }: RecordMap): string =>
  asText(folders?.find(({ id }) => id === asInt(folder_id))?.name) || '—';
