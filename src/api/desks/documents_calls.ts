import type { JsonMap } from '../../util/parse';
import { Api } from '../api';
import { get, post, put, remove } from '../http_client';
import { type UploadProgress, uploadDocFile } from './document_upload';

/** The library of documents, as administrators fill it. */
export const documentsDeskCalls = ({ client }: Api) => {
  const { map, list, nothing } = client;
  return {
    /** Of one category, or all of them. */
    adminDocuments: (category: string | null = null) => list(get('/admin/documents', { category })),
    /** A new document has no id yet; of a stored one only the keys that are sent change. */
    adminSaveDocument: (document: JsonMap, id: number | null) =>
      map(
        id === null ? post('/admin/documents', document) : put(`/admin/documents/${id}`, document),
      ),
    adminDeleteDocument: (id: number) => nothing(remove(`/admin/documents/${id}`)),

    adminDocFolders: () => list(get('/admin/doc-folders')),
    adminSaveDocFolder: (folder: JsonMap, id: number | null) =>
      map(post(id === null ? '/admin/doc-folders' : `/admin/doc-folders/${id}`, folder)),
    adminDeleteDocFolder: (id: number) => nothing(remove(`/admin/doc-folders/${id}`)),

    adminDocUploadLimits: () => map(get('/admin/doc-uploads/limits')),
    /** Answers a token, which a document takes as "upload_token". */
    adminUploadDocFile: (file: File, onProgress: UploadProgress) =>
      uploadDocFile(client, file, onProgress),
  };
};

export const DocumentsDeskApi = documentsDeskCalls(Api.I);
