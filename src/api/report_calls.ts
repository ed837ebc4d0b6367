import { errorText, type HttpFailure } from '../util/failure';
import type { JsonMap } from '../util/parse';
import { AppTrace } from './app_trace';
import { ask, given, type HttpClient } from './http_client';

const REPORTS = '/client-errors';
/** How long, in milliseconds, a failure that was reported isn't reported again. */
const PAUSE = 300_000;

interface About {
  url?: string;
  method?: string;
  statusCode?: number | null;
  level?: 'WARN' | 'ERROR';
}

export const isReport = (path: string): boolean => path.includes(REPORTS);

/** The client tells the backend about its own failures. Nobody waits for it and it never fails. */
export function reportCalls({ nothing }: HttpClient) {
  const reported = new Map<string, number>();

  const isNews = (key: string): boolean => {
    const last = reported.get(key);
    if (last !== undefined && Date.now() - last < PAUSE) return false;
    reported.set(key, Date.now());
    return true;
  };

  const logClientError = (
    message: string,
    context: JsonMap,
    type: string,
    { url, method, statusCode, level }: About = {},
  ): Promise<void> =>
    nothing(
      ask(REPORTS, given({ message, type, url, method, status_code: statusCode, level, context })),
    ).catch(() => {});

  /** An error of a view, or one that nothing caught. `context` tells where it came from. */
  const reportOnce = (type: string, error: unknown, context: JsonMap = {}): void => {
    const message = errorText(error);
    // A browser's notice that a layout took one more frame.
    if (message.startsWith('ResizeObserver loop')) return;
    if (!isNews(`${type}|${message.split('\n', 1)}`)) return;
    const lines = error instanceof Error ? error.stack?.split('\n') : undefined;
    const stack = lines?.slice(0, 8).join('\n') ?? null;
    logClientError(message, { ...context, stack, ...AppTrace.snapshot() }, type);
  };

  /** A failed call, unless it is the caller's own doing or a failed report. */
  const logApiFailure = (failure: HttpFailure): void => {
    const { kind, status, message } = failure;
    const { method, path } = failure.request;
    if (status !== null && status < 500 && ![401, 403, 429].includes(status)) return;
    if (kind === 'cancel' || isReport(path) || !isNews(`${kind}|${status}|${path}`)) return;
    const what = errorText(failure);
    AppTrace.crumb(`api ${what}`);
    logClientError(`API ${what}: ${message}`, AppTrace.snapshot(), `ApiFailure/${kind}`, {
      url: path,
      method,
      statusCode: status,
      level: status !== null && status >= 500 ? 'ERROR' : 'WARN',
    });
  };

  return { logClientError, reportOnce, logApiFailure };
}
