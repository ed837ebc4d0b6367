import { newToken } from '../accounts/people';
import { add } from '../records';
import { refuse } from '../refusal';
import { type Asked, family } from '../request';
import type { World } from '../world';

/** A picture or document that was sent here, or that the demo drew. */
export interface KeptFile {
  id: number;
  /** Its address: pictures are asked for without a sign-in, so nobody may guess it. */
  token: string;
  type: string;
  bytes: Uint8Array<ArrayBuffer>;
}

export const keepFile = (world: World, type: string, bytes: KeptFile['bytes']): KeptFile =>
  add(world.keptFiles, { token: newToken(), type, bytes });

/** Where a browser finds the file. */
export function fileUrl(c: Asked, fileId: number): string {
  const file = c.var.world.keptFiles.find(({ id }) => id === fileId);
  return new URL(`/api/kept-files/${file?.token}`, c.req.url).href;
}

export const keptFiles = family();

keptFiles.get('/kept-files/:token', (c) => {
  const file = c.var.world.keptFiles.find(({ token }) => token === c.req.param('token'));
  if (!file) refuse(404, 'ফাইলটি নেই।');
  c.header('Cache-Control', 'private, max-age=86400, immutable');
  c.header('Content-Type', file.type);
  return c.body(file.bytes);
});
