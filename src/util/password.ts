import { bn } from './digits';

/** The length of the shortest password that the backend takes. */
export const SHORTEST_PASSWORD = 6;

/** The rule for a new password, as people read it. */
export const PASSWORD_RULE = `অন্তত ${bn(SHORTEST_PASSWORD)} অক্ষর`;
