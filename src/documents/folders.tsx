/*
 * Draws a category as tiles, one for each folder and a last one for the documents that lie in
 * none. A folder's tile opens a page that loads its documents by the folder's id, while the last
 * tile hands over the loose documents that are already here. Accordingly a folder's count is the
 * backend's, and the loose ones are counted on the spot.
 */
import { Folder } from 'lucide-react';
import { IconSquare } from '../kit/look/icon_square';
import { Cards } from '../kit/page/crash_card';
import { usePage } from '../kit/page/page_context';
import { DocFolderScreen } from '../pages';
import { bn } from '../util/digits';
import { asInt, asRecords, asText, type JsonMap, type RecordMap } from '../util/parse';
import { EmptyCategory } from './empty_category';
import { Entry } from './entry';
import { LooseDocumentsScreen } from './loose_documents_screen';

/** What lies in no folder. */
export const looseOf = (documents: RecordMap[]): RecordMap[] =>
  documents.filter((document) => document.folder_id == null);

interface Props {
  category: JsonMap;
  documents: RecordMap[];
}

/** A category whose documents lie in folders; the rest is in one of its own. */
export function Folders({ category, documents }: Props) {
  const page = usePage();
  const folders = asRecords(category.folders);
  // A `folder_id` that is null and one that is absent both count as no folder.
  const loose = looseOf(documents);
  // An empty folder still gets its tile. Documents that lie in folders play no part in this test.
  if (folders.length + loose.length === 0) {
    // The key picks the icon and the label goes into the text, as none is given here.
    return <EmptyCategory category={{ key: 'misc', label: category.label }} />;
  }
  return (
    <Cards gap={10}>
      {folders.map(({ id, name, description, count }) => (
        <FolderTile
          key={id}
          name={asText(name)}
          description={asText(description)}
          count={asInt(count) ?? 0}
          onOpen={() => page.push(<DocFolderScreen id={id} name={asText(name)} />)}
        />
      ))}
      {loose.length > 0 && (
        <FolderTile
          name="অন্যান্য"
          description="ফোল্ডারে রাখা হয়নি"
          count={loose.length}
          onOpen={() => page.push(<LooseDocumentsScreen documents={loose} />)}
        />
      )}
    </Cards>
  );
}

function FolderTile(props: {
  name: string;
  description: string;
  count: number;
  onOpen: () => unknown;
}) {
  // Stands alone where the description is blank, so that the note doesn't begin with a dot.
  const files = `${bn(props.count)}টি ফাইল`;
  return (
    <Entry
      icon={<IconSquare icon={Folder} color="brand" />}
      title={props.name}
      titleLines={1}
      note={props.description.trim() ? `${props.description} • ${files}` : files}
      onPress={props.onOpen}
    />
  );
}
