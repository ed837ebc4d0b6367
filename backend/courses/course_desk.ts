import { adminFamily } from '../request';

/** Courses, as administrators fill and sell them. */
export const courseDesk = adminFamily();
