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

/**
 * The keys by which a document names its file. A PDF is uploaded first, a picture is sent within the
 * document.
 */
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
    // The document itself was not sent yet, so this is a plain failure and no lost answer.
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
    // The kind is sent along with a new file, as somebody else may have changed the kind meanwhile.
    ...(file && { kind: document.kind, ...(await fileKeys(filled, onProgress, DocumentsDeskApi)) }),
  };
  if (Object.keys(changes).length === 0) return;
  await DocumentsDeskApi.adminSaveDocument(changes, stored.id);
}

const SHOWN = ['category', 'folder_id', 'kind', 'title'];

/**
 * Adds a document, never twice, however often an answer is lost. `list` asks for the documents that there
 * are.
 */
export function newDocument(
  onProgress: UploadProgress,
  list: () => Promise<unknown>,
  loaded?: readonly RecordMap[],
  calls: Calls = DocumentsDeskApi,
) {
  /** A file that is uploaded already, while its document is not saved: the next try needn't send it again. */
  let waiting: { file: File | null; keys: JsonMap } | null = null;
  const add = async (filled: FilledDocument) => {
    const { document, file } = filled;
    if (waiting?.file !== file) waiting = null;
    waiting ??= { file, keys: await fileKeys(filled, onProgress, calls) };
    try {
      await calls.adminSaveDocument({ ...document, ...waiting.keys }, null);
    } catch (failure) {
      // A refused document may have used up its uploaded file.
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
