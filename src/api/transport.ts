import type { FailureKind } from '../util/failure';

/** A request as it goes over the wire. Times are milliseconds. */
export interface Outgoing {
  method: string;
  url: string;
  headers: Record<string, string>;
  body?: string | FormData;
  /** It changes nothing, so it may be sent again by itself. */
  isRead?: boolean;
  /** The reply's body is wanted as bytes. */
  asBytes?: boolean;
  /** How long sending the body may take; without it, as long as it needs. */
  sendLimit?: number;
  /** How long the backend may be silent once the request has been sent. */
  silenceLimit: number;
  /** Gets through even when the page is being closed. Such a request cannot be cancelled. */
  keepalive?: boolean;
  signal?: AbortSignal;
  /** Bytes sent so far and in all; 0 in all when that is not known. */
  onProgress?: (sent: number, total: number) => void;
}

export type Incoming = { status: number; body: string | ArrayBuffer } | { failed: FailureKind };

export type Transport = (request: Outgoing) => Promise<Incoming>;
