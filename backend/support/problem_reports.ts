import { add } from '../records';
import { refuse } from '../refusal';
import { body, family, sender, text } from '../request';

/** A problem that somebody described, signed in or not. */
export interface ProblemReport {
  id: number;
  at: number;
  personId: number | null;
  /** 'NEW', 'SEEN' or 'RESOLVED'. */
  status: string;
  /** As it was sent. */
  report: Record<string, unknown>;
}

/** Problems that people describe: taken from anybody, signed in or not. */
export const problemReports = family();

problemReports.post('/reports', async (c) => {
  const { world } = c.var;
  const report = await body(c);
  if (!text(report.message).trim()) refuse(422, 'সমস্যাটা লিখুন।');
  const personId = sender(c)?.id ?? null;
  add(world.problemReports, { at: world.now(), personId, status: 'NEW', report });
  return c.json({});
});
