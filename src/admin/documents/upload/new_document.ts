import { readable, type UploadProgress } from '../../../api/desks/document_upload';
import { DocumentsDeskApi } from '../../../api/desks/documents_calls';
import { inBase64 } from '../../../device/file_picker';
import { errorMessage, Refusal } from '../../../util/failure';
import { fileType } from '../../../util/file_type';
import type { JsonMap, RecordMap } from '../../../util/parse';
import { isSameValue } from '../../../util/same';
import { newRow, SureRequest } from '../../../util/sure_request';

/** A document as it was filled in, with the file that was picked for it. */
export interface FilledDocument {
  document: JsonMap;
  file: File | null;
}

type Calls = Pick<
  typeof DocumentsDeskApi,
  'adminDocuments' | 'adminSaveDocument' | 'adminUploadDocFile'
>;

/** Saves a document, new or stored. A PDF goes up before it, a picture along with it. */
export async function saveDocument(
  { document, file }: FilledDocument,
  id: number | null,
  onProgress: UploadProgress,
  calls: Calls = DocumentsDeskApi,
): Promise<void> {
  const keys = file ? await fileKeys(document, file, onProgress, calls) : {};
  await calls.adminSaveDocument({ ...document, ...keys }, id);
}

async function fileKeys(
  { kind }: JsonMap,
  file: File,
  onProgress: UploadProgress,
  calls: Calls,
): Promise<JsonMap> {
  const mime = fileType(file.name);
  try {
    return kind === 'pdf'
      ? { upload_token: await calls.adminUploadDocFile(file, onProgress), mime }
      : { data: await readable(inBase64(file)), mime };
  } catch (failure) {
    // Nothing has been saved: nobody has to look whether it was.
    throw new Refusal(errorMessage(failure));
  }
}

const SHOWN = ['category', 'folder_id', 'kind', 'title'];

/** The same for a new one, which is there once however the line is. `list` tells what there is. */
export const newDocument = (
  onProgress: UploadProgress,
  list: () => Promise<unknown>,
  loaded?: readonly RecordMap[],
  calls?: Calls,
) =>
  new SureRequest(
    (filled: FilledDocument) => saveDocument(filled, null, onProgress, calls),
    newRow(
      list,
      (row, { document }) => SHOWN.every((key) => isSameValue(row[key], document[key])),
      loaded,
    ),
  );
