import { add } from '../records';
import { body, family, sender } from '../request';
import { noteClientError } from './error_kinds';

/** A failure that a client reported about itself. */
export interface FailureReport {
  id: number;
  at: number;
  personId: number | null;
  /** As it was sent. */
  report: Record<string, unknown>;
}

/** Failures that clients report about themselves: taken from anybody, also after an expiry. */
export const failureReports = family();

failureReports.post('/client-errors', async (c) => {
  const { world } = c.var;
  const personId = sender(c)?.id ?? null;
  const report = await body(c);
  add(world.failureReports, { at: world.now(), personId, report });
  noteClientError(c, report);
  return c.json({});
});
