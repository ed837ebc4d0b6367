import type { FileLimit } from '../../../util/chosen_file';

export const LIMIT: FileLimit = { most: 6 * 1024 * 1024, tooLarge: 'ছবি বড় — সর্বোচ্চ ৬MB' };
/** Pictures above this size, in bytes, take long on a slow connection. */
const LIGHT = 400 * 1024;

/** A warning about a large picture, which is accepted all the same; null for a small one. */
export const warningOf = ({ size }: Pick<File, 'size'>): string | null =>
  size > LIGHT
    ? `ছবিটা ${Math.round(size / 1024)} KB — ব্যবহারকারীর কাছে দেরিতে বসবে। ২০০ KB-র নিচে হলে সবচেয়ে ভালো।`
    : null;
