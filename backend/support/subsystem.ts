import type { Subsystem } from '../subsystem';
import { failureReports } from './failure_reports';
import { ownTickets } from './own_tickets';
import { problemReports } from './problem_reports';
import { ticketDesk } from './ticket_desk';
import { type SupportWorld, supportWorld } from './world';

/** What went wrong, for a person or for a client, and what the team says to it. */
export const support: Subsystem<SupportWorld> = {
  world: supportWorld,
  families: [failureReports, ownTickets, problemReports],
  adminFamilies: [ticketDesk],
};
