import type { HttpBindings } from '@hono/node-server';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import type { Context, MiddlewareHandler } from 'hono';
import type { ContentfulStatusCode } from 'hono/utils/http-status';

/** What goes wrong with a request. */
interface Fault {
  /** Answers with this status, before anything has happened. */
  status?: ContentfulStatusCode;
  /** The body of that answer, whatever its shape; a text is sent as it is. */
  reply?: unknown;
  /** Waits first; `Infinity` never answers. Without more, the request then goes on as usual. */
  stallMs?: number;
  /** Cuts the connection before anything has happened, or only the reply to what was done; or in the middle of that. */
  cut?: true | 'reply' | 'half';
  /** How many requests it strikes; one when not told. */
  times?: number;
}

/** Faults that a test has ordered, by path as the client names it ("/me"). */
export class Faults {
  readonly #ordered: { path: string | RegExp; fault: Fault; left: number }[] = [];

  /** Strikes the next request to `path`, or to `METHOD path`, which a pattern may tell in part. */
  next(path: string | RegExp, fault: Fault): void {
    this.#ordered.push({ path, fault, left: fault.times ?? 1 });
  }

  readonly strike: MiddlewareHandler = async (c, next) => {
    const fault = this.#take(c);
    if (!fault) return next();
    if (fault.stallMs === Infinity) return new Promise(() => {});
    if (fault.stallMs) await new Promise((resolve) => setTimeout(resolve, fault.stallMs));
    if (fault.cut) {
      if (fault.cut !== true) await next();
      if (fault.cut === 'half') await sendHalf(c);
      (c.env as HttpBindings).incoming.socket.destroy();
      return RESPONSE_ALREADY_SENT;
    }
    if (fault.status === undefined && fault.reply === undefined) return next();
    const status = fault.status ?? 200;
    return typeof fault.reply === 'string'
      ? c.text(fault.reply, status)
      : c.json(fault.reply === undefined ? {} : fault.reply, status);
  };

  #take(c: Context): Fault | undefined {
    const asked = c.req.path.replace(/^\/api/, '');
    const named = `${c.req.method} ${asked}`;
    const order = this.#ordered.find(
      ({ path, left }) =>
        left > 0 && (path instanceof RegExp ? path.test(named) : [asked, named].includes(path)),
    );
    if (order) order.left -= 1;
    return order?.fault;
  }
}

async function sendHalf(c: Context): Promise<void> {
  const { outgoing } = c.env as HttpBindings;
  const body = Buffer.from(await c.res.arrayBuffer());
  const headers = { ...Object.fromEntries(c.res.headers), 'content-length': body.length };
  outgoing.writeHead(c.res.status, headers);
  await new Promise((sent) => outgoing.write(body.subarray(0, body.length / 2), sent));
  c.res = undefined;
  c.res = RESPONSE_ALREADY_SENT;
}
