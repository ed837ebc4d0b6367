import { adminFamily } from '../request';

/** The library, as administrators fill it. */
export const documentDesk = adminFamily();
