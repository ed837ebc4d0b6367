import { adminFamily } from '../request';

/** Failures of the client and of this backend, until somebody has mended them. */
export const errorDesk = adminFamily();
