import { inAddress } from '../util/address';
import { beginChange } from '../util/changes';
import { type AskedFor, decodeJson, errorText, HttpFailure } from '../util/failure';
import { asText, isMap, type JsonMap } from '../util/parse';
import { waitedFor } from '../util/waiting';
import { needList, needMap } from './shape';
import type { Outgoing, Transport } from './transport';

const SILENCE_LIMIT = 60_000;

type Options = Pick<Outgoing, 'sendLimit' | 'keepalive' | 'signal' | 'onProgress'> & {
  silenceLimit?: number;
};

/** One request to the backend, not yet sent. */
export interface Call extends Options {
  method: string;
  /** From the base address on, without the query. */
  path: string;
  /** Keys without a value are left out. */
  query?: JsonMap;
  /**
   * A map is sent as JSON. What is undefined is left out; a null is sent, for it clears what the
   * backend holds.
   */
  body?: JsonMap | FormData;
  /**
   * Whether it only asks, or notes what no page shows: nothing that was loaded is out of date after it. A
   * GET does, unless told otherwise, and anything else does not.
   */
  asks?: boolean;
}

export const get = (path: string, query?: JsonMap, options?: Options): Call => ({
  method: 'GET',
  path,
  query,
  ...options,
});

type Sender = (path: string, body?: Call['body'], options?: Options & Pick<Call, 'query'>) => Call;

const sender =
  (method: string): Sender =>
  (path, body, options) => ({ method, path, body, ...options });

export const post = sender('POST');
/** A POST that changes nothing anybody has loaded. */
export const ask: Sender = (...call) => ({ ...post(...call), asks: true });
export const put = sender('PUT');
export const remove = sender('DELETE');

/** What every request passes on its way. */
interface Hooks {
  /** Before it is sent: may add to the request, or refuse it by throwing. */
  request(request: AskedFor): void;
  reply(request: AskedFor): void;
  failure(failure: HttpFailure): void;
}

/** Only the keys that have a value, for a body whose optional keys are left out when there is none. */
export const given = (keys: JsonMap = {}): JsonMap =>
  Object.fromEntries(Object.entries(keys).filter(([, value]) => value != null));

const headersFor = (body: Call['body']): Record<string, string> => ({
  Accept: 'application/json',
  // A form names its own type, with the boundary that the browser chose.
  ...(body === undefined || body instanceof FormData ? {} : { 'Content-Type': 'application/json' }),
});

function queryText(query: JsonMap): string {
  const pairs = Object.entries(query).map(([key, value]) => `${key}=${inAddress(asText(value))}`);
  return pairs.length > 0 ? `?${pairs.join('&')}` : '';
}

const nameOf = ({ method, path }: Call) => `${method} ${path}`;

/** Sends calls and checks the shape of what comes back. */
export class HttpClient {
  constructor(
    readonly base: string,
    private readonly transport: Transport,
    private readonly hooks: Hooks,
  ) {}

  /** For a reply that comes in more than one shape. */
  readonly any = async (call: Call): Promise<unknown> => decodeJson(await this.send(call));

  readonly map = async (call: Call): Promise<JsonMap> =>
    needMap(decodeJson(await this.send(call)), nameOf(call));

  readonly list = async (call: Call): Promise<unknown[]> =>
    needList(decodeJson(await this.send(call)), nameOf(call));

  /** For calls whose reply says nothing: any body will do. */
  readonly nothing = async (call: Call): Promise<void> => {
    await this.send(call);
  };

  readonly bytes = async (call: Call): Promise<Uint8Array<ArrayBuffer>> => {
    const body = await this.send(call, true);
    return new Uint8Array(await new Response(body).arrayBuffer());
  };

  private async send(call: Call, asBytes = false): Promise<string | ArrayBuffer> {
    const { method, path, query, body, silenceLimit = SILENCE_LIMIT, ...rest } = call;
    const { asks = method === 'GET', ...options } = rest;
    const request: AskedFor = {
      method,
      path,
      query: given(query),
      headers: headersFor(body),
      asks,
    };
    const isRead = asks && method === 'GET';
    let ended = () => {};
    try {
      this.hooks.request(request);
      if (!asks) ended = beginChange(options.sendLimit !== undefined);
      const reply = await this.transport({
        ...options,
        method,
        url: this.base + path + queryText(request.query),
        headers: request.headers,
        body: isMap(body) ? JSON.stringify(body) : body,
        asBytes,
        silenceLimit,
        // Whoever only reads may have gone before the answer comes.
        signal: options.signal ?? (isRead ? waitedFor() : undefined),
        isRead,
      });
      if ('failed' in reply) throw new HttpFailure(reply.failed, request);
      if (reply.status >= 400) {
        const told = { status: reply.status, body: await new Response(reply.body).text() };
        throw new HttpFailure('badResponse', request, told);
      }
      this.hooks.reply(request);
      return reply.body;
    } catch (e) {
      const failure =
        e instanceof HttpFailure ? e : new HttpFailure('unknown', request, null, e, errorText(e));
      this.hooks.failure(failure);
      throw failure;
    } finally {
      ended();
    }
  }
}
