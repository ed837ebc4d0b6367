import { lastingTexts } from '../../device/lasting_texts';

/**
 * The beginning of the keys of notes that a script's photos may wait on the device; the script's owner
 * follows.
 */
export const WAITING = 'photos_wait:';

/** Whether any may. Who asks needs nothing else of the photos. */
export const photosWait = async (): Promise<boolean> =>
  (await lastingTexts.keys(WAITING)).length > 0;
