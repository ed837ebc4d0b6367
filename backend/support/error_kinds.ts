import type { Context } from 'hono';
import { asInt, asMap, asText, type JsonMap } from '../../src/util/parse';
import { add } from '../records';
import { addressOf, type Env, sender } from '../request';
import type { World } from '../world';

/** What is known of one failure. */
interface Failure {
  source: 'CLIENT' | 'SERVER';
  type: string;
  message: string;
  statusCode: number | null;
  method: string;
  url: string;
  file: string;
  line: number | null;
  personId: number | null;
  ip: string;
  /** Where the person was and what they had done, or what this backend was doing. */
  context: JsonMap;
}

/** Failures of one kind, as the first of them was. */
export interface ErrorKind extends Failure {
  id: number;
  /** When each of them came. */
  times: number[];
  lastContext: JsonMap;
  isResolved: boolean;
  /** What was done about it. */
  note: string;
}

/**
 * What tells kinds of failures apart. One fault names another exam or person each time, so numbers in its
 * message don't count.
 */
const kindOf = ({ source, type, statusCode, message }: Failure): string =>
  JSON.stringify([source, type, statusCode, message.split('\n', 1)[0]!.replace(/\d+/g, '#')]);

/** Counts a failure among its kind. One that was taken as mended and comes again is open again. */
export function noteError(world: World, failure: Failure): ErrorKind {
  const key = kindOf(failure);
  const known = world.errorKinds.find((kind) => kindOf(kind) === key);
  const kind =
    known ??
    add<ErrorKind>(world.errorKinds, {
      ...failure,
      times: [],
      lastContext: {},
      isResolved: false,
      note: '',
    });
  const { personId, ip, context } = failure;
  kind.times.push(world.now());
  return Object.assign(kind, { personId, ip, lastContext: context, isResolved: false });
}

/** What a client reports about itself; anybody may send anything. */
export function noteClientError(c: Context<Env>, report: JsonMap): void {
  const { stack, ...context } = asMap(report.context);
  const statusCode = asInt(report.status_code);
  noteError(c.var.world, {
    source: 'CLIENT',
    type: asText(report.type),
    message: asText(report.message),
    statusCode,
    method: asText(report.method),
    url: asText(report.url),
    file: '',
    line: null,
    personId: sender(c)?.id ?? null,
    ip: addressOf(c),
    context: {
      ...context,
      trace: asText(stack).split('\n').filter(Boolean),
      had_token: statusCode === 401 && c.req.header('Authorization') !== undefined,
    },
  });
}

/** What went wrong here while somebody asked for something. */
export function noteServerError(c: Context<Env>, error: Error, url: string): void {
  const trace = (error.stack ?? '').split('\n').slice(1, 9).map(withoutPlace);
  const [, file = '', line] = /(backend\/[^:)]+):(\d+)/.exec(trace.join('\n')) ?? [];
  noteError(c.var.world, {
    source: 'SERVER',
    type: error.name,
    message: error.message,
    statusCode: 500,
    method: c.req.method,
    url,
    file,
    line: asInt(line),
    personId: sender(c)?.id ?? null,
    ip: addressOf(c),
    context: { trace },
  });
}

/** Without the folders of the machine it runs on. */
const withoutPlace = (line: string): string =>
  line.trim().replace(/(?:file:\/\/)?\/\S*?\/(?=backend\/|node_modules\/|src\/)/, '');
