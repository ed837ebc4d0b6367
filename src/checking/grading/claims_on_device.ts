import { lastingTexts } from '../../device/lasting_texts';

/**
 * How the keys begin under which the device notes scripts that were left, until the backend has released
 * them.
 */
export const LEFT = 'left script ';

/**
 * Whether the device notes any. In a file of its own: every start of the client asks, and needs no marking
 * for it.
 */
export const hasLeftScripts = async (): Promise<boolean> =>
  (await lastingTexts.keys(LEFT)).length > 0;
