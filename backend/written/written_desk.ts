import { adminFamily } from '../request';

/** Written exams, as administrators set them up and have them checked. */
export const writtenDesk = adminFamily();
