import type { Track } from '../exams/tracks';
import type { World } from '../world';
import { type DocFolder, documentsIn, type LibraryDocument } from './library';

/*
 * What of the library is open to students: no hidden document or folder, and no shelf that is off.
 */

export const openTracks = (world: World): Track[] =>
  world.tracks.filter(({ isInDocuments }) => isInDocuments);

export function openFolders(world: World): DocFolder[] {
  const shelves = new Set(openTracks(world).map(({ id }) => id));
  return world.docFolders.filter(
    ({ isVisible, trackId }) => isVisible && (trackId === null || shelves.has(trackId)),
  );
}

/** What lies in a closed folder is closed with it. */
export function openDocuments(
  world: World,
  matches: (document: LibraryDocument) => boolean = () => true,
): LibraryDocument[] {
  const folders = new Set(openFolders(world).map(({ id }) => id));
  return documentsIn(
    world,
    (document) =>
      document.isVisible &&
      (document.folderId === null || folders.has(document.folderId)) &&
      matches(document),
  );
}
