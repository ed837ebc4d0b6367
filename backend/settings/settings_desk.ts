import { adminFamily } from '../request';

/** What administrators set for the whole service. */
export const settingsDesk = adminFamily();
