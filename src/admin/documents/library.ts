import { asInt, type RecordMap } from '../../util/parse';
import { docHasFolders, isOnShelves } from './categories';

/**
 * What the library's page shows: one category, or all with null; and in some categories the shelf of one
 * track.
 */
export interface Place {
  category: string | null;
  shelf: number | null;
}

/**
 * The folders of a category. On a shelf only those of its track, and without a chosen track those that have
 * none.
 */
export function foldersAt({ category, shelf }: Place, folders: readonly RecordMap[]): RecordMap[] {
  if (!docHasFolders(category)) return [];
  const track = isOnShelves(category) ? shelf : null;
  return folders.filter(
    (folder) => folder.category === category && asInt(folder.exam_track_id) === track,
  );
}

/**
 * The documents of a category. On a shelf the documents in other shelves' folders are left out; before the
 * folders are known, all are shown.
 */
export function documentsAt(
  place: Place,
  documents: readonly RecordMap[],
  folders: readonly RecordMap[] | undefined,
): readonly RecordMap[] {
  const { category, shelf } = place;
  if (category === null) return documents;
  const inside = documents.filter((document) => document.category === category);
  if (!folders || shelf === null || !isOnShelves(category)) return inside;
  const here = new Set(foldersAt(place, folders).map(({ id }) => id));
  return inside.filter(({ folder_id }) => folder_id == null || here.has(asInt(folder_id) ?? 0));
}
