/*
 * Shows the folders of one category and opens the dialogs and the screen that work on them. The
 * category and the shelf come from the caller, and a pick in the shelf select goes back through
 * onShelf, so no choice is held here. foldersAt narrows the full list to that place for the strip,
 * while the form and the folder's own screen are handed the list uncut.
 */
import { DocumentsDeskApi } from '../../api/desks/documents_calls';
import { Select } from '../../kit/fields/select';
import { Column } from '../../kit/look/layout';
import { usePage } from '../../kit/page/page_context';
import { asText, type RecordMap } from '../../util/parse';
import { FolderDocsScreen } from '../pages';
import { askToDelete } from '../shared/ask_to_delete';
import { isOnShelves } from './categories';
import { FolderForm } from './folder_form';
import { FolderStrip } from './folder_strip';
import { foldersAt } from './library';

interface Props {
  /**
   * A shelf is a track's id. Null means that none is chosen, and the select is then given 0.
   */
  place: { category: string; shelf: number | null };
  onShelf: (trackId: number) => void;
  tracks: readonly RecordMap[];
  /** The folders of all categories. */
  folders: readonly RecordMap[];
  /** Puts a document into a folder. */
  onFill: (folder: RecordMap) => unknown;
}

/** The folders of one category. Where it is divided into shelves: the folders of the chosen shelf. */
export function CategoryFolders({ place, onShelf, tracks, folders, onFill }: Props) {
  const page = usePage();
  const { category, shelf } = place;

  // Without a folder the form creates one. The shelf goes along only where the category is
  // divided: for 'misc' the form gets null, even if the page still holds a shelf.
  const edit = (folder?: RecordMap) =>
    page.dialog(
      () => (
        <FolderForm
          category={category}
          folder={folder}
          shelf={isOnShelves(category) ? shelf : null}
          tracks={tracks}
          folders={folders}
        />
      ),
      { dismissible: 'back' },
    );

  const remove = (folder: RecordMap) =>
    askToDelete(page, {
      title: 'ফোল্ডার মুছবেন?',
      text: `"${asText(folder.name)}" — ভেতরের ফাইলগুলো মুছবে না, "অন্যান্য"-তে চলে যাবে।`,
      yes: 'মুছুন',
      // Handed over as a function, so putting the question sends nothing by itself.
      remove: () => DocumentsDeskApi.adminDeleteDocFolder(folder.id),
    });

  return (
    <Column gap={14}>
      {isOnShelves(category) && (
        <Select
          label="পরীক্ষার তাক"
          helper="শিক্ষার্থী এই তাকে ট্যাপ করলে নিচের ফোল্ডারগুলো দেখবে"
          choices={tracks.map((track) => ({
            value: track.id,
            label: [track.name, track.category].map(asText).filter(Boolean).join('  ·  '),
          }))}
          value={shelf ?? 0}
          onChange={onShelf}
        />
      )}
      <FolderStrip
        folders={foldersAt(place, folders)}
        onAdd={() => edit()}
        onOpen={(folder) => void page.push(<FolderDocsScreen folder={folder} folders={folders} />)}
        onFill={onFill}
        onEdit={edit}
        onDelete={remove}
      />
    </Column>
  );
}
