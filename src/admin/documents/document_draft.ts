import { Refusal } from '../../util/failure';
import { asId, asText, type JsonMap } from '../../util/parse';
import { docHasFolders } from './categories';

/** What a document may be, as the form offers it. */
export const KINDS = [
  { value: 'pdf', label: 'PDF ফাইল' },
  { value: 'image', label: 'ছবি' },
  { value: 'text', label: 'লেখা পোস্ট' },
  { value: 'link', label: 'বাইরের লিংক' },
];

/** Where a new document is to stand, if the page says so. */
export interface Place {
  category?: string | null;
  folderId?: number | null;
}

export type DocumentDraft = ReturnType<typeof draftOf>;

export const draftOf = (document: JsonMap = {}, { category, folderId }: Place = {}) => ({
  category: asText(document.category) || category || 'previous',
  kind: asText(document.kind) || 'pdf',
  title: asText(document.title),
  description: asText(document.description),
  body: asText(document.body),
  url: asText(document.url),
  isVisible: document.is_visible !== false,
  isDownloadable: document.is_downloadable !== false,
  folderId: asId(document.folder_id) ?? folderId ?? null,
});

/** Whether a document of this kind is a file that is picked from the device. */
export const isPicked = (kind: string): boolean => kind === 'pdf' || kind === 'image';

/** A stored document keeps its file as long as it stays of its kind. */
export const needsFile = ({ kind }: DocumentDraft, document: JsonMap | undefined): boolean =>
  isPicked(kind) && document?.kind !== kind;

/** What the backend is sent, but for the file. What is missing is refused, one thing at a time. */
export function documentBody(draft: DocumentDraft): JsonMap {
  const body = bodyOf(draft);
  if (!body.title) throw new Refusal('শিরোনাম দিন', 'title');
  if (body.body === '') throw new Refusal('পোস্টের লেখা দিন', 'body');
  if (body.url === '') throw new Refusal('লিংক দিন', 'url');
  return body;
}

const bodyOf = ({ category, kind, ...draft }: DocumentDraft): JsonMap => ({
  category,
  title: draft.title.trim(),
  description: draft.description.trim(),
  kind,
  is_visible: draft.isVisible,
  is_downloadable: kind === 'text' || kind === 'link' || draft.isDownloadable,
  folder_id: docHasFolders(category) ? draft.folderId : null,
  ...(kind === 'text' && { body: draft.body.trim() }),
  ...(kind === 'link' && { url: draft.url.trim() }),
});

/**
 * Of a stored document, what was changed in the form: somebody else may have changed the rest while a
 * large file was on its way.
 */
export function changesOf(stored: JsonMap, body: JsonMap): JsonMap {
  const before = bodyOf(draftOf(stored));
  return Object.fromEntries(Object.entries(body).filter(([key, value]) => value !== before[key]));
}
