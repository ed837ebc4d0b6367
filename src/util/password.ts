import { bn } from './digits';

/** So many characters has the shortest password that the backend takes. */
export const SHORTEST_PASSWORD = 6;

/** What who chooses one has to know. */
export const PASSWORD_RULE = `অন্তত ${bn(SHORTEST_PASSWORD)} অক্ষর`;
