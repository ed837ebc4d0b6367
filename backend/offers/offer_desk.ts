import { adminFamily } from '../request';

/** Free exams that are offered outside, and who signed up. */
export const offerDesk = adminFamily();
