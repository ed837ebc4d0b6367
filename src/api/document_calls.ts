import { Api } from './api';
import { ask, get } from './http_client';

/** The library of documents that administrators publish, as students read it. */
export const documentCalls = ({ client: { map, list, nothing } }: Api) => ({
  documents: () => list(get('/documents')),
  documentDetail: (id: number) => map(get(`/documents/${id}`)),
  docTrack: (trackId: number, category: string) => map(get(`/doc-tracks/${trackId}`, { category })),
  docFolder: (id: number) => map(get(`/doc-folders/${id}`)),
  /** Counts a reader. Nobody waits for it, and it never fails. */
  docHit: async (id: number, action: 'view' | 'download'): Promise<void> => {
    await nothing(ask(`/doc-files/${id}/hit`, { action })).catch(() => {});
  },
});

export const DocumentApi = documentCalls(Api.I);
