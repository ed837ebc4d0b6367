/*
 * Covers the requests for the document library, and the one call that must swallow its own
 * failure.
 */
import { expect, test } from 'vitest';
import { documentCalls } from './document_calls';
import { scripted, testCalls } from './scripted';

/**
 * Shared by the table and the failure test, so both expect the same request.
 */
const view = 'POST /doc-files/4/hit {"action":"view"}';

// biome-ignore format: one call a line
testCalls(documentCalls, [
  ['GET /documents', (api) => api.documents(), []],
  ['GET /documents/4', (api) => api.documentDetail(4)],
  ['GET /doc-tracks/3?category=job_solution', (api) => api.docTrack(3, 'job_solution')],
  ['GET /doc-folders/5', (api) => api.docFolder(5)],
  [view, (api) => api.docHit(4, 'view'), null, undefined],
  ['POST /doc-files/4/hit {"action":"download"}', (api) => api.docHit(4, 'download'), null, undefined],
]);

test('a reader that can’t be counted reads on', async () => {
  const { api, sent } = scripted({ failed: 'connectionError' });
  expect(await documentCalls(api).docHit(4, 'view')).toBeUndefined();
  // The hit did go out, and just once: the failure is swallowed without a second try.
  expect(sent).toEqual([view]);
});
