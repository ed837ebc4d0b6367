import { lastingTexts } from '../../device/lasting_texts';

/** So begin the notes that photos of a script may wait on the device; its owner follows. */
export const WAITING = 'photos_wait:';

/** Whether any may. Who asks needs nothing else of the photos. */
export const photosWait = async (): Promise<boolean> =>
  (await lastingTexts.keys(WAITING)).length > 0;
