import type { World } from '../world';

/** The shelves of the library, in the order in which students see them. */
export const CATEGORIES = [
  { key: 'previous', label: 'বিগত প্রশ্ন', mode: 'shelf' },
  { key: 'job_solution', label: 'জব সলিউশন', mode: 'shelf' },
  { key: 'recent', label: 'সাম্প্রতিক', mode: 'list' },
  { key: 'correction', label: 'সংশোধনী কোর্স', mode: 'course' },
  { key: 'misc', label: 'বিবিধ PDF', mode: 'folder' },
] as const;

export type CategoryKey = (typeof CATEGORIES)[number]['key'];

/** A folder of the library; on a shelf it belongs to a track. */
export interface DocFolder {
  id: number;
  name: string;
  description: string;
  category: CategoryKey;
  trackId: number | null;
  isVisible: boolean;
}

export interface LibraryDocument {
  id: number;
  /** A "file" is neither of the others: students open it outside the client. */
  kind: 'text' | 'image' | 'link' | 'pdf' | 'file';
  title: string;
  description: string;
  body: string;
  url: string;
  category: CategoryKey;
  folderId: number | null;
  file: StoredFile | null;
  isVisible: boolean;
  isDownloadable: boolean;
  pages: number | null;
  views: number;
  downloads: number;
  createdAt: number;
}

/** Demo files are made when somebody first asks for them. */
export interface StoredFile {
  type: string;
  readonly bytes: Uint8Array<ArrayBuffer>;
}

export function storedFile(type: string, make: () => Uint8Array<ArrayBuffer>): StoredFile {
  let made: Uint8Array<ArrayBuffer> | undefined;
  return {
    type,
    get bytes() {
      made ??= make();
      return made;
    },
  };
}

/** A document with the editor's own defaults. */
export const libraryDocument = (
  own: Pick<LibraryDocument, 'id' | 'kind' | 'title' | 'createdAt'> & Partial<LibraryDocument>,
): LibraryDocument => ({
  description: '',
  body: '',
  url: '',
  category: 'recent',
  folderId: null,
  file: null,
  isVisible: true,
  isDownloadable: true,
  pages: null,
  views: 0,
  downloads: 0,
  ...own,
});

export const sizeKb = ({ file }: LibraryDocument): number =>
  file ? Math.ceil(file.bytes.length / 1024) : 0;

/** Newest first, as every list has them. */
export const documentsIn = (world: World, matches: (document: LibraryDocument) => boolean) =>
  world.documents.filter(matches).toSorted((a, b) => b.createdAt - a.createdAt || b.id - a.id);
