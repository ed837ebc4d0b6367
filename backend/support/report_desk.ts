import { adminFamily } from '../request';

/** What students report and say of questions, and what the team makes of it. */
export const reportDesk = adminFamily();
