/*
 * Takes in a file over several requests. One call opens an upload with the promised size and gives
 * a token, further calls append a piece at the offset reached so far, and takeUpload joins the
 * pieces into a stored file once their bytes add up to that size. Between calls an upload lives in
 * the world's docUploads, until it is taken or deleted.
 */
import { newToken } from '../accounts/people';
import { drop } from '../records';
import { refuse } from '../refusal';
import { type Asked, adminFamily, body, text } from '../request';
import type { World } from '../world';
import { type StoredFile, storedFile } from './library';

/** A large file that comes in pieces, one after the other. */
export interface DocUpload {
  token: string;
  type: string;
  size: number;
  /**
   * Sum of the lengths in pieces, and so the offset at which the next piece must begin.
   */
  received: number;
  pieces: Uint8Array[];
}

const MB = 1024 * 1024;
const MOST = 200 * MB;
/**
 * Told to the client as chunk_bytes. A file of 200 MB takes 50 such pieces.
 */
const PIECE = 4 * MB;

/** Files for the library that are too large for one request. */
export const uploadDesk = adminFamily();

uploadDesk.get('/doc-uploads/limits', (c) => c.json({ max_bytes: MOST }));

uploadDesk.post('/doc-uploads', async (c) => {
  const { size, mime } = await body(c);
  if (!Number.isInteger(size) || Number(size) <= 0) refuse(422, 'ফাইলটি খালি।');
  if (Number(size) > MOST) refuse(422, 'ফাইল বড় — সর্বোচ্চ 200MB');
  const token = newToken();
  const upload = { token, type: text(mime), size: Number(size), received: 0, pieces: [] };
  c.var.world.docUploads.push(upload);
  return c.json({ token, chunk_bytes: PIECE });
});

uploadDesk.post('/doc-uploads/:token', async (c) => {
  const { offset, chunk } = await c.req.parseBody();
  if (!(chunk instanceof File)) return refuse(422, 'ফাইলের টুকরোটি আসেনি।');
  const piece = new Uint8Array(await chunk.arrayBuffer());
  // Looked for only now: the same piece may have come a second time meanwhile.
  const upload = uploadOf(c);
  const { received, size } = upload;
  // A repeated piece ends here: after 4 MB have come, offset 0 gets a 409 that names 4194304 as
  // the place to go on from.
  if (Number(offset) !== received) refuse(409, 'টুকরোটি এখানে বসে না।', { received });
  if (received + piece.length > size) refuse(422, 'ফাইলটি যত বড় বলা হয়েছিল তার চেয়ে বড়।');
  // Nothing is awaited between the lookup and these two lines, so two requests with the same
  // offset cannot both be appended.
  upload.pieces.push(piece);
  upload.received += piece.length;
  return c.json({ received: upload.received });
});

uploadDesk.delete('/doc-uploads/:token', (c) => {
  const upload = uploadOf(c);
  drop(c.var.world.docUploads, (one) => one === upload);
  return c.json({});
});

const uploadOf = (c: Asked): DocUpload =>
  c.var.world.docUploads.find(({ token }) => token === c.req.param('token')) ??
  refuse(404, 'আপলোডটি আর নেই — আবার শুরু করুন।');

/** The file that came whole under this token, which counts only this once. */
export function takeUpload(world: World, token: string): StoredFile {
  const upload = world.docUploads.find((one) => one.token === token);
  if (!upload) return refuse(422, 'আপলোডটি আর নেই — ফাইলটি আবার দিন।');
  if (upload.received < upload.size) refuse(422, 'ফাইলটি এখনো পুরো আসেনি।');
  // Taken out before the file is built, so a second call with the token is refused.
  drop(world.docUploads, (one) => one === upload);
  const bytes = new Uint8Array(Buffer.concat(upload.pieces));
  return storedFile(upload.type, () => bytes);
}
