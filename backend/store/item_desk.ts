import { adminFamily } from '../request';

/** What the store sells, as administrators put it there. */
export const itemDesk = adminFamily();
