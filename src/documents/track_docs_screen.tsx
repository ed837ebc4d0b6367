/*
 * Loads one track's folders for one category and lists them under a search field, with an entry to
 * the exam archive when there are exams. The reply is filtered in memory on each render, so typing
 * asks for nothing new. Tapping a folder or the archive pushes a further screen. Two functions
 * attached to the component turn its props into saved arguments and back, so the screen can be
 * rebuilt later.
 */
import { Archive, Folder, FolderX } from 'lucide-react';
import { useState } from 'react';
import { DocumentApi } from '../api/document_calls';
import { SearchField } from '../kit/fields/search_box';
import { Empty } from '../kit/look/empty';
import { IconSquare } from '../kit/look/icon_square';
import { Row } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { ListPage } from '../kit/page/list_page';
import { useLoad } from '../kit/page/load';
import { LongList } from '../kit/page/long_list';
import { usePage } from '../kit/page/page_context';
import { ArchiveScreen, DocFolderScreen } from '../pages';
import type { SavedArgs } from '../resume/resumable';
import { bn } from '../util/digits';
import { asInt, asRecords, asText, type JsonMap, type RecordMap } from '../util/parse';
import { Entry } from './entry';
import { isFound } from './folder_order';

interface Props {
  trackId: number;
  name: string;
  /** The key of a category of documents, and its label. */
  category: string;
  label: string;
}

/** The folders that one track has in one category. */
export function TrackDocsScreen({ trackId, name, category, label }: Props) {
  const page = usePage();
  // Kept here rather than in the field, because the list below is filtered by it and the field
  // only reports changes.
  const [query, setQuery] = useState('');
  // Both values are dependencies, so a change of track or category loads again; the query is not
  // among them.
  const track = useLoad(() => DocumentApi.docTrack(trackId, category), [trackId, category]);
  const open = (folder: RecordMap) =>
    void page.push(<DocFolderScreen id={folder.id} name={asText(folder.name)} />);
  // The labels swap roles here: the category's label becomes the title, and the track's name
  // labels the scope.
  const openArchive = () =>
    void page.push(<ArchiveScreen title={label} scope={{ trackId, label: name }} />);
  return (
    <ListPage title={name} subtitle={label} of={track} retry={false} gap={12}>
      {(reply) => {
        const folders = asRecords(reply.folders);
        // A folder is matched by its name and description together. The total shown above the list
        // counts `folders`, not `found`, so it stays put while someone types.
        const found = folders.filter((folder) => isFound(query, folder.name, folder.description));
        const exams = asInt(reply.archive_count) ?? 0;
        // An empty result has two texts, chosen by the trimmed query: a query of spaces alone
        // counts as no search and gets the text about a track without folders.
        return (
          <>
            <SearchField hint="ফোল্ডার খুঁজুন…" value={query} onChange={setQuery} />
            <Row justify="between" gap={10}>
              <Text weight={700}>{`মোট পিডিএফ: ${bn(asInt(reply.total_pdf) ?? 0)}`}</Text>
              <Text note>{`${bn(folders.length)} টি ফোল্ডার`}</Text>
            </Row>
            {exams > 0 && (
              <Entry
                icon={<IconSquare icon={Archive} color="gold" />}
                title="পরীক্ষার আর্কাইভ"
                titleLines={1}
                note={`${bn(exams)}টি পরীক্ষার প্রশ্ন ও সমাধান`}
                onPress={openArchive}
              />
            )}
            {found.length > 0 ? (
              <LongList>
                {found.map((folder) => (
                  <FolderCard key={folder.id} folder={folder} onOpen={() => open(folder)} />
                ))}
              </LongList>
            ) : (
              <Empty icon={<FolderX size={40} />}>
                {query.trim() ? 'কিছু পাওয়া যায়নি' : 'এই তাকে এখনো কোনো পিডিএফ ফোল্ডার যোগ হয়নি'}
              </Empty>
            )}
          </>
        );
      }}
    </ListPage>
  );
}

function FolderCard({ folder, onOpen }: { folder: JsonMap; onOpen: () => unknown }) {
  const views = asInt(folder.views) ?? 0;
  // Readings are mentioned only when there are some: 5 files and 0 views give just the file count,
  // with no trailing dot.
  const read = views > 0 ? `  ·  ${bn(views)} বার পড়া` : '';
  return (
    <Entry
      icon={<IconSquare icon={Folder} color="brand" />}
      title={asText(folder.name)}
      titleLines={2}
      note={asText(folder.description).trim()}
      onPress={onOpen}
    >
      <Row gap={10}>
        <Text note lines={1} grow>
          {asText(folder.updated_label)}
        </Text>
        <Text note whole>{`${bn(asInt(folder.count) ?? 0)} PDF${read}`}</Text>
      </Row>
    </Entry>
  );
}

// The keys written here are the ones `resumeFrom` reads, so a rename must be made in both. The
// search text isn't saved: a resumed screen starts unfiltered.
TrackDocsScreen.resumeAs = ({ trackId, name, category, label }: Props) => ({
  track: trackId,
  name,
  cat: category,
  box: label,
});
// Name and label are only shown, and fall back to an empty string; the track and category, which
// the load depends on, are read without a fallback.
TrackDocsScreen.resumeFrom = (saved: SavedArgs): Props => ({
  trackId: saved.int('track'),
  name: saved.text('name', ''),
  category: saved.text('cat'),
  label: saved.text('box', ''),
});
