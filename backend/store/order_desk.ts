import { adminFamily } from '../request';

/** Purchases and orders of the store that wait for an administrator. */
export const orderDesk = adminFamily();
