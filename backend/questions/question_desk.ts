import { adminFamily } from '../request';

/** The question bank, where administrators add to it, mend it and sort it. */
export const questionDesk = adminFamily();
