import type { Subsystem } from '../subsystem';
import { addDemoErrors } from './demo_errors';
import { errorDesk } from './error_desk';
import { failureReports } from './failure_reports';
import { ownTickets } from './own_tickets';
import { problemReports } from './problem_reports';
import { reportDesk } from './report_desk';
import { addDemoReports } from './reports/demo_reports';
import { ticketDesk } from './ticket_desk';
import { type SupportWorld, supportWorld } from './world';

/** What went wrong, for a person or for a client, and what the team says to it. */
export const support: Subsystem<SupportWorld> = {
  world: supportWorld,
  fill: (world) => {
    addDemoReports(world);
    addDemoErrors(world);
  },
  families: [failureReports, ownTickets, problemReports],
  // biome-ignore format: one a line
  adminFamilies: [
    ticketDesk,
    reportDesk,
    errorDesk,
  ],
};
