/*
 * Shapes and builds the support part of the world: one demo ticket dated back from `now`, and
 * empty lists for the rest.
 */
import type { Activity } from './activity';
import type { ErrorKind } from './error_kinds';
import type { FailureReport } from './failure_reports';
import type { ProblemReport } from './problem_reports';
import { demoTickets, type Ticket } from './tickets';

export interface SupportWorld {
  tickets: Ticket[];
  failureReports: FailureReport[];
  errorKinds: ErrorKind[];
  problemReports: ProblemReport[];
  activities: Activity[];
}

/**
 * Makes new arrays at each call, so two worlds share no support records.
 */
export const supportWorld = (now: number): SupportWorld => ({
  tickets: demoTickets(now),
  failureReports: [],
  errorKinds: [],
  problemReports: [],
  activities: [],
});
