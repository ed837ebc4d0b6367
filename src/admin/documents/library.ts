import { asInt, type RecordMap } from '../../util/parse';
import { docHasFolders, isOnShelves } from './categories';

/** What is looked at: a category, or with null all of them, and in some the shelf of one track. */
export interface Place {
  category: string | null;
  shelf: number | null;
}

/** The folders of the category; on its shelves those of one track, and without one those of none. */
export function foldersAt({ category, shelf }: Place, folders: readonly RecordMap[]): RecordMap[] {
  if (!docHasFolders(category)) return [];
  const track = isOnShelves(category) ? shelf : null;
  return folders.filter(
    (folder) => folder.category === category && asInt(folder.exam_track_id) === track,
  );
}

/**
 * The documents of the category. On a shelf those in other shelves' folders are left out; until the
 * folders are known, none is.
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
