import { type FileLimit, isOneOf } from '../../../util/chosen_file';

const MB = 1024 * 1024;

/** The largest PDF, in bytes, until the backend names another limit. */
export const PDF_LIMIT = 200 * MB;
export const PICTURE_LIMIT = 12 * MB;

export const limitOf = (most: number): FileLimit => ({
  most,
  tooLarge: `ফাইল বড় — সর্বোচ্চ ${Math.trunc(most / MB)}MB`,
});

/**
 * Sorts picked files into those that can be uploaded, those that are too large, and those that are no PDF or
 * empty.
 */
export async function sorted(files: readonly File[], limit: number) {
  const arePdfs = await Promise.all(files.map((file) => isOneOf(file, 'pdf')));
  const whole = files.filter((file, at) => arePdfs[at] && file.size > 0);
  return {
    batch: whole.filter(({ size }) => size <= limit),
    tooLarge: whole.filter(({ size }) => size > limit),
    unfit: files.filter((file) => !whole.includes(file)),
  };
}

/** The title of a document that has none but its file's name. */
export const titleOf = (name: string): string =>
  name
    .replace(/\.pdf$/i, '')
    .replaceAll('_', ' ')
    .trim() || name;
