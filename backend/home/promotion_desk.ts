import { adminFamily } from '../request';

/** Promotions and notices that administrators write. */
export const promotionDesk = adminFamily();
