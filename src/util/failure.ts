import { asList, asMap, asText, isMap, type JsonMap } from './parse';

export type FailureKind =
  | 'connectionTimeout'
  | 'sendTimeout'
  | 'receiveTimeout'
  | 'badResponse'
  | 'cancel'
  | 'connectionError'
  | 'unknown';

/** What was asked, with the path as the caller gave it. */
export interface AskedFor {
  method: string;
  path: string;
  query: JsonMap;
  headers: Record<string, string>;
  /** It only asked, or noted what no page shows. */
  asks?: boolean;
}

/** A backend call that failed. */
export class HttpFailure extends Error {
  override readonly name = 'HttpFailure';

  constructor(
    readonly kind: FailureKind,
    readonly request: AskedFor,
    /** What the backend answered, if it did; the body is the text as it came. */
    readonly reply: { status: number; body: string } | null = null,
    /** What caused the failure; a text is meant for the user. */
    readonly attached: unknown = null,
    message = '',
  ) {
    super(message);
  }

  get status(): number | null {
    return this.reply?.status ?? null;
  }
}

/** A limit that the caller put on an operation has passed. */
export class TimeLimit extends Error {
  override readonly name = 'TimeLimit';
}

/** What somebody has to put right first, said in words for them. */
export class Refusal extends Error {
  override readonly name = 'Refusal';

  constructor(
    message: string,
    /** The `data-key` of the field that it is about, where it is about a single one. */
    readonly field?: string,
  ) {
    super(message);
  }
}

/** Sent, and nobody knows whether it has worked. */
export class Unheard extends Error {
  override readonly name = 'Unheard';

  /** With "maybe" there is something that may have come of it. */
  constructor(readonly trace: 'none' | 'maybe' = 'none') {
    super();
  }
}

/** Waits for the promise, but no longer than `ms`. What was started goes on. */
export function withLimit<T>(promise: Promise<T>, ms: number): Promise<T> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(new TimeLimit(`${ms} ms`)), ms);
    promise.then(resolve, reject).finally(() => clearTimeout(timer));
  });
}

/** Text that holds JSON becomes its value; anything else stays as it is. */
export function decodeJson(body: unknown): unknown {
  if (typeof body !== 'string' || body === '') return body;
  try {
    return JSON.parse(body);
  } catch {
    return body;
  }
}

/**
 * The first complaint under "errors", in the reply's own order. JavaScript moves names like "0" to
 * the front of a map, so every name gets a letter before it is read.
 */
function firstComplaint(body: string): string {
  const lettered = body.replace(
    /"([^"\\]*(?:\\.[^"\\]*)*)"(\s*:)?/g,
    (text, name: string, colon?: string) => (colon ? `"_${name}":` : text),
  );
  const first = Object.values(asMap(asMap(decodeJson(lettered))._errors))[0];
  return asText(asList(first)[0]);
}

/** What an error says of itself, without the name of its type; of a backend call, which one failed. */
export function errorText(e: unknown): string {
  if (e instanceof HttpFailure) {
    return `${e.request.method} ${e.request.path} → ${e.status ?? e.kind}`;
  }
  return e instanceof Error ? e.message || e.name : asText(e);
}

/** The one line that tells the user what went wrong. Never fails. */
export function errorMessage(e: unknown): string {
  if (e instanceof TimeLimit) return 'সার্ভার সাড়া দিচ্ছে না — আবার চেষ্টা করুন';
  if (e instanceof Refusal) return e.message;
  if (e instanceof Unheard) {
    return e.trace === 'maybe'
      ? 'উত্তর আসেনি, তবে কাজটি হয়তো হয়ে গেছে — আবার পাঠানোর আগে তালিকা দেখে নিন'
      : 'উত্তর আসেনি, কাজটি হয়েছে কি না জানা যায়নি — আবার চাপুন, আগে খোঁজ নেওয়া হবে';
  }
  if (!(e instanceof HttpFailure)) return `ত্রুটি: ${errorText(e)}`;
  const body = e.reply?.body ?? '';
  const { message, errors } = asMap(decodeJson(body));
  const told = (typeof message === 'string' && message) || (isMap(errors) && firstComplaint(body));
  if (told) return told;
  if (e.kind === 'connectionError' || e.kind === 'connectionTimeout') {
    return 'সার্ভারে সংযোগ করা যায়নি — ইন্টারনেট দেখুন';
  }
  if (e.kind === 'cancel' && typeof e.attached === 'string') return e.attached;
  return `সমস্যা (${e.kind} ${e.status ?? ''}) ${e.message}`;
}
