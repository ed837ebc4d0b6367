import { readable, type UploadProgress } from '../../../api/desks/document_upload';
import { DocumentsDeskApi } from '../../../api/desks/documents_calls';
import { inBase64 } from '../../../device/file_picker';
import { errorMessage, HttpFailure, Refusal } from '../../../util/failure';
import { pictureType } from '../../../util/file_type';
import type { JsonMap, RecordMap } from '../../../util/parse';
import { isSameValue } from '../../../util/same';
import { newRow, SureRequest } from '../../../util/sure_request';
import { changesOf } from '../document_draft';

/** A document as it was filled in, with the file that was picked for it. */
export interface FilledDocument {
  document: JsonMap;
  file: File | null;
}

type Calls = Pick<
  typeof DocumentsDeskApi,
  'adminDocuments' | 'adminSaveDocument' | 'adminUploadDocFile'
>;

/** A PDF goes up before its document, a picture along with it. */
async function fileKeys(
  { document, file }: FilledDocument,
  onProgress: UploadProgress,
  calls: Calls,
): Promise<JsonMap> {
  if (!file) return {};
  try {
    return document.kind === 'pdf'
      ? {
          upload_token: await calls.adminUploadDocFile(file, onProgress),
          mime: 'application/pdf',
        }
      : { data: await readable(inBase64(file)), mime: pictureType(file.name) };
  } catch (failure) {
    // Only the file was on its way: no document can have arrived without an answer.
    throw new Refusal(errorMessage(failure));
  }
}

/** Changes a stored document. Without a file it keeps the one that it has. */
export async function changeDocument(
  filled: FilledDocument,
  stored: RecordMap,
  onProgress: UploadProgress,
): Promise<void> {
  const { document, file } = filled;
  const changes = {
    ...changesOf(stored, document),
    // The file decides the kind, also where somebody else has changed that meanwhile.
    ...(file && { kind: document.kind, ...(await fileKeys(filled, onProgress, DocumentsDeskApi)) }),
  };
  if (Object.keys(changes).length === 0) return;
  await DocumentsDeskApi.adminSaveDocument(changes, stored.id);
}

const SHOWN = ['category', 'folder_id', 'kind', 'title'];

/** Adds a document, which is there once however the line is. `list` tells what there is. */
export function newDocument(
  onProgress: UploadProgress,
  list: () => Promise<unknown>,
  loaded?: readonly RecordMap[],
  calls: Calls = DocumentsDeskApi,
) {
  /** It has gone up, and no document is known to have taken it: it needn't go up again. */
  let waiting: { file: File | null; keys: JsonMap } | null = null;
  const add = async (filled: FilledDocument) => {
    const { document, file } = filled;
    if (waiting?.file !== file) waiting = null;
    waiting ??= { file, keys: await fileKeys(filled, onProgress, calls) };
    try {
      await calls.adminSaveDocument({ ...document, ...waiting.keys }, null);
    } catch (failure) {
      // The backend may have used up the file though it has refused the document.
      if (failure instanceof HttpFailure && (failure.status ?? 500) < 500) waiting = null;
      throw failure;
    }
  };
  return new SureRequest(
    add,
    newRow(
      list,
      (row, { document }) => SHOWN.every((key) => isSameValue(row[key], document[key])),
      loaded,
    ),
  );
}
