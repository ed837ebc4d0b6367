import { secureStore } from '../device/secure_store';
import { inAddress } from '../util/address';
import { type AskedFor, decodeJson, errorMessage, HttpFailure } from '../util/failure';
import { keepOnlyFor } from '../util/own_things';
import { asMap, type JsonMap } from '../util/parse';
import { Value } from '../util/value';
import { backendAddress } from './backend_address';
import { browserTransport } from './browser_transport';
import { HttpClient } from './http_client';
import { isInExam } from './open_exam';
import { patient } from './patient_transport';
import { PreviewMode } from './preview_mode';
import { isReport, reportCalls } from './report_calls';
import { needMap } from './shape';
import type { Transport } from './transport';

const TOKEN = 'token';
/** This many replies with 401 in a row end the session. */
const REFUSALS = 3;

const READ_ONLY = 'প্রিভিউ চালু আছে — শিক্ষার্থীর দৃশ্য থেকে কিছু পাঠানো বা জমা দেওয়া যাবে না।';

const isHandIn = (path: string) => /^\/exam-events\/\d+\/submit$/.test(path);
const isSignIn = (path: string) => path.startsWith('/auth/');

/**
 * The backend client: who is signed in, and how requests go out. The requests themselves stand in
 * the `…_calls.ts` files, one for each family of endpoints: a screen imports the one that it calls.
 */
export class Api {
  static readonly I = new Api(patient(browserTransport));

  /** Outlives an expired session: only signing out forgets the user. */
  static userId: number | null = null;
  /** Who used the client in its last run. */
  static lastUserId: number | null = null;
  /** The user as last heard, for what is drawn by it; empty while nobody is known. */
  static readonly user = new Value<JsonMap>({});
  /** Asks the person to sign in. Over an exam it resolves when they have, or have gone back. */
  static onSessionExpired: (() => Promise<void>) | null = null;
  /**
   * Set when somebody has closed the sign-in page over a page with something typed in it. While it answers
   * that this is still there, only what they send brings the sign-in page back; after that, whatever they
   * open does.
   */
  static stillHolds: (() => boolean) | null = null;
  static readonly errorMessage = errorMessage;

  /**
   * Whose work is open here: where the line was dead at the start and nobody could say who is signed in, the
   * one who was so last.
   */
  static get person(): number | null {
    return Api.userId ?? Api.lastUserId;
  }

  token: string | null = null;
  readonly client: HttpClient;
  readonly logClientError: ReturnType<typeof reportCalls>['logClientError'];
  readonly reportOnce: ReturnType<typeof reportCalls>['reportOnce'];
  private unauthorised = 0;
  /** The last time that somebody was asked to sign in. */
  private asked: Promise<void> | undefined;

  /** A client with a session of its own. */
  constructor(transport: Transport, base = backendAddress) {
    this.client = new HttpClient(base, transport, {
      request: (request) => this.prepare(request),
      reply: ({ path }) => {
        // A report sent because of a 401 must not hide that 401.
        if (!isReport(path)) this.unauthorised = 0;
      },
      failure: (failure) => {
        this.countRefusal(failure);
        logApiFailure(failure);
      },
    });
    const { logApiFailure, logClientError, reportOnce } = reportCalls(this.client);
    this.logClientError = logClientError;
    this.reportOnce = reportOnce;
  }

  async loadToken(): Promise<void> {
    this.token = await secureStore.read(TOKEN);
  }

  async setToken(token: string): Promise<void> {
    this.token = token;
    await secureStore.write(TOKEN, token);
  }

  /** Signs out on this device. Who watches the student view finds no token held any more. */
  async logout(): Promise<void> {
    const { token } = this;
    this.token = null;
    Api.userId = null;
    Api.lastUserId = null;
    Api.user.now = {};
    try {
      if (token !== null) await secureStore.delete(TOKEN, token);
    } finally {
      PreviewMode.end();
    }
  }

  /**
   * Makes a call for a page that a sign-in may open over. Where the session ends on it and the same
   * person signs in again, it is made once more.
   */
  async throughSignIn<T>(call: () => Promise<T>): Promise<T> {
    const { token } = this;
    const { person } = Api;
    try {
      return await call();
    } catch (failure) {
      if (!(failure instanceof HttpFailure) || failure.status !== 401) throw failure;
      await this.asked;
      const isNew = this.token !== null && this.token !== token;
      if (!isNew || person === null || Api.person !== person) throw failure;
      return call();
    }
  }

  rememberUser(user: unknown): JsonMap {
    const map = needMap(user, 'user');
    if (typeof map.id === 'number' && Number.isInteger(map.id)) {
      keepOnlyFor(map.id);
      Api.userId = map.id;
    }
    Api.user.now = map;
    return map;
  }

  /** For views that load the backend's images and files themselves. */
  get authHeaders(): Record<string, string> {
    return this.token === null ? {} : { Authorization: `Bearer ${this.token}` };
  }

  /** The version changes the address when the image changes. */
  promoImageUrl(id: number, version: string): string {
    return `${this.client.base}/promos/${id}/image?v=${inAddress(version)}`;
  }

  courseAssetUrl(courseId: number, slot: 'routine' | 'syllabus'): string {
    return `${this.client.base}/courses/${courseId}/asset/${slot}`;
  }

  courseMaterialUrl(courseId: number, materialId: number): string {
    return `${this.client.base}/courses/${courseId}/materials/${materialId}/file`;
  }

  docFileUrl(id: number, { download = false } = {}): string {
    return `${this.client.base}/doc-files/${id}${download ? '?dl=1' : ''}`;
  }

  purchaseScreenshotUrl(id: number): string {
    return `${this.client.base}/admin/course-purchases/${id}/screenshot`;
  }

  private prepare(request: AskedFor): void {
    Object.assign(request.headers, this.authHeaders);
    if (!PreviewMode.on) return;
    // An exam's questions are only asked for, but begin an attempt.
    const isRead = request.method.toUpperCase() === 'GET' && request.asks !== false;
    if (!isRead && !isSignIn(request.path)) {
      throw new HttpFailure('cancel', request, null, READ_ONLY);
    }
    if (PreviewMode.supports(request.path)) request.query = { ...request.query, as_guest: 1 };
  }

  private countRefusal({ status, reply, request }: HttpFailure): void {
    if (status !== 401 || isSignIn(request.path)) return;
    const { token } = this;
    if (token === null) {
      // The sign-in page over an exam was closed: without it the answers can't be handed in. Once
      // the exam is closed too, a late refusal must not disturb who is signing in.
      const isNeeded = isInExam()
        ? isHandIn(request.path)
        : Api.stillHolds && (!request.asks || !Api.stillHolds());
      if (isNeeded) this.asked = Api.onSessionExpired?.();
      return;
    }
    // The refusal of a request that went out before the last sign-in says nothing about this session.
    if (request.headers.Authorization !== this.authHeaders.Authorization) return;
    this.unauthorised += 1;
    const expired = asMap(decodeJson(reply?.body)).code === 'SESSION_EXPIRED';
    if (!expired && this.unauthorised < REFUSALS) return;
    this.unauthorised = 0;
    this.token = null;
    secureStore.delete(TOKEN, token).catch(() => {});
    this.asked = Api.onSessionExpired?.();
  }
}
