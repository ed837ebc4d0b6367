/*
 * Lets administrators list, add and change the library's documents, and takes in the desks for
 * folders and uploads. What is sent goes through read, which checks it and builds the record,
 * while fileOf decides which file the record gets. An uploaded PDF comes in by its token, an image
 * within the request itself. Every answer about a document has the shape that reply gives it.
 */
import { recordEndpoints } from '../record_endpoints';
import { refuseField } from '../refusal';
import { adminFamily, text } from '../request';
import type { World } from '../world';
import { categoryOf, folderDesk } from './folder_desk';
import { documentsIn, type LibraryDocument, type StoredFile, sizeKb, storedFile } from './library';
import { takeUpload, uploadDesk } from './upload_desk';

/** The library, as administrators fill it. */
export const documentDesk = adminFamily();
documentDesk.route('/', folderDesk);
documentDesk.route('/', uploadDesk);

documentDesk.get('/documents', (c) => {
  const wanted = c.req.query('category');
  // Without a category all documents are listed, hidden ones too, since this doesn't go through
  // the students' openDocuments.
  const found = documentsIn(c.var.world, ({ category }) => !wanted || category === wanted);
  return c.json(found.map(reply));
});

const KINDS = ['pdf', 'image', 'text', 'link', 'file'] as const;

recordEndpoints<LibraryDocument>(documentDesk, '/documents', {
  list: (c) => c.var.world.documents,
  changedBy: 'PUT',
  missing: 'নথিটি আর নেই।',
  read: (sent, old, c) => {
    const { world } = c.var;
    const kind = KINDS.find((one) => one === sent.kind) ?? refuseField('kind', 'ধরন বেছে নিন');
    const body = text(sent.body).trim();
    const url = text(sent.url).trim();
    if (kind === 'text' && !body) refuseField('body', 'পোস্টের লেখা দিন');
    if (kind === 'link' && !url) refuseField('url', 'লিংক দিন');
    const category = categoryOf(sent.category);
    const title = text(sent.title).trim() || refuseField('title', 'শিরোনাম দিন');
    // This comes after the checks that can refuse: a token works only once, so a missing title
    // must not use it up.
    const file = fileOf(world, sent, kind, old);
    // An unknown folder becomes none instead of an error. The page count holds only while the file
    // is the very same object, so a new file sets it to null; views, downloads and the creation
    // time outlive every edit.
    return {
      kind,
      title,
      description: text(sent.description),
      body,
      url,
      category,
      folderId: world.docFolders.find(({ id }) => id === sent.folder_id)?.id ?? null,
      file,
      isVisible: sent.is_visible !== false,
      isDownloadable: sent.is_downloadable !== false,
      pages: file && file === old?.file ? old.pages : null,
      views: old?.views ?? 0,
      downloads: old?.downloads ?? 0,
      createdAt: old?.createdAt ?? world.now(),
    };
  },
  reply,
});

/** The one that was sent, or that of before where it is still of the kind. */
function fileOf(
  world: World,
  { upload_token, data, mime }: Record<string, unknown>,
  kind: LibraryDocument['kind'],
  old: LibraryDocument | undefined,
): StoredFile | null {
  // A document that turns into text or a link loses the file it had.
  if (kind === 'text' || kind === 'link') return null;
  if (kind === 'pdf' && upload_token) return takeUpload(world, text(upload_token));
  if (kind === 'image' && data) {
    const bytes = new Uint8Array(Buffer.from(text(data), 'base64'));
    // The bytes are decoded already, so the stored file only hands them out.
    return storedFile(text(mime), () => bytes);
  }
  // A PDF edited without a new token keeps its file; turned into an image without data, it is
  // refused.
  return old?.kind === kind ? old.file : refuseField('file', 'ফাইল বেছে নিন');
}

/**
 * The names of the editable fields are those that read takes. The size is reckoned from the bytes,
 * so a reply makes a demo file that nobody has asked for yet.
 */
function reply(document: LibraryDocument) {
  return {
    id: document.id,
    category: document.category,
    folder_id: document.folderId,
    kind: document.kind,
    title: document.title,
    description: document.description,
    body: document.body,
    url: document.url,
    is_visible: document.isVisible,
    is_downloadable: document.isDownloadable,
    has_file: document.file !== null,
    size_kb: sizeKb(document),
    views: document.views,
    downloads: document.downloads,
  };
}
