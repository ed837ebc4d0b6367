import type { Subsystem } from '../subsystem';
import { docFiles } from './doc_files';
import { documentDesk } from './document_desk';
import { documents } from './documents';
import { type DocumentsWorld, documentsWorld } from './world';

/** The library of documents that administrators publish. */
export const documentLibrary: Subsystem<DocumentsWorld> = {
  world: documentsWorld,
  families: [documents, docFiles],
  adminFamilies: [documentDesk],
};
