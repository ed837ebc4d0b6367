import { demoDocuments, demoFolders } from './demo_library';
import type { DocFolder, LibraryDocument } from './library';
import type { DocUpload } from './upload_desk';

export interface DocumentsWorld {
  documents: LibraryDocument[];
  docFolders: DocFolder[];
  /** Files on their way, and those that no document has taken yet. */
  docUploads: DocUpload[];
}

export const documentsWorld = (now: number): DocumentsWorld => ({
  documents: demoDocuments(now),
  docFolders: demoFolders(),
  docUploads: [],
});
