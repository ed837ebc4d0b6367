import type { JsonMap } from '../util/parse';
import { Value } from '../util/value';
import { asCount } from './shared/figures';

/** What waits for an administrator, as the console's badges count it. */
export interface AdminAlerts {
  /** Payments for plans without a decision. */
  readonly pending: number;
  readonly tickets: number;
  readonly newReports: number;
  readonly errors: number;
}

const KEYS = ['pending', 'tickets', 'newReports', 'errors'] as const;

/** The counts as last heard, for as long as the client runs. */
export const adminAlerts = new Value<AdminAlerts>({
  pending: 0,
  tickets: 0,
  newReports: 0,
  errors: 0,
});

/** Takes over the counts that a page has just heard; the others stay. */
export function countAlerts(heard: Partial<AdminAlerts>): void {
  const { now } = adminAlerts;
  const next = { ...now, ...heard };
  // Where all counts are the same, nobody who watches them is told.
  if (KEYS.some((key) => now[key] !== next[key])) adminAlerts.now = next;
}

/** The counts as the overview's reply tells them. */
export const alertsOf = (reply: JsonMap): AdminAlerts => ({
  pending: asCount(reply.pending_requests),
  tickets: asCount(reply.open_tickets),
  newReports: asCount(reply.new_reports),
  errors: asCount(reply.unresolved_errors),
});
