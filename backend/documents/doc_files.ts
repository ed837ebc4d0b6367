import { etag } from 'hono/etag';
import { recordById } from '../records';
import { refuse } from '../refusal';
import { type Asked, body, family, signedIn } from '../request';
import type { LibraryDocument } from './library';
import { openDocuments } from './open_library';

/** The library's files. Who fetches one sends no token. */
export const docFiles = family();

// Who has an older version of a file is sent the new one.
docFiles.use('/doc-files/:id', etag());

docFiles.get('/doc-files/:id', (c) => {
  const { file, id, title } = documentOf(c);
  if (!file) refuse(404, 'ফাইলটি এখনো যোগ করা হয়নি');
  c.header('Content-Type', file.type);
  // The server knows how much there is: who waits sees how far it is.
  c.header('Content-Length', String(file.bytes.length));
  if (c.req.query('dl') === '1') {
    const name = `filename="${id}"; filename*=UTF-8''${encodeURIComponent(title)}`;
    c.header('Content-Disposition', `attachment; ${name}`);
  }
  return c.body(file.bytes);
});

docFiles.post('/doc-files/:id/hit', async (c) => {
  signedIn(c);
  const document = documentOf(c);
  if ((await body(c)).action === 'download') document.downloads += 1;
  else document.views += 1;
  return c.json({});
});

const documentOf = (c: Asked): LibraryDocument =>
  recordById(openDocuments(c.var.world), c.req.param('id'), 'নথিটি নেই।');
