/*
 * Checks the requests and answers of the document library's calls, one to a row: the expected
 * request, the call and, where it matters, the backend's reply and what the call makes of it. A
 * map in place of a list must end in a TypeError.
 */
import { testCalls } from '../scripted';
import { documentsDeskCalls } from './documents_calls';

/**
 * A document in no folder: the null has to reach the backend as null, so the expected body keeps
 * "folder_id":null.
 */
const loose = { title: 't', folder_id: null };

// biome-ignore format: one call a line
testCalls(documentsDeskCalls, [
  ['GET /admin/documents', (api) => api.adminDocuments(), [{ id: 7 }], [{ id: 7 }]],
  ['GET /admin/documents?category=misc', (api) => api.adminDocuments('misc'), [], []],
  ['GET /admin/documents', (api) => api.adminDocuments(), {}, TypeError],
  ['POST /admin/documents {"title":"t","folder_id":null}', (api) => api.adminSaveDocument(loose, null)],
  ['PUT /admin/documents/7 {"is_visible":false}', (api) => api.adminSaveDocument({ is_visible: false }, 7)],
  ['DELETE /admin/documents/7', (api) => api.adminDeleteDocument(7), 'ok', undefined],
  ['GET /admin/doc-folders', (api) => api.adminDocFolders(), [], []],
  ['POST /admin/doc-folders {"name":"n"}', (api) => api.adminSaveDocFolder({ name: 'n' }, null)],
  ['POST /admin/doc-folders/3 {"name":"n"}', (api) => api.adminSaveDocFolder({ name: 'n' }, 3)],
  ['DELETE /admin/doc-folders/3', (api) => api.adminDeleteDocFolder(3), 'ok', undefined],
  ['GET /admin/doc-uploads/limits', (api) => api.adminDocUploadLimits()],
]);
