/*
 * Lets administrators add, change and remove folders. A folder's category decides whether it must
 * have a track, and categoryOf, which the document desk shares, refuses unknown categories.
 * Documents point to their folder by number, so removing a folder has to release them as well.
 */
import { recordEndpoints } from '../record_endpoints';
import { drop, recordById } from '../records';
import { refuseField } from '../refusal';
import { adminFamily, text } from '../request';
import { CATEGORIES, type CategoryKey, type DocFolder } from './library';

/** The library's folders, as administrators arrange them. */
export const folderDesk = adminFamily();

/** Its documents stay, in no folder. */
folderDesk.delete('/doc-folders/:id', (c) => {
  const { docFolders, documents } = c.var.world;
  const folder = recordById(docFolders, c.req.param('id'), MISSING);
  drop(docFolders, (one) => one === folder);
  // A document left with the number of a removed folder would be closed to students, as
  // openDocuments wants its folder among the open ones. Released from a hidden folder, a visible
  // document opens again.
  for (const document of documents) {
    if (document.folderId === folder.id) document.folderId = null;
  }
  return c.json({});
});

/**
 * This must stand above the call below, which reads it at once; the handler above reads it only
 * when a request comes.
 */
const MISSING = 'ফোল্ডারটি আর নেই।';

recordEndpoints<DocFolder>(folderDesk, '/doc-folders', {
  list: (c) => c.var.world.docFolders,
  changedBy: 'POST',
  missing: MISSING,
  read: (sent, _, c) => {
    const category = categoryOf(sent.category);
    // A folder under "previous" is refused without a known track; under "misc" the track is null
    // even if one was sent.
    const isOnShelf = CATEGORIES.some(({ key, mode }) => key === category && mode === 'shelf');
    const track = c.var.world.tracks.find(({ id }) => id === sent.exam_track_id);
    return {
      name: text(sent.name).trim() || refuseField('name', 'ফোল্ডারের নাম দিন'),
      description: text(sent.description),
      category,
      trackId: isOnShelf
        ? (track?.id ?? refuseField('exam_track_id', 'কোন তাকের ফোল্ডার তা বেছে নিন'))
        : null,
      isVisible: sent.is_visible !== false,
    };
  },
  reply: (folder, c) => {
    const { documents, tracks } = c.var.world;
    // Hidden documents count here too, so the number can be higher than the one students see.
    const inside = documents.filter(({ folderId }) => folderId === folder.id);
    const total = (of: 'views' | 'downloads') => inside.reduce((sum, one) => sum + one[of], 0);
    return {
      id: folder.id,
      name: folder.name,
      category: folder.category,
      exam_track_id: folder.trackId,
      track_name: tracks.find(({ id }) => id === folder.trackId)?.name ?? null,
      description: folder.description,
      is_visible: folder.isVisible,
      count: inside.length,
      views: total('views'),
      downloads: total('downloads'),
    };
  },
});

/**
 * The key is taken from CATEGORIES and not from the request, which turns an unknown value into a
 * checked CategoryKey.
 */
export const categoryOf = (key: unknown): CategoryKey =>
  CATEGORIES.find((category) => category.key === key)?.key ??
  refuseField('category', 'ক্যাটাগরি বেছে নিন');
