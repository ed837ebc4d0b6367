import type { AdminAlerts } from './alerts';
import type { ConsoleGroup, ConsolePage } from './pages';

/** What waits on a page. */
export const badgeOf = ({ badge }: ConsolePage, alerts: AdminAlerts): number =>
  badge ? alerts[badge] : 0;

/** How much waits on all pages of a group. Errors don't count: there are always some. */
export const groupBadge = ({ pages }: ConsoleGroup, alerts: AdminAlerts): number =>
  pages
    .filter(({ badge }) => badge !== 'errors')
    .reduce((sum, page) => sum + badgeOf(page, alerts), 0);
