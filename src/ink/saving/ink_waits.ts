import { lastingTexts } from '../../device/lasting_texts';

/** So begin the keys of all ink that waits on the device, whoever drew it. */
export const WAITING = 'ink ';

/** Whether any does. Who asks needs nothing else of the ink. */
export const hasKeptInk = async (): Promise<boolean> =>
  (await lastingTexts.keys(WAITING)).length > 0;
