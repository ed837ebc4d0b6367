import { demoCorrections, demoDocuments, demoFolders } from './demo_library';
import type { Correction, DocFolder, LibraryDocument } from './library';

export interface DocumentsWorld {
  documents: LibraryDocument[];
  docFolders: DocFolder[];
  docCorrections: Correction[];
}

export const documentsWorld = (now: number): DocumentsWorld => ({
  documents: demoDocuments(now),
  docFolders: demoFolders(),
  docCorrections: demoCorrections(now),
});
