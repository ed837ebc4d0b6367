import { lastingTexts } from '../../device/lasting_texts';

/** So begin the keys of all scripts that were left on the device, and that the backend may still keep. */
export const LEFT = 'left script ';

/** Whether there are any. Who asks needs nothing else of the marking. */
export const hasLeftScripts = async (): Promise<boolean> =>
  (await lastingTexts.keys(LEFT)).length > 0;
