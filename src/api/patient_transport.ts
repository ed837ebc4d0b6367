import { hasLine } from '../device/line';
import type { Incoming, Transport } from './transport';

/** How long, in milliseconds, it rests before each further try. */
const PAUSES = [400, 1500];

/**
 * Sends what only reads again by itself where the connection broke: thin lines lose a request now and then.
 * Without any line it says so at once; the page asks again when there is one.
 */
export const patient =
  (send: Transport): Transport =>
  async (request) => {
    let reply = await send(request);
    if (!request.isRead) return reply;
    for (const pause of PAUSES) {
      if (!isBroken(reply) || !hasLine() || request.signal?.aborted) break;
      await new Promise((resolve) => setTimeout(resolve, pause));
      if (!request.signal?.aborted) reply = await send(request);
    }
    return reply;
  };

const isBroken = (reply: Incoming): boolean =>
  'failed' in reply && reply.failed === 'connectionError';
