import { adminFamily } from '../request';

/** All payments in one ledger. */
export const moneyDesk = adminFamily();
