import { adminFamily } from '../request';

/** What people write back. */
export const replyDesk = adminFamily();
