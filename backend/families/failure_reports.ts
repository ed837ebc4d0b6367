import { body, family, sender } from '../request';
import { add } from '../world/records';

/** Failures that clients report about themselves: taken from anybody, also after an expiry. */
export const failureReports = family();

failureReports.post('/client-errors', async (c) => {
  const { world } = c.var;
  const personId = sender(c)?.id ?? null;
  add(world.failureReports, { at: world.now(), personId, report: await body(c) });
  return c.json({});
});
