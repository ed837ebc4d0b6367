import type { FileLimit } from '../../../util/chosen_file';

export const LIMIT: FileLimit = { most: 6 * 1024 * 1024, tooLarge: 'ছবি বড় — সর্বোচ্চ ৬MB' };
/** Above this a thin line takes its time. */
const LIGHT = 400 * 1024;

/** What to know of a picture that is taken all the same, or nothing. */
export const warningOf = ({ size }: Pick<File, 'size'>): string | null =>
  size > LIGHT
    ? `ছবিটা ${Math.round(size / 1024)} KB — ব্যবহারকারীর কাছে দেরিতে বসবে। ২০০ KB-র নিচে হলে সবচেয়ে ভালো।`
    : null;
