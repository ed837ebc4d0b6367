import { adminFamily } from '../request';

/** Messages that administrators send to many people. */
export const campaignDesk = adminFamily();
