import { adminFamily } from '../request';

/** An exam's papers and sittings, as administrators see and judge them. */
export const resultDesk = adminFamily();
